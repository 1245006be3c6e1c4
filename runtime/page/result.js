// A page reports its result when it is unloaded, which may never happen. So every change of its iQuiz is reported at
// once, but after the running handler: a right answer sets 1 first, then 2.
KQ_NS.watchResult = () => {
  let result = 0;

  function report() {
    if (result && window.iPage) parent.course[0].set_score_individual(iPage, result);
  }

  Object.defineProperty(window, "iQuiz", {
    get: () => result,
    set(value) {
      result = value;
      queueMicrotask(report);
    },
  });
};
