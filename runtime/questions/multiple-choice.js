// Multiple choice: each answer has its own feedback, and a question that ends wrong has a last word too.
function checkAnswer() {
  return checkChoice(KQ_NS.judging.isAnyRight, (chosen, isOver) => {
    const ownFeedback = "feedbackText" + chosen[0];
    return isOver && !correctResponse ? [ownFeedback, "finalFeedback"] : [ownFeedback];
  });
}
