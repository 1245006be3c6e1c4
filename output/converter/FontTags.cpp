#include "output/converter/FontTags.h"

#include "platform/Text.h"

const std::string& ColourClasses::classOf(const std::string& colour) {
    const auto [known, isNew] = positions_.try_emplace(colour, list_.count() + 1);
    if (isNew) list_.append({colour, "sys_col_" + std::to_string(known->second)});
    return list_[known->second].ClassName;
}

namespace modHTMLParse {
namespace {

// What the coming text looks like. Spans never hold one another: each change ends one and begins the next.
struct SpanState {
    bool bBold = false;
    bool bItalic = false;
    bool bUnderline = false;
    std::string stColourClass;
    std::string stBgColourClass;
    bool bSpanOpen = false;
};

void endSpan(std::string& html, SpanState& state) {
    if (state.bSpanOpen) html += "</span>";
    state.bSpanOpen = false;
}

void build_tag(std::string& html, SpanState& state) {
    endSpan(html, state);
    std::string classes;
    if (state.bBold) classes += "css_bold ";
    if (state.bItalic) classes += "css_italic ";
    if (state.bUnderline) classes += "css_underline ";
    classes += state.stBgColourClass;
    if (!state.stBgColourClass.empty() && !state.stColourClass.empty()) classes += ' ';
    classes += state.stColourClass;
    if (classes.empty()) return;
    html.append("<span class=\"").append(classes).append("\">");
    state.bSpanOpen = true;
}

// The value behind the start of an attribute, such as ` color=`; "" without it. Designers type it without quotes, too.
std::string_view attribute(std::string_view tag, std::string_view start) {
    const std::size_t at = tag.find(start);
    if (at == std::string_view::npos) return {};
    tag.remove_prefix(at + start.size());
    const bool isQuoted = tag.starts_with('"') || tag.starts_with('\'');
    return isQuoted ? tag.substr(1, tag.find(tag[0], 1) - 1) : tag.substr(0, tag.find(' '));
}

bool isHexadecimal(std::string_view colour) {
    return colour.size() % 3 == 0 && colour.find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
}

void readFontTag(std::string_view tag, SpanState& state, ColourClasses& colours) {
    const std::string_view colour = attribute(tag, " color=");
    const std::string_view background = attribute(tag, " bgcolor=");
    if (!text::isBlank(colour)) state.stColourClass = add_colour(colours, colour);
    if (!text::isBlank(background)) state.stBgColourClass = add_colour(colours, background);
}

// Takes over what a tag (without its brackets) says of the text's look; false for a tag that says nothing of it.
bool readTag(std::string_view tag, SpanState& state, ColourClasses& colours) {
    const bool starts = !tag.starts_with('/');
    if (!starts) tag.remove_prefix(1);
    const std::string_view name = tag.substr(0, tag.find(' '));
    if (name == "b") {
        state.bBold = starts;
    } else if (name == "i") {
        state.bItalic = starts;
    } else if (name == "u") {
        state.bUnderline = starts;
    } else if (name == "font" && starts) {
        readFontTag(tag, state, colours);
    } else if (name == "font") {
        state.stColourClass.clear();
        state.stBgColourClass.clear();
    } else {
        return false;
    }
    return true;
}

}  // namespace

std::string clean_fonttags(std::string_view html, ColourClasses& colours) {
    std::string result;
    result.reserve(2 * html.size());
    SpanState state;
    std::size_t done = 0;
    for (std::size_t start; (start = html.find('<', done)) != std::string_view::npos;) {
        const std::size_t end = html.find('>', start);
        if (end == std::string_view::npos) break;
        result.append(html, done, start - done);
        if (!readTag(html.substr(start + 1, end - start - 1), state, colours)) {
            endSpan(result, state);
            result.append(html, start, end + 1 - start);
        }
        build_tag(result, state);
        done = end + 1;
    }
    result.append(html, done);
    endSpan(result, state);
    return result;
}

std::string add_colour(ColourClasses& colours, std::string_view colour) {
    return colours.classOf(isHexadecimal(colour) ? "#" + std::string(colour) : std::string(colour));
}

}  // namespace modHTMLParse
