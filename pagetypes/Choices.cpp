#include "pagetypes/Choices.h"

Lines currentQuestionPicture(const CoursePage& page, const PageImage& image) {
    const std::string picture = page.picture(
        image, modPage::gWriteHTML_GetImageDimensions(text::trim(image.stFile), page.course.folders.ImagesUser));
    if (picture.empty()) return {};
    return filledLines(R"(
<div class="right_part">
        <div id="bodyTextImg" class="bodyTextID">
        @picture@
        </div><br>
</div>)",
                       {{"picture", picture}});
}

Lines accessibleQuestion(const CoursePage& page, std::string_view richText, const PageImage& image) {
    Lines lines;
    if (!text::isBlank(image.stFile)) {
        lines.fill(R"(
        <div id="bodyTextImg" class="bodyTextID">
@picture@
        </div><br>)",
                   {{"picture", accessiblePicture(page, image)}});
    }
    lines.fill(R"(
        <div id="bodyText2" class="bodyTextID">
        @question@
        <p>
        </p>
        </div>)",
               {{"question", page.html(richText)}});
    return lines;
}

Lines classicOptions(const CoursePage& page, const Records<std::string>& texts, std::string_view mark) {
    constexpr std::string_view kRow = R"html(
<tr>
<td width="15" align="left" valign="top"><a onFocus="this.blur()" href="javascript:optionClicked(@n@)">
<img border="0" src="../../images/system/@mark@" id="option@n@" name="option@n@"></a></td>
<td width="@width@" class="option" align="left" valign="top"><a onFocus="this.blur()" style="text-decoration:none; color:black" href="javascript:optionClicked(@n@)">
<div style="position:relative" class="mainText" id="option@n@Text" name="option@n@Text">
               @text@
</div></a></td>
</tr>)html";
    Lines lines;
    for (int i = 1; i <= texts.count(); ++i) {
        lines.fill(kRow, {{"n", i}, {"mark", mark}, {"width", page.course.backgrounds.iTopWidth}, {"text", texts[i]}});
    }
    return lines;
}
