// The results of the questions, and the score and status that they come to. It knows neither pages nor the LMS.
(function () {
  "use strict";
  // A result, as pages report it. 0 is a question that was not tried.
  const WRONG = 1;
  const RIGHT = 2;

  // Which visit to a question counts.
  const FIRST_COUNTS = 1;
  const BEST_COUNTS = 2;
  const LATEST_COUNTS = 3;

  // The scoring codes 1 to 9 are three rows of these three ways to count. A row gives the status at the pass mark, and
  // the one below it once every question was tried. Code 0 scores nothing for the LMS.
  const STATUSES = [
    { reached: "passed", missed: "failed" },
    { reached: "completed", missed: "incomplete" },
    { reached: "passed", missed: "incomplete" },
  ];
  const countingOf = code => (code - 1) % 3 + 1;
  const statusesOf = code => STATUSES[Math.floor((code - 1) / 3)];

  KQ_NS.Scores = class {
    results = [];  // by the number of the question in the whole course
    earlier = [];  // the results before the present page was opened

    constructor(questions, passMark, scoringCode) {
      this.questions = questions;
      this.passMark = passMark;
      this.scoringCode = scoringCode;
      // Without a code the course window may name a way to count; its 0 sends no score to the LMS.
      this.counts = scoringCode ? countingOf(scoringCode) : globalThis.iRecordScore ?? LATEST_COUNTS;
    }

    get_score_raw() {
      return this.results.filter(result => result === RIGHT).length;
    }

    get_score_max() {
      const highestReported = Math.max(this.results.length - 1, 0);
      return this.questions || highestReported;
    }

    tried() {
      return this.results.filter(Boolean).length;
    }

    // All tries of one visit to a page are one attempt.
    beginVisit() {
      this.earlier = [...this.results];
    }

    // Whether an earlier visit has decided the question for good.
    isSettled(question) {
      const earlier = this.earlier[question];
      if (this.counts === FIRST_COUNTS) return Boolean(earlier);
      return this.isIncreasing() && earlier === RIGHT;
    }

    // Returns whether the result was taken.
    record(question, result) {
      if (!result || this.isSettled(question) || result === this.results[question]) return false;
      this.results[question] = result === RIGHT ? RIGHT : WRONG;
      return true;
    }

    // Whether the status follows from the score.
    isScored() {
      return Boolean(this.scoringCode && this.questions);
    }

    // Whether the LMS is to get the best that the learner has done, and not the latest.
    isIncreasing() {
      return this.counts === BEST_COUNTS;
    }

    // Whether the package names the pass mark as its mastery score, by which the LMS itself judges every score.
    hasMasteryScore() {
      return this.isScored() && statusesOf(this.scoringCode).missed === "failed";
    }

    // The right answers by which the LMS goes.
    rightForLms() {
      return this.get_score_raw();
    }

    isAtPassMark() {
      return this.tried() > 0 && this.rightForLms() >= this.passMark;
    }

    statusByScore() {
      const { reached, missed } = statusesOf(this.scoringCode);
      if (this.isAtPassMark()) return reached;
      return this.tried() >= this.questions ? missed : "incomplete";
    }

    // SCORM 1.2 counts from 0 to 100, and an LMS may take the number for the grade. One right answer never counts as none.
    // The pass mark in the manifest is reckoned alike (masteryScore in publish/package/Manifest.cpp).
    inPerCent(count) {
      return Math.round(count * 100 / (this.get_score_max() || 1)) || Math.sign(count);
    }

    lmsScore() {
      const right = this.rightForLms();
      if (right >= this.passMark) return this.inPerCent(right);
      // Rounding must not make a pass of a near miss.
      return Math.min(this.inPerCent(right), this.inPerCent(this.passMark) - 1);
    }
  };
})();
