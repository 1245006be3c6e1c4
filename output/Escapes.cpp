#include "output/Escapes.h"

#include <algorithm>
#include <array>

#include "output/TagPartners.h"
#include "platform/Text.h"
#include "platform/files/Files.h"

namespace {

std::string scriptString(std::string_view text, char quote) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // "</script" would end the script, and "<!--" would keep its own end tag from doing so.
        const bool startsTag =
            i > 0 && text[i - 1] == '<' &&
            (text::startsWithIgnoringCase(text.substr(i), "/script") || text.substr(i).starts_with("!--"));
        if (c == '\\' || c == quote || startsTag) result += '\\';
        if (c == '\r' && text.substr(i + 1, 1) == "\n") continue;
        result += c == '\r' || c == '\n' ? ' ' : c;
    }
    return result;
}

// The names of all HTML elements, old ones too, in alphabetical order.
constexpr auto kElements = std::to_array<std::string_view>(
    {"a",        "abbr",     "acronym",  "address", "applet",   "area",       "article",  "aside",      "audio",
     "b",        "base",     "basefont", "bdi",     "bdo",      "big",        "blink",    "blockquote", "body",
     "br",       "button",   "canvas",   "caption", "center",   "cite",       "code",     "col",        "colgroup",
     "data",     "datalist", "dd",       "del",     "details",  "dfn",        "dialog",   "dir",        "div",
     "dl",       "dt",       "em",       "embed",   "fieldset", "figcaption", "figure",   "font",       "footer",
     "form",     "frame",    "frameset", "h1",      "h2",       "h3",         "h4",       "h5",         "h6",
     "head",     "header",   "hr",       "html",    "i",        "iframe",     "img",      "input",      "ins",
     "kbd",      "label",    "legend",   "li",      "link",     "main",       "map",      "mark",       "marquee",
     "math",     "menu",     "meta",     "meter",   "nav",      "nobr",       "noembed",  "noframes",   "noscript",
     "object",   "ol",       "optgroup", "option",  "output",   "p",          "param",    "picture",    "pre",
     "progress", "q",        "rp",       "rt",      "ruby",     "s",          "samp",     "script",     "section",
     "select",   "small",    "source",   "span",    "strike",   "strong",     "style",    "sub",        "summary",
     "sup",      "svg",      "table",    "tbody",   "td",       "template",   "textarea", "tfoot",      "th",
     "thead",    "time",     "title",    "tr",      "track",    "tt",         "u",        "ul",         "var",
     "video",    "wbr"});
static_assert(std::ranges::is_sorted(kElements));

bool isNameCharacter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}

// The name of the element whose tag goes on like this behind its "<" or "</"; "" when it is none.
std::string elementName(std::string_view text) {
    constexpr std::size_t kLongestName = 10;
    constexpr std::string_view kBehindName = " \t\r\n/>";
    const std::string_view start = text.substr(0, kLongestName + 1);
    const auto end = std::ranges::find_if_not(start, isNameCharacter);
    if (end == start.end() || kBehindName.find(*end) == std::string_view::npos) return {};
    const std::string name = text::lower({start.begin(), end});
    return std::ranges::binary_search(kElements, name) ? name : "";
}

// The position of the ">" that ends the tag at a "<". Another "<" or the end of the text comes first when it is no tag.
std::size_t tagEnd(std::string_view text, std::size_t at) {
    char quote = 0;
    char before = 0;  // the last character that is no blank
    for (++at; at < text.size(); ++at) {
        const char c = text[at];
        if (quote != 0) {
            if (c == quote) quote = 0;
        } else if (c == '<' || c == '>') {
            break;
        } else if (before == '=' && (c == '"' || c == '\'')) {
            quote = c;
        }
        if (c != ' ') before = c;
    }
    return at;
}

// In the address "?id=5&section=2", browsers would show a section sign and "ion=2". In an attribute they do so with
// "&reg_id=2". A reference without ";" that a designer typed elsewhere stays one.
std::string withWholeAddresses(std::string_view text) {
    constexpr std::size_t kNone = std::string_view::npos;
    std::string result;
    std::size_t done = 0;
    bool isAddress = false;
    for (std::size_t at = 0; (at = text.find_first_of("?& \t\r\n", at)) != kNone; ++at) {
        if (text[at] != '&') {
            isAddress = text[at] == '?';
            continue;
        }
        const std::size_t end = text.find_first_of("=;&<> \t\r\n", at + 1);
        if (!isAddress || end == kNone || text[end] != '=') continue;
        result.append(text, done, at + 1 - done).append("amp;");
        done = at + 1;
    }
    return result.append(text, done);
}

// For the inside of a tag: a bracket there would end it for all that read the page later but the browser.
std::string withoutBrackets(std::string_view text) {
    return text::replaceAll(text::replaceAll(text, "<", "&lt;"), ">", "&gt;");
}

}  // namespace

namespace modPage {

std::string gWriteOutTagText(std::string_view text) {
    return text::trim(withoutBrackets(text::replaceAll(withWholeAddresses(text), "\"", "&quot;")));
}

}  // namespace modPage

namespace modRTF2HTML3 {

std::string EscapeForJavaScript(std::string_view text) {
    return scriptString(text, '"');
}

}  // namespace modRTF2HTML3

namespace escapes {

std::string singleQuotedAttribute(std::string_view text) {
    return text::replaceAll(modPage::gWriteOutTagText(text), "'", "&#39;");
}

std::string singleQuotedScript(std::string_view text) {
    return scriptString(text, '\'');
}

std::string percentCodes(std::string_view utf8, std::string_view characters) {
    constexpr std::string_view kDigits = "0123456789ABCDEF";
    std::string address;
    for (const unsigned char c : utf8) {
        if (c < 0x80 && characters.find(static_cast<char>(c)) == std::string_view::npos) {
            address += static_cast<char>(c);
        } else {
            address.append({'%', kDigits[c / 16], kDigits[c % 16]});
        }
    }
    return address;
}

std::string inAddress(std::string_view fileName, std::string_view characters) {
    return percentCodes(files::nameToMachine(fileName), characters);
}

std::string fileAddress(std::string_view fileName) {
    return inAddress(text::trim(fileName), "\t\r\n\"'<>\\/&%#?");
}

std::string xml(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (const char c : text) {
        const auto code = static_cast<unsigned char>(c);
        if (c == '&' || c == '<' || c == '>') {
            result += c == '&' ? "&amp;" : c == '<' ? "&lt;" : "&gt;";
        } else if (code >= 0x7F || c == '"' || c == '\'') {
            result.append("&#").append(std::to_string(static_cast<unsigned>(text::toUnicode(code)))).append(";");
        } else if (code >= ' ' || c == '\t' || c == '\r' || c == '\n') {  // XML knows no other control characters
            result += c;
        }
    }
    return result;
}

std::string windowTitle(std::string_view text) {
    return text::replaceAll(withWholeAddresses(text), "<", "&lt;");
}

std::string elementText(std::string_view text) {
    const std::string html = typedTags(text);
    std::vector<std::size_t> brackets;
    findBrackets(html, 0, brackets);
    return brackets.empty() ? html : withoutLoneTags(html, brackets);
}

std::string typedTags(std::string_view run) {
    std::string result;
    result.reserve(run.size());
    const std::size_t lastComment = run.rfind("-->");
    std::size_t done = 0;
    std::string code;  // the script or sheet around the text, where no character reference works
    const auto addText = [&](std::string_view text) {
        result += code.empty() ? withWholeAddresses(text) : std::string(text);
    };
    for (std::size_t at; (at = run.find('<', done)) != std::string_view::npos;) {
        addText(run.substr(done, at - done));
        const std::string_view behind = run.substr(at + 1);
        const bool ends = behind.starts_with('/');
        const std::string name = elementName(behind.substr(ends));
        if (code.empty() && !ends && (name == "script" || name == "style")) code = name;
        if (ends && name == code) code.clear();
        std::size_t end = at;
        if (behind.starts_with("!--")) {
            if (lastComment != std::string_view::npos && lastComment > at) end = run.find("-->", at + 2) + 2;
        } else if (!name.empty()) {
            end = tagEnd(run, at);
        }
        done = std::max(end, at + 1);
        const std::string_view inside = run.substr(at + 1, done - at - 1);
        if (end < run.size() && run[end] == '>') {
            result.append("<").append(withoutBrackets(inside));
        } else {
            result.append("&lt;").append(text::replaceAll(inside, "<", "&lt;"));
        }
    }
    addText(run.substr(done));
    return result;
}

void findBrackets(std::string_view html, std::size_t from, std::vector<std::size_t>& places) {
    for (; (from = html.find('<', from)) != std::string_view::npos; ++from) places.push_back(from);
}

std::string withoutLoneTags(std::string_view html, const std::vector<std::size_t>& typedBrackets) {
    std::vector<TypedTag> tags;
    for (const std::size_t at : typedBrackets) {
        const bool ends = html.substr(at).starts_with("</");
        std::string name = elementName(html.substr(at + 1 + ends));
        if (!name.empty()) tags.push_back({at, std::move(name), ends});
    }
    std::string result;
    std::size_t done = 0;
    for (const std::size_t at : loneTags(tags)) {
        result.append(html, done, at - done).append("&lt;");
        done = at + 1;
    }
    return result.append(html, done);
}

}  // namespace escapes

std::string modPage::gWriteHTML_DoLineBreaks(std::string_view text) {
    return text::replaceAll(text, "\r\n", "<br>");
}
