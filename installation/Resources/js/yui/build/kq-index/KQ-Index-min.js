// The course without its window: sections, results, score and status, and how they are kept in a SCORM 1.2 LMS.
(function (window) {
  "use strict";
  const WRONG = 1, RIGHT = 2;
  const FIRST_COUNTS = 1, BEST_COUNTS = 2, LATEST_COUNTS = 3;
  // By scoring codes 1-3, 4-6, 7-9: the status at the pass mark, and below it once every question was tried.
  const STATUSES = [["passed", "failed"], ["completed", "incomplete"], ["passed", "incomplete"]];
  const isRead = section => section.reached >= section.pages;

  window._section = class {
    reached = 0;  // the page up to which it was read
    constructor(title, text, pages, ...more) {
      Object.assign(this, { title, text, pages, bookmarks: !more[4] });
    }
  };

  window._manifest = class {
    results = [];  // by the number of the question in the whole course
    earlier = [];  // the results before the present page was opened
    page = 1;
    constructor(title, unused, text, openAtStart, questions, passMark, ...more) {
      const [, , , code, , releasesLocks, , movesOn] = more;
      const counts = code ? (code - 1) % 3 + 1 : window.iRecordScore ?? LATEST_COUNTS;  // 0: no score for the LMS
      Object.assign(this, { title, text, openAtStart, questions, passMark, code, counts, releasesLocks, movesOn });
    }

    get_score_raw() { return this.results.filter(result => result === RIGHT).length; }
    get_score_max() { return this.questions || Math.max(this.results.length - 1, 0); }
    tried() { return this.results.filter(Boolean).length; }
    pageToResume() { return course[1].bookmarks ? Math.min(this.page, course[1].pages) : 1; }

    // All tries of one visit to a page are one attempt.
    set_score_individual(question, result) {
      const earlier = this.earlier[question];
      const stands = this.counts === FIRST_COUNTS ? earlier : this.counts === BEST_COUNTS && earlier === RIGHT;
      if (!result || stands || result === this.results[question]) return;
      this.results[question] = result === RIGHT ? RIGHT : WRONG;
      save();
    }

    visit(section, page) {
      this.earlier = [...this.results];
      this.page = page;
      // Stepping back into the end of a section does not make it read.
      if (section && page === course[section].reached + 1) course[section].reached = page;
      this.openSections();
      save();
    }

    openSections() {
      const sections = course.slice(1), open = Math.max(this.openAtStart, sections.filter(isRead).length + 1);
      sections.forEach((section, i) => { section.open = i < open; });
    }

    status() {
      if (!this.code || !this.questions) return course.slice(1).every(isRead) ? "completed" : "incomplete";
      const [reached, missed] = STATUSES[Math.floor((this.code - 1) / 3)];
      if (this.tried() && this.get_score_raw() >= this.passMark) return reached;
      return this.tried() >= this.questions ? missed : "incomplete";
    }

    // SCORM takes no score above 100, so a longer quiz counts in per cent; rounding must not make a pass of a near miss.
    lmsScore() {
      const right = this.get_score_raw(), max = Math.min(this.get_score_max(), 100);
      const scaled = count => Math.floor(count * max / this.get_score_max()) || 0;
      return { max, raw: right < this.passMark ? Math.min(scaled(right), scaled(this.passMark) - 1) : scaled(right) };
    }

    // "3,0,5|4|201": the pages reached, the first question tried, and from there on one digit a question.
    toText() {
      const first = Math.max(this.results.findIndex(Boolean), 0);
      const digits = Array.from(this.results.slice(first), result => result ?? 0).join("");
      return [course.slice(1).map(section => section.reached), first, digits].join("|");
    }

    fromText(text) {
      const [, reached = "", first, digits = ""] = /^([\d,]+)\|(\d+)\|([012]*)$/.exec(text) ?? [];
      course.slice(1).forEach((section, i) => { section.reached = Math.min(reached.split(",")[i] ?? 0, section.pages); });
      [...digits].forEach((digit, i) => { this.results[Number(first) + i] = Number(digit); });
      this.openSections();
    }
  };

  let api = null, startedAt = 0;
  let achieved = {};  // status and score once the course is passed: neither may fall back

  function findApi(start) {
    for (let at = start; at; at = at.parent === at ? null : at.parent) {
      try { if (at.API) return at.API; } catch {}  // a window of another site
    }
    return null;
  }

  function complain(text) {
    if (bShowErrorMsg) alert(`The learning management system ${text}.`);
  }

  function sessionTime() {
    const seconds = Math.round((Date.now() - startedAt) / 1000);
    return [seconds / 3600, seconds / 60 % 60, seconds % 60]
      .map((part, i) => String(Math.floor(part)).padStart(i ? 2 : 4, "0")).join(":");
  }

  function keepIfAchieved(status, score) {
    if (status === "passed" || status === "completed") achieved = { status, score: course[0].code ? score : 0 };
  }

  // Everything is sent at every change: a window can vanish without a word.
  function save(keep = "LMSCommit") {
    if (!api) return;
    const state = course[0], { raw, max } = state.lmsScore();
    const score = Math.max(raw, achieved.score ?? 0), status = achieved.status ?? state.status();
    keepIfAchieved(status, score);
    const values = {
      suspend_data: state.toText(), "core.lesson_location": state.page, "core.lesson_status": status,
      "core.exit": "suspend", "core.session_time": sessionTime(),
      ...(state.counts && state.tried() && { "core.score.min": 0, "core.score.max": max, "core.score.raw": score }),
    };
    const answers = Object.entries(values).map(([name, value]) => api.LMSSetValue("cmi." + name, String(value)));
    if ([...answers, api[keep]("")].map(String).includes("false")) complain("did not keep all of your results");
  }

  window.SCOInit_Single = window.SCOInit_Multi = () => {
    if (startedAt) return;
    startedAt = Date.now();
    const found = findApi(window) ?? findApi(top.opener);
    if (String(found?.LMSInitialize("")) !== "true") return complain("cannot be reached: your results will not be kept");
    api = found;
    const read = name => String(api.LMSGetValue("cmi." + name));
    course[0].fromText(read("suspend_data"));
    course[0].page = Number(read("core.lesson_location")) || 1;
    keepIfAchieved(read("core.lesson_status"), Number(read("core.score.raw")) || 0);
  };

  window.SCOFinish_Single = window.SCOFinish_Multi = () => {
    save("LMSFinish");  // which commits too; a commit of its own fails in a window that is closing
    api = null;
  };
})(globalThis);
