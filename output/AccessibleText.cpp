#include "output/AccessibleText.h"

#include "platform/Text.h"

namespace {

struct AccessTagPair {
    std::string_view FindText;
    std::string_view ReplaceText;
};

constexpr AccessTagPair kAccessTagPairs[] = {
    {"<b>", "<span class=\"bold\">"},
    {"</b>", "</span>"},
    {"<i>", "<span class=\"italic\">"},
    {"</i>", "</span>"},
    {"<u>", "<span class=\"underline\">"},
    {"</u>", "</span>"},
    {"</font>", ""},
};

std::string withoutFontTags(std::string_view html) {
    std::string result;
    for (std::size_t start; (start = html.find("<font ")) != std::string_view::npos;) {
        const std::size_t end = html.find('>', start);
        if (end == std::string_view::npos) break;
        result += html.substr(0, start);
        html.remove_prefix(end + 1);
    }
    return result += html;
}

}  // namespace

namespace modPage {

std::string gWriteHTML_Access(std::string_view html) {
    if (text::isBlank(html)) return std::string(html);
    std::string result = withoutFontTags(html);
    for (const auto& [find, replace] : kAccessTagPairs) result = text::replaceAll(result, find, replace);
    return result == "<br>" ? "" : result;
}

}  // namespace modPage
