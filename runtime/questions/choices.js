// What multiple choice and select from list share: attempts, feedback and the end of the question.
var correctResponse = false;
var attemptsMade = 0;

// `judge` is one of judging.js; `feedbackFor(chosen, isOver)` gives the ids of the blocks to show.
// Returns whether the question is over.
function checkChoice(judge, feedbackFor) {
  "use strict";
  const { find, all } = KQ_NS;
  const panel = find("#feedback_panel");
  const chosen = all("#options :checked").map(input => input.value);
  const blockOf = id => `<div>${find("#" + id)?.innerHTML ?? ""}</div>`;

  if (attemptsMade && KQ_NS.isRepeatedClick()) return false;
  if (!chosen.length && page_ans) {
    if (!attemptsMade) iQuiz = 0;  // the page has already counted the press as a wrong answer
    KQ_NS.giveFeedback(panel, "hint", "Please choose an answer first.");
    return false;
  }

  attemptsMade++;
  correctResponse = judge(chosen, KQ_NS.judging.rightAnswers(page_ans));
  const isOver = correctResponse || attemptsMade >= maxAttempts;
  KQ_NS.giveFeedback(panel, correctResponse ? "right" : "wrong", feedbackFor(chosen, isOver).map(blockOf).join(""));
  if (isOver) KQ_NS.lockChoices(find("#options"));
  return isOver;
}
