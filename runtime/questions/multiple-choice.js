// Multiple choice: each answer has its own feedback, and a question that ends wrong has a last word too.
function checkAnswer() {
  return checkChoice(KQ_NS.judging.isAnyRight, (chosen, isWrong, isOver) => {
    const ownFeedback = "feedbackText" + chosen[0];
    return isWrong && isOver ? [ownFeedback, "finalFeedback"] : [ownFeedback];
  });
}
