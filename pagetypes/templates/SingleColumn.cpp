// Single column drag and drop: shuffled items are put in order, each on its target.
#include <cmath>
#include <numeric>
#include <random>

#include "output/QuestionScripts.h"
#include "pagetypes/QuestionRules.h"
#include "pagetypes/Solutions.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

using namespace modPage;

namespace modPage_SINGLECOL {
namespace {

constexpr std::string_view kHead = R"css(
<script>
maxAttempts = @attempts@;
@variables@
var MatchBack = "@matchBack@";
</script>
@sharedScripts@
<script language="JavaScript" src="../../js/cv_draganddroporder.js"></script>
<style type="text/css">
.dragger{
position:absolute;
left:350px;
width:240px;
z-index:6;
border: 1px solid #000000;
background-color:#A0A0A0;
border: 2px solid #000000;
//cursor:move;
//visibility:visible;
//background-color: #CCCCCC;
background-image:url("../../images/system/dd_back1.jpg");
padding-left:10px;
padding-top: 6px;
}

.target{
position:absolute;
left:10px;
width:240px;
z-index:2;
background-color: #CCCCCC;
border: 1px solid #999999;
padding-left: 10px;
padding-top: 6px;
background-image:url("../../images/system/dd_target.jpg");
}

.feedbackDiv{
position:absolute;
left:445px;
top:150px;
z-index:2;
width:250px;
height:50px;
visibility:hidden;
}
</style>)css";

constexpr std::string_view kContent = R"html(
<div id="questionLayer" class="textContent">
@question@
</div>
<div style="position:relative;height:30px">
@targets@
@feedback@
@items@
<div id="confirm" style="position:absolute; left:10px; top:500px; z-index:10">
<a href="#top" onClick="checkAnswer()">
<img id="confirmImg" name="confirmImg" class="userImage" alt="OK" src="@ok@"></a>
</div>
</div>
<script language="javascript">
aString="@answer@";
</script>)html";

// All texts are HTML.
struct Exercise {
    Records<std::string> answers, targets;  // in the right order
    bool hasTargetTexts = false;
    Records<std::string> shuffled;
    std::string answer;  // for each target the place of its answer among the shuffled ones: "3_1_2"
};

Exercise gWriteHTML_SINGLE_COL_DRAG_AND_DROP_Reorder(const CoursePage& page) {
    Exercise exercise;
    for (const SINGLECOLItemRecord& item : page.items(page.project().arrSINGLECOLItems)) {
        if (!isOffered(item)) continue;
        exercise.answers.append(page.plain(item.stText));
        exercise.targets.append(page.plain(item.stTarget));
        exercise.hasTargetTexts |= !text::isBlank(item.stTarget);
    }
    return exercise;
}

// Each answer draws one of the places that are left.
void drawPlaces(Exercise& exercise, std::mt19937& random) {
    std::vector<int> places(exercise.answers.count());
    std::iota(places.begin(), places.end(), 1);
    std::vector<std::string> numbers;
    for (const std::string& answer : exercise.answers) {
        const int left = static_cast<int>(places.size());
        const double fraction = std::ldexp(random(), -32);
        const auto drawn = places.begin() + std::min<int>(number::toInteger(fraction * left + 1), left) - 1;
        exercise.shuffled[*drawn] = answer;
        numbers.push_back(std::to_string(*drawn));
        places.erase(drawn);
    }
    exercise.answer = text::join(numbers, "_");
}

// The texts seed the shuffle, so that every build of a page gives the same file. It never shows the solution.
void gWriteHTML_SINGLE_COL_DRAG_AND_DROP_ReorderAnswers(Exercise& exercise) {
    const Records<std::string>& answers = exercise.answers;
    std::vector<unsigned char> characters;
    for (const std::string& answer : answers) characters.insert(characters.end(), answer.begin(), answer.end());
    std::seed_seq seed(characters.begin(), characters.end());
    std::mt19937 random(seed);

    const bool hasOtherOrder = std::ranges::adjacent_find(answers, std::not_equal_to()) != answers.end();
    exercise.shuffled = answers;
    do {
        drawPlaces(exercise, random);
    } while (hasOtherOrder && exercise.shuffled == answers);
}

Exercise exerciseOf(const CoursePage& page) {
    Exercise exercise = gWriteHTML_SINGLE_COL_DRAG_AND_DROP_Reorder(page);
    gWriteHTML_SINGLE_COL_DRAG_AND_DROP_ReorderAnswers(exercise);
    return exercise;
}

// Boxes below each other, `step` pixels apart; without texts one empty box.
Lines column(std::string_view form, Records<std::string> texts, int step, std::string_view event) {
    if (texts.empty()) texts.append();
    return filledForEach(form, texts, [&](const std::string& text, int n) -> Holes {
        return {{"top", (n - 1) * step + 18}, {"event", event}, {"text", text}};
    });
}

Lines feedbackBoxes(const CoursePage& page, const SINGLECOLRecord& record) {
    constexpr std::string_view kBox = R"(
<div id="@id@Feedback" class="feedbackDiv">
    <span class="feedback textContent">
    @text@
    </span>
</div>)";
    Lines lines;
    lines.fill(kBox, {{"id", "correct"}, {"text", page.html(record.stFeedbackCorrect)}});
    lines.fill(kBox, {{"id", "attempt1Failed"}, {"text", page.html(record.stFeedbackIncorrect1)}});
    lines.fill(kBox, {{"id", "attempt2Failed"}, {"text", page.html(record.stFeedbackFinalIncorrect)}});
    return lines;
}

}  // namespace

Lines gWriteHTML_SINGLE_COL_DRAG_AND_DROP(const CoursePage& page, const SINGLECOLRecord& record) {
    constexpr std::string_view kTarget =
        R"(<div id="target@n@Div" class="target" style="top:@top@px;"@event@>@text@</div>)";
    constexpr std::string_view kItem = R"(
<div id="drag@n@Div" class="dragger" style="top:@top@px;"@event@>
@text@</div>)";
    const Exercise exercise = exerciseOf(page);
    const bool matches = exercise.hasTargetTexts;
    CurrentPage parts{.id = "SINGLE_COL",
                      .alternative = record.stAltContent,
                      .hidden = gWriteHTML_CheckButtonsFull(page.settings(), record.iLockMode),
                      .onLoad = "initPage();",
                      .pageScripts = PageScripts::Nowhere,
                      .start = Start::Classic,
                      .isSelectable = false,
                      .sheet = "cv_singlecolumn.css"};
    parts.head.fill(kHead, {{"attempts", attemptsOf(record)},
                            {"variables", questionVariables(page, parts.hidden)},
                            {"matchBack", matches ? "#FFFFFF" : "transparent"},
                            {"sharedScripts", sharedScripts()}});
    parts.content.fill(
        kContent, {{"question", page.html(record.stText, FinalBreaks::Keep)},
                   {"targets", column(kTarget, exercise.targets, 43, matches ? " onMouseOut=\"showElement()\"" : "")},
                   {"feedback", feedbackBoxes(page, record)},
                   {"items", column(kItem, exercise.shuffled, 44, matches ? " onMouseOver=\"hideElement()\"" : "")},
                   {"ok", page.course.systemPicture("btn_ok_large")},
                   {"answer", exercise.answer}});
    return currentPage(page, parts);
}

Lines gWriteHTML_SINGLE_COL_DRAG_AND_DROP2(const CoursePage& page, const SINGLECOLRecord& record) {
    constexpr std::string_view kMatching = R"(
        <div id="bodyText3" class="bodyTextID">
        <p><span class="bold">Match the following answers: </span><br>
@answers@
        </p><p><span class="bold">To these items: </span><br>
@targets@
        </p>
        </div><br>)";
    constexpr std::string_view kOrdering = R"(
        <div id="bodyText3" class="bodyTextID">
        <br><p><span class="bold">Possible Answers:</span> <br>
@answers@
        </p>
        </div><br>)";
    constexpr std::string_view kLine = "            @text@<br>";

    const Exercise exercise = exerciseOf(page);
    Lines order;
    order.add(R"(        <p><span class="bold">The correct order is:</span><br>)");
    for (int n = 1; n <= exercise.answers.count(); ++n) {
        const std::string match = exercise.targets[n] + R"(<span class="bold"> is the match to: </span> )";
        order.fill(kLine, {{"text", (exercise.hasTargetTexts ? match : "") + exercise.answers[n]}});
    }
    order.add("        </p>");

    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .content = accessibleQuestion(page, page.html(record.stText, FinalBreaks::Keep) + "<br>")};
    parts.content.fill(
        exercise.hasTargetTexts ? kMatching : kOrdering,
        {{"answers", numbered(kLine, exercise.shuffled)}, {"targets", numbered(kLine, exercise.targets)}});
    parts.content.addAll(accessibleAnswers(order));
    parts.content.addAll(accessibleResponse(page.html(record.stFeedbackCorrect)));
    return accessiblePage(page, parts);
}

}  // namespace modPage_SINGLECOL
