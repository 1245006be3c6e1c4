// What multiple choice and select from list share: attempts, feedback and the end of the question.
var correctResponse = false;
var attemptsMade = 0;

// The number of an answer. One that reads like a right answer counts as that: no learner can tell them apart.
function answerOf(input, right) {
  "use strict";
  const lookOf = ({ labels }) => KQ_NS.lookOf(labels[0]);
  const isTwin = other => right.includes(other.value) && lookOf(other) === lookOf(input);
  return right.includes(input.value) ? input.value : (KQ_NS.all("#options input").find(isTwin) ?? input).value;
}

// The chosen rows show the verdict, until the choice changes. Of several answers, each gets a verdict of its own only
// at the end: it would give the second attempt away.
function markChoice(right, isOver) {
  "use strict";
  const list = KQ_NS.find("#options");

  function verdictOf(input) {
    if (!input.checked || !right.length) return "";
    if (input.type === "checkbox" && !isOver) return "missed";
    return right.includes(answerOf(input, right)) ? "right-answer" : "wrong-answer";
  }

  for (const input of KQ_NS.all("input", list)) input.labels[0].className = verdictOf(input);
  list.onchange = () => {
    for (const label of KQ_NS.all("label", list)) label.className = "";
  };
}

// `judge` is one of judging.js; `feedbackFor(chosen, isWrong, isOver)` gives the ids of the blocks to show. A question
// without a right answer asks for an opinion: it ends with the first answer, and nobody is right or wrong.
// Returns whether the question is over.
function checkChoice(judge, feedbackFor) {
  "use strict";
  const { find, all } = KQ_NS;
  const panel = find("#feedback_panel");
  const right = KQ_NS.judging.rightAnswers(page_ans);
  const chosen = [...new Set(all("#options :checked").map(input => answerOf(input, right)))];
  const mustChoose = right.length || find("#options [type=radio]");  // of check boxes, none may apply
  const blockOf = id => `<div>${find("#" + id)?.innerHTML ?? ""}</div>`;

  if (!chosen.length && mustChoose) {
    if (!attemptsMade) iQuiz = 0;  // the page has already counted the press as a wrong answer
    KQ_NS.giveFeedback(panel, "hint", "Please choose an answer first.");
    return false;
  }

  attemptsMade++;
  const verdict = !right.length ? "hint" : judge(chosen, right) ? "right" : "wrong";
  const isWrong = verdict === "wrong";
  const isOver = !isWrong || attemptsMade >= maxAttempts;
  correctResponse = verdict === "right";
  markChoice(right, isOver);
  // The page would do so only after the feedback, which would then move out of view.
  if (isOver) find("#confirm").classList.add("hidden");
  KQ_NS.giveFeedback(panel, verdict, feedbackFor(chosen, isWrong, isOver).map(blockOf).join(""));
  if (isOver) KQ_NS.lockChoices(find("#options"));
  return isOver;
}
