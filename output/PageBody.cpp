#include "output/PageBody.h"

#include "output/Escapes.h"
#include "platform/Text.h"

namespace modPage_new {

void new_gWriteHTML_PageDescription(Lines& lines, std::string_view description) {
    modWrite::gArray_AddLine(lines, R"(        <div class="explain"><span>Page Description: </span>)",
                             escapes::elementText(description), "</div>");
}

std::string new_gWriteHTML_AltContent(Lines& lines, std::string_view alternative) {
    if (text::isBlank(alternative)) return {};
    modWrite::gArray_AddLine(lines, R"(<div class="alt_content">)");
    lines.add(alternative);
    lines.add(R"(</div><div class="has_altcontent">)");
    return "</div>";
}

}  // namespace modPage_new
