// When the LMS is told what has changed. Each call may hold the window for seconds, so the learner sees the change first.
(function () {
  "use strict";
  // In milliseconds.
  const LONGEST_ARRIVAL = 3000;  // some pictures never come
  const LONGEST_FRAME = 1000;    // a hidden window draws none
  const FIRST_MOMENT = 1000;     // a network that is back may not carry yet

  const drawnFrame = () => new Promise(resolve => {
    requestAnimationFrame(() => setTimeout(resolve));
    setTimeout(resolve, LONGEST_FRAME);
  });

  // Pictures on their way would wait for a slow LMS. What the learner has earned does not wait for them: no call of a
  // tab that is closed meanwhile reaches the server of most LMSs.
  function isPageArriving() {
    const page = KQ_NS.frame.element()?.contentDocument;
    const hasEarned = page?.defaultView.iQuiz || course[0].status() !== "incomplete";
    return KQ_NS.presses.isAwaitingAnswer() || (!hasEarned && page?.readyState !== "complete");
  }

  KQ_NS.whenSeen = async save => {
    const end = performance.now() + LONGEST_ARRIVAL;
    do await drawnFrame(); while (isPageArriving() && performance.now() < end);
    save();
  };

  // A phone that puts the page to sleep may never wake it again, nor say that it ends.
  document.addEventListener("visibilitychange", () => {
    if (document.hidden) KQ_NS.saveBeforeSleep();
  });

  addEventListener("online", () => setTimeout(KQ_NS.isSaved, FIRST_MOMENT));  // if not, it tries again
})();
