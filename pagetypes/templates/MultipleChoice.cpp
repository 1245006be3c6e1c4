// Multiple choice question with feedback: one answer is chosen, and each has its own response.
#include "pagetypes/Choices.h"
#include "pagetypes/Solutions.h"
#include "pagetypes/Templates.h"

using namespace modPage;

namespace modPage_MCQ {
namespace {

constexpr ChoiceKind kKind{.input = "radio",
                           .listClass = "mcq_ul",
                           .mark = "radio",
                           .script = "yui_multiplechoice.js",
                           .loader = "filter:'min',bootstrap:true",
                           .finish = "if(bHide_Forward){window.parent.cnav.butts_display_finish();}"};

Choices<MCQItemRecord> answersOf(const CoursePage& page) {
    return choicesOf(page, page.project().arrMCQItems);
}

// Its feedback is the response to each answer, then the one to the last wrong attempt, each in the form `block`.
ChoiceQuestion questionOf(const CoursePage& page, const MCQRecord& record, std::string_view block) {
    const auto answers = answersOf(page);
    Lines responses;
    for (int i = 1; i <= answers.items.count(); ++i) {
        responses.fill(block,
                       {{"id", Lines::line("feedbackText", i)}, {"text", page.html(answers.items[i].stFeedback)}});
    }
    responses.fill(block, {{"id", "finalFeedback"}, {"text", page.html(record.stFinalFeedback)}});
    return {page.html(record.stText), record.Image, answers.texts, answers.rightOnes("_"), responses};
}

}  // namespace

Lines new_gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK(const CoursePage& page, const MCQRecord& record) {
    constexpr std::string_view kResponse = R"(
                <div class="mainText" id="@id@" name="@id@">
                    <span class="feedback">
                        @text@
                    </span>
                </div>)";
    CurrentPage parts{.id = "MCQ",
                      .alternative = record.stAltContent,
                      .hidden = gWriteHTML_CheckButtonsFull(page.settings(), record.iLockMode)};
    addCurrentChoices(parts, page, kKind, questionOf(page, record, kResponse),
                      Lines::line("maxAttempts = ", attemptsOf(record), ";"));
    return currentPage(page, parts);
}

Lines gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK2(const CoursePage& page, const MCQRecord& record) {
    constexpr std::string_view kAnswer =
        R"(        <span class="bold">Answer</span> @n@ <span class="bold"> is: </span>@text@<br>)";

    const auto answers = answersOf(page);
    std::string verdict = R"(<span class="bold">There is no Correct Answer</span>)", response;
    if (!answers.right.empty()) {
        const int first = answers.right.front();
        verdict = Lines::line(R"(<span class="bold">The Correct Answer is:</span> Answer )", answers.rightOnes("_"),
                              " - ", answers.texts[first]);
        response = page.html(answers.items[first].stFeedback);
    }
    AccessiblePage parts{.title = "Home Page",
                         .sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .content = accessibleQuestion(page, page.html(record.stText), record.Image)};
    parts.content.addAll(accessibleAnswers(numbered(kAnswer, answers.texts)));
    parts.content.addAll(accessibleResponse(response, filledLines("        <p>@verdict@</p>", {{"verdict", verdict}})));
    return accessiblePage(page, parts);
}

Lines gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK(const CoursePage& page, const MCQRecord& record) {
    constexpr std::string_view kResponse = R"(
<div style="position:absolute; top:0px; left:0px; visibility:hidden" class="mainText" id="@id@" name="@id@">
    <span class="feedback">
        @text@
    </span>
</div>)";
    constexpr std::string_view kScript = R"(
<script language="JavaScript" src="../../js/cv_multiplechoicewithfeedback.js"></script>
<script>
maxAttempts = @attempts@;)";
    ClassicPage parts{.sound = record.stAudio, .hidden = gWriteHTML_CheckButtons(page.settings(), record.bLockForward)};
    addClassicChoices(parts, page, kKind, questionOf(page, record, kResponse),
                      filledLines(kScript, {{"attempts", attemptsOf(record)}}));
    parts.behind.addAll(blankLines(record.iBlankLines));
    return classicPage(page, parts);
}

}  // namespace modPage_MCQ
