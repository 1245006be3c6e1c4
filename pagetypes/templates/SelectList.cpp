// Select from list with feedback: all right options are ticked, and the feedback goes by the attempt.
#include "output/QuestionScripts.h"
#include "pagetypes/Choices.h"
#include "pagetypes/Solutions.h"
#include "pagetypes/Templates.h"

using namespace modPage;

namespace modPage_SELECTLIST {
namespace {

constexpr ChoiceKind kKind{.input = "checkbox",
                           .listClass = "sflwf_ul",
                           .mark = "sq_radio",
                           .script = "yui_selectfromlist.js",
                           .loader = "filter:'min'",
                           .finish = "window.parent.cnav.butts_display_finish();"};

Choices<SELECTLISTItemRecord> optionsOf(const CoursePage& page) {
    return choicesOf(page, page.project().arrSELECTLISTItems);
}

// The answer is joined by `separator`; each feedback stands in the form `block`.
ChoiceQuestion questionOf(const CoursePage& page, const SELECTLISTRecord& record, std::string_view separator,
                          std::string_view block) {
    Lines feedback;
    const auto add = [&](std::string_view id, std::string_view richText, int margin) {
        feedback.fill(
            block, {{"id", id}, {"width", page.course.backgrounds.iTopWidth - margin}, {"text", page.html(richText)}});
    };
    add("correctText", record.stFeedbackCorrect, 134);
    add("attempt1FailedFeedback", record.stFeedbackIncorrect1, 129);
    add("attempt2FailedFeedback", record.stFeedbackFinalIncorrect, 139);
    const auto options = optionsOf(page);
    return {page.html(record.stText), record.Image, options.texts, options.rightOnes(separator), feedback};
}

}  // namespace

Lines new_gWriteHTML_SELECT_LIST_WITH_FEEDBACK(const CoursePage& page, const SELECTLISTRecord& record) {
    constexpr std::string_view kFeedback = R"(
                <div id="@id@">
                    <span class="feedback">
                        @text@
                    </span>
                </div>)";
    CurrentPage parts{.id = "SLWF",
                      .alternative = record.stAltContent,
                      .hidden = gWriteHTML_CheckButtonsFull(page.settings(), record.iLockMode)};
    addCurrentChoices(parts, page, kKind, questionOf(page, record, ",", kFeedback),
                      Lines::line("maxAttempts=", record.iMaxAttempts, ";"));
    return currentPage(page, parts);
}

Lines gWriteHTML_SELECT_LIST_WITH_FEEDBACK2(const CoursePage& page, const SELECTLISTRecord& record) {
    constexpr std::string_view kOption =
        R"(        <span class="bold">Answer</span> @n@ <span class="bold">is:</span> @text@<br>)";
    constexpr std::string_view kVerdict = R"(
        <p><span class="bold">The Correct Answers @verb@:</span></p><p>
@right@
        </p>)";
    const auto options = optionsOf(page);
    Lines right;
    for (const int number : options.right) right.add("        Answer ", number, " - ", options.texts[number], "<br>");
    if (options.right.empty()) right.add("        Answer  - <br>");
    const Lines verdict = filledLines(kVerdict, {{"verb", right.count() > 1 ? "are" : "is"}, {"right", right}});

    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .content = accessibleQuestion(page, page.html(record.stText), record.Image)};
    parts.content.addAll(accessibleAnswers(numbered(kOption, options.texts)));
    parts.content.addAll(accessibleResponse(page.html(record.stFeedbackCorrect), verdict));
    return accessiblePage(page, parts);
}

Lines gWriteHTML_SELECT_LIST_WITH_FEEDBACK(const CoursePage& page, const SELECTLISTRecord& record) {
    constexpr std::string_view kFeedback = R"(
<div id="@id@" style="position:absolute; visibility:hidden; width:@width@px">
    <span class="feedback">
        @text@
    </span>
</div>)";
    constexpr std::string_view kScript = R"(
<script language="JavaScript" src="../../js/cv_selectfromlistwithfeedback.js"></script>
<script language="JavaScript">
maxAttempts = @attempts@;)";
    ClassicPage parts{.sound = record.stAudio, .hidden = gWriteHTML_CheckButtons(page.settings(), record.bLockForward)};
    addClassicChoices(parts, page, kKind, questionOf(page, record, "_", kFeedback),
                      filledLines(kScript, {{"attempts", attemptsOf(record)}}));
    parts.behind.addAll(blankLines(record.iBlankLines));
    return classicPage(page, parts);
}

}  // namespace modPage_SELECTLIST
