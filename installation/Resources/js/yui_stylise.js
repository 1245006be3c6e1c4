// What multiple choice and select from list share: attempts, feedback and the end of the question.
var correctResponse = false, attemptsMade = 0;

// `judge` gets the numbers of the chosen answers and says whether they are right; `feedbackFor` names the blocks to show.
// Returns whether the question is over.
function checkChoice(judge, feedbackFor) {
  "use strict";
  const { find, all } = KQ_NS, panel = find("#feedback_panel");
  const chosen = all("#options :checked").map(input => input.value);
  if (attemptsMade && window.event?.detail > 1) return false;  // a double click is one attempt
  if (!chosen.length && page_ans) {
    if (!attemptsMade) iQuiz = 0;
    KQ_NS.giveFeedback(panel, "hint", "Please choose an answer first.");
    return false;
  }
  correctResponse = judge(chosen, decodeAnswer(page_ans).match(/\d+/g) ?? []);
  const isOver = ++attemptsMade >= maxAttempts || correctResponse;
  const html = feedbackFor(chosen, isOver).map(id => `<div>${find("#" + id)?.innerHTML ?? ""}</div>`).join("");
  KQ_NS.giveFeedback(panel, correctResponse ? "right" : "wrong", html);
  if (isOver) KQ_NS.lockChoices(find("#options"));
  return isOver;
}
