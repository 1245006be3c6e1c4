// Classic select from list: any options can be ticked, and the feedback goes by the attempt.
KQ_NS.choiceKind = {
  role: "checkbox",
  choose: (chosen, option) => chosen.includes(option) ? chosen.filter(each => each !== option) : [...chosen, option],
  judge: KQ_NS.judging.areAllRight,
  feedbackFor: ({ isRight, attempts }) => [isRight ? "correctText" : `attempt${attempts}FailedFeedback`],
};
