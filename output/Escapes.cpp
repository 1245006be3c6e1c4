#include "output/Escapes.h"

#include <algorithm>
#include <array>

#include "platform/Text.h"

namespace {

std::string scriptString(std::string_view text, char quote) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        const bool endsScript =
            c == '/' && i > 0 && text[i - 1] == '<' && text::startsWithIgnoringCase(text.substr(i), "/script");
        if (c == '\\' || c == quote || endsScript) result += '\\';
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

// Whether the text behind a "<" starts with an element's name, or with "/" and such a name.
bool startsWithElement(std::string_view text) {
    if (text.starts_with('/')) text.remove_prefix(1);
    constexpr std::size_t kLongestName = 10;
    constexpr std::string_view kBehindName = " \t\r\n/>";
    const std::string_view start = text.substr(0, kLongestName + 1);
    const auto end = std::ranges::find_if_not(start, isNameCharacter);
    if (end == start.end() || kBehindName.find(*end) == std::string_view::npos) return false;
    return std::ranges::binary_search(kElements, text::lower({start.begin(), end}));
}

// Says whether an ending still follows. Asked for rising positions, it reads the text only once.
class Ending {
  public:
    Ending(std::string_view text, std::string_view ending) : text_(text), ending_(ending) {}
    bool follows(std::size_t position) {
        if (found_ < position) found_ = text_.find(ending_, position);
        return found_ != std::string_view::npos;
    }

  private:
    std::string_view text_;
    std::string_view ending_;
    std::size_t found_ = 0;
};

}  // namespace

namespace modPage {

std::string gWriteOutTagText(std::string_view text) {
    return text::trim(text::replaceAll(text, "\"", "&quot;"));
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

std::string xml(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (const char c : text) {
        const auto code = static_cast<unsigned char>(c);
        if (code >= 0x7F || c == '&' || c == '<' || c == '>' || c == '"' || c == '\'') {
            result.append("&#").append(std::to_string(static_cast<unsigned>(text::toUnicode(code)))).append(";");
        } else if (code >= ' ' || c == '\t' || c == '\r' || c == '\n') {  // XML knows no other control characters
            result += c;
        }
    }
    return result;
}

std::string elementText(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    std::size_t done = 0;
    Ending tagEnd(text, ">");
    Ending commentEnd(text, "-->");
    for (std::size_t at; (at = text.find('<', done)) != std::string_view::npos; done = at + 1) {
        const std::string_view behind = text.substr(at + 1);
        // A comment without its end would hide the rest of the page.
        const bool markup = behind.starts_with("!--") ? commentEnd.follows(at + 2)
                                                      : startsWithElement(behind) && tagEnd.follows(at + 1);
        result.append(text, done, at - done).append(markup ? "<" : "&lt;");
    }
    return result.append(text, done);
}

}  // namespace escapes
