// Select from list: all right answers must be ticked, and no other. The feedback goes by the attempt.
var checkAnswer = () => checkChoice(
  (ticked, right) => ticked.length === right.length && right.every(number => ticked.includes(number)),
  (ticked, isOver) => [correctResponse ? "correctText" : `attempt${isOver && attemptsMade > 1 ? 2 : 1}FailedFeedback`]);
