// The course without its window. The course window lists it as `course`: a _manifest, then a _section for each section.
// Arguments called "unused" are the same in every course; the number is their place in the list.
(function () {
  "use strict";
  const sections = () => course.slice(1);
  const isRead = section => section.reached >= section.pages;

  globalThis._section = class {
    reached = 0;  // the page up to which it was read

    constructor(title, text, pages, unused4, unused5, unused6, unused7, bookmarkingOff) {
      this.title = title;
      this.text = text;
      this.pages = pages;
      this.bookmarks = !bookmarkingOff;
    }
  };

  globalThis._manifest = class extends KQ_NS.Scores {
    page = 1;  // the one that is shown, or was when the learner left

    constructor(title, unused2, text, openAtStart, questions, passMark, unused7, unused8, unused9, scoringCode,
                unused11, releasesLocks, unused13, movesOn) {
      super(questions, passMark, scoringCode);
      this.title = title;
      this.text = text;
      this.openAtStart = openAtStart;  // so many sections
      this.releasesLocks = releasesLocks;  // a question that was tried locks no button again
      this.movesOn = movesOn;  // Next and Back lead from section to section
    }

    set_score_individual(question, result) {
      if (this.record(question, result)) KQ_NS.saveToLms();
    }

    // Section 0 is the menu.
    visit(section, page) {
      this.beginVisit();
      this.page = page;
      // Stepping back into the end of a section does not make it read.
      if (section && page === course[section].reached + 1) course[section].reached = page;
      this.openSections();
      KQ_NS.saveToLms();
    }

    // Each section that is read opens a further one.
    openSections() {
      const open = Math.max(this.openAtStart, sections().filter(isRead).length + 1);
      sections().forEach((section, i) => {
        section.open = i < open;
      });
    }

    // Where a SCO of one section opens.
    pageToResume() {
      const { bookmarks, pages } = course[1];
      return bookmarks ? Math.min(this.page, pages) : 1;
    }

    status() {
      if (this.isScored()) return this.statusByScore();
      return sections().every(isRead) ? "completed" : "incomplete";
    }

    // "3,0,5|4|201": the pages reached, the first question tried, and from there on one digit a question.
    toText() {
      const reached = sections().map(section => section.reached).join(",");
      const first = Math.max(this.results.findIndex(Boolean), 0);
      const digits = Array.from(this.results.slice(first), result => result ?? 0).join("");
      return [reached, first, digits].join("|");
    }

    // A text of any other form is a course that was not begun.
    fromText(text) {
      const form = /^(?<reached>[\d,]+)\|(?<first>\d+)\|(?<digits>[012]*)$/;
      const { reached = "", first, digits = "" } = form.exec(text)?.groups ?? {};
      const pagesReached = reached.split(",");
      sections().forEach((section, i) => {
        section.reached = Math.min(pagesReached[i] ?? 0, section.pages);
      });
      [...digits].forEach((digit, i) => {
        this.results[Number(first) + i] = Number(digit);
      });
      this.openSections();
    }
  };
})();
