#include "pagetypes/Solutions.h"

#include "platform/Text.h"

Lines accessibleQuestion(const CoursePage& page, std::string_view html, const PageImage& image) {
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
               {{"question", html}});
    return lines;
}

Lines accessibleAnswers(const Lines& answers) {
    return filledLines(R"(
        <div id="answers" class="bodyTextID">
@answers@
        </div>
        <br>)",
                       {{"answers", answers}});
}

Lines accessibleResponse(std::string_view html, const Lines& verdict) {
    return filledLines(R"(
        <div id="responses" class="bodyTextID">
@verdict@
        <p><span class="bold">The Correct response is:</span> @response@</p>
        </div>)",
                       {{"verdict", verdict}, {"response", html}});
}

Lines numbered(std::string_view form, const Records<std::string>& texts) {
    Lines lines;
    for (int i = 1; i <= texts.count(); ++i) lines.fill(form, {{"n", i}, {"text", texts[i]}});
    return lines;
}
