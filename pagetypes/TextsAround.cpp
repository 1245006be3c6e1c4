#include "pagetypes/TextsAround.h"

#include "pagetypes/Frames.h"

ShownTexts::ShownTexts(const CoursePage& page, const TextsAround& record)
    : top(page.htmlIfFilled(record.stTextTop)),
      left(page.htmlIfFilled(record.stTextLeft)),
      right(page.htmlIfFilled(record.stTextRight)),
      bottom(page.htmlIfFilled(record.stTextBottom)) {}

Lines ShownTexts::around(std::string_view middle) const {
    constexpr std::string_view kColumns = R"(
<div class="img_@middleSide@">
<div class="@middleSide@_part">@middle@@below@</div>
<div class="@textSide@_part textContent">@text@</div>
<div class="clear_all"></div></div>)";
    Lines lines;
    lines.add(R"(<div class="top_part textContent">)", top, "</div>");
    if (hasSide()) {
        const bool onLeft = !left.empty();
        lines.fill(kColumns,
                   {{"middleSide", onLeft ? "right" : "left"},
                    {"textSide", onLeft ? "left" : "right"},
                    {"middle", middle},
                    {"below", onLeft && !right.empty() ? R"(<div class="textContent">)" + right + "</div>" : ""},
                    {"text", onLeft ? left : right}});
    } else {
        lines.add("<div >", middle, "</div>");
    }
    lines.add(R"(<div class="bottom_part textContent">)", bottom, "</div>");
    return lines;
}

Lines ShownTexts::underHeadings() const {
    Lines lines;
    const auto add = [&](std::string_view heading, const std::string& text) {
        if (!text.empty()) lines.addAll(accessibleColumn(1, heading, text));
    };
    add("Text at the top of the page", top);
    add("Text to the left of the page", left);
    add("Text the right of the page", right);
    add("Text at the bottom of the page", bottom);
    return lines;
}
