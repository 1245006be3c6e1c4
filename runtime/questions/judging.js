// Whether the chosen answers of a question are right. It knows no page; answers are their numbers, as texts.
KQ_NS.judging = {
  rightAnswers: codes => decodeAnswer(codes).match(/\d+/g) ?? [],

  // Multiple choice: any of the right answers will do.
  isAnyRight: (chosen, right) => right.includes(chosen[0]),

  // Select from list: all right answers must be ticked, and no other.
  areAllRight: (chosen, right) => chosen.length === right.length && right.every(answer => chosen.includes(answer)),
};
