// Any bytes can be converted to HTML, and the tags that the converter writes itself are closed in their order.
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <string_view>
#include <vector>

#include "output/AccessibleText.h"
#include "output/converter/FontTags.h"
#include "output/converter/RichTextHtml.h"

namespace {

bool isNested(std::string_view html) {
    std::vector<std::string_view> open;
    for (std::size_t at; (at = html.find('<')) != std::string_view::npos;) {
        html.remove_prefix(at + 1);
        const bool closes = html.starts_with('/');
        html.remove_prefix(closes);
        const std::string_view name = html.substr(0, html.find_first_of(" >"));
        if (closes && (open.empty() || open.back() != name)) return false;
        if (closes) {
            open.pop_back();
        } else if (name != "br") {
            open.push_back(name);
        }
    }
    return open.empty();
}

void check(bool holds) {
    if (!holds) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string_view rtf(reinterpret_cast<const char*>(data), size);
    const std::string html = modRTF2HTML3::ConvertRtfToHtml(rtf, 12, FinalBreaks::Keep, "#333333");
    ColourClasses colours;
    const std::string cleaned = modHTMLParse::clean_fonttags(html, colours);
    const std::string accessible = modPage::gWriteHTML_Access(html);

    // Tags that a designer typed are the designer's.
    const bool hasTypedTags = rtf.find('<') != std::string_view::npos || rtf.find("'3") != std::string_view::npos;
    check(hasTypedTags || (isNested(html) && isNested(cleaned) && isNested(accessible)));
    return 0;
}
