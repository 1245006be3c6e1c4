// The status and the score that an LMS is told. Once the course is passed or completed, nothing sent may undo that.
KQ_NS.Report = class {
  score = null;  // { raw, max }: the last one that was fit to go out

  // `status` and `raw` are the texts that the LMS holds from earlier sessions, perhaps of an earlier package.
  constructor(manifest, status, raw) {
    this.manifest = manifest;
    this.status = status;
    this.heldRaw = raw;
  }

  isAchieved() {
    return this.status === "passed" || this.status === "completed";
  }

  // Whether the present score may go out; `status` is the one that it comes to.
  isFit(raw, status) {
    const { manifest } = this;
    if (!manifest.counts || !manifest.tried()) return false;
    if (manifest.isScored() && this.isAchieved()) {
      return manifest.isAtPassMark() && raw >= (this.score?.raw ?? Number(this.heldRaw));
    }
    // By its mastery score the LMS would fail a learner who only takes a break.
    return !(manifest.hasMasteryScore() && status === "incomplete");
  }

  // Whether the LMS, which judges again whenever the learner leaves, would overrule the status by an old score.
  isHeldScoreMisleading() {
    const { manifest } = this;
    if (!manifest.hasMasteryScore() || this.heldRaw === "") return false;
    return !this.isAchieved() || Number(this.heldRaw) < manifest.inLmsUnits(manifest.passMark);
  }

  scoreValues() {
    if (!this.score) return this.isHeldScoreMisleading() ? { "cmi.core.score.raw": "" } : {};
    return { "cmi.core.score.min": 0, "cmi.core.score.max": this.score.max, "cmi.core.score.raw": this.score.raw };
  }

  // Takes in what has happened in the course, and returns the values to send.
  update() {
    const status = this.manifest.status();
    const score = this.manifest.lmsScore();
    if (this.isFit(score.raw, status)) this.score = score;
    if (!this.isAchieved()) this.status = status;
    return { "cmi.core.lesson_status": this.status, ...this.scoreValues() };
  }
};
