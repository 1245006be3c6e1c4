// Select from list: the feedback goes by the attempt.
function checkAnswer() {
  return checkChoice(KQ_NS.judging.areAllRight, (chosen, isWrong, isOver) => {
    if (!isWrong) return ["correctText"];
    return [isOver && attemptsMade > 1 ? "attempt2FailedFeedback" : "attempt1FailedFeedback"];
  });
}
