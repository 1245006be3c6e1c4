// The status and the score that an LMS is told. Once the course is passed or completed, nothing sent may undo that.
KQ_NS.Report = class {
  score = null;  // in per cent, the last one that was fit to go out

  // `status` and the values of `held` are what the LMS holds from earlier sessions, perhaps of an earlier package.
  constructor(manifest, status, held) {
    this.manifest = manifest;
    this.status = status;
    this.heldScore = held.raw;
    // The LMS judges by its mastery score whenever the learner leaves.
    this.isJudged = manifest.hasMasteryScore() && held.credit !== "no-credit";
    // Earlier packages counted in questions.
    const highest = Number(held.max) || 100;
    if (this.isAchieved() && held.raw !== "" && highest !== 100) this.score = Math.round(held.raw * 100 / highest);
  }

  isAchieved() {
    return this.status === "passed" || this.status === "completed";
  }

  // Whether the present score may go out; `status` is the one that it comes to.
  isFit(score, status) {
    const { manifest } = this;
    if (!manifest.counts || !manifest.tried()) return false;
    if (manifest.isScored() && this.isAchieved()) {
      return manifest.isAtPassMark() && score >= (this.score ?? Number(this.heldScore));
    }
    // By its mastery score the LMS would fail a learner who only takes a break.
    return !(manifest.hasMasteryScore() && status === "incomplete");
  }

  // Null to leave it as it is. An old score would overrule the status, and an LMS may take an empty one for 0, so to a
  // pass belongs at least the pass mark.
  scoreToSend() {
    const { manifest, score } = this, known = score ?? this.heldScore;
    if (!this.isJudged || known === "") return score;
    if (!this.isAchieved()) return score ?? "";
    const mark = manifest.inPerCent(manifest.passMark);
    return known >= mark ? score : mark;
  }

  // Takes in what has happened in the course, and returns the values to send.
  update() {
    const status = this.manifest.status();
    const score = this.manifest.lmsScore();
    if (this.isFit(score, status)) this.score = score;
    if (!this.isAchieved()) this.status = status;
    const raw = this.scoreToSend();
    const scoreValues = raw === null ? {} : { "cmi.core.score.min": 0, "cmi.core.score.max": 100, "cmi.core.score.raw": raw };
    return { ...scoreValues, "cmi.core.lesson_status": this.status };
  }
};
