// What the questions of a classic course call in their frameset. The results are the controller's znQuizScores.
var course = [];

(function () {
  "use strict";

  // The pass mark is in the manifest, for the LMS to judge by; iRecordScore says which attempt counts.
  class Quiz extends KQ_NS.Scores {
    constructor() {
      super(iQuizTotal, iQuizPass, 0);
      this.results = znQuizScores;
    }

    set_score_individual(question, result) {
      if (this.record(question, result)) window.SCOSave?.();
    }
  }

  // The controller declares its variables after this script has run.
  let quiz = null;
  Object.defineProperty(course, 0, { get: () => quiz ??= new Quiz() });
})();

// A locked page calls this before it tells that it is shown. Only the way forward can be locked.
function butts_config(hidesMenu, hidesBack, hidesForward) {
  if (hidesForward) menuHide();
}
