// Multiple choice: any of the right answers will do. Each answer has its own feedback.
function checkAnswer() {
  return checkChoice(
    ([choice], right) => right.includes(choice),
    ([choice], isOver) => ["feedbackText" + choice, ...(isOver && !correctResponse ? ["finalFeedback"] : [])]);
}
