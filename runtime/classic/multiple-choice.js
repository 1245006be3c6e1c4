// Classic multiple choice: each answer has its own feedback, and a question that ends wrong has a last word too.
KQ_NS.choiceKind = {
  role: "radio",
  choose: (chosen, option) => [option],
  judge: KQ_NS.judging.isAnyRight,
  feedbackFor({ chosen, isRight, isOver }) {
    const own = chosen.map(option => "feedbackText" + option);
    return isOver && !isRight ? [...own, "finalFeedback"] : own;
  },
};
