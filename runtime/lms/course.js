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
    firstQuestion = globalThis.iFirstQuestion ?? 1;  // a SCO of one section asks only some of the course's questions
    highest = 0;  // the most right answers that the learner has held at one time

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
      const isOurs = question >= this.firstQuestion && question < this.firstQuestion + this.questions;
      if (!isOurs || !this.record(question, result)) return;
      this.highest = Math.max(this.highest, this.get_score_raw());
      KQ_NS.saveToLms();
    }

    // An increasing score is the highest one, and not the best of each question: nobody may ever have made that.
    isSettled(question) {
      return !this.isIncreasing() && super.isSettled(question);
    }

    rightForLms() {
      return this.isIncreasing() ? this.highest : super.rightForLms();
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

    // Where a SCO of one section opens. One that was left at its end starts anew.
    pageToResume() {
      const { bookmarks, pages } = course[1];
      return bookmarks && this.page < pages ? this.page : 1;
    }

    // A pass mark of 0 asks for no right answer: whoever has read everything has reached it, too.
    isAtPassMark() {
      return super.isAtPassMark() || (this.passMark === 0 && sections().every(isRead));
    }

    status() {
      if (this.isScored()) return this.statusByScore();
      return sections().every(isRead) ? "completed" : "incomplete";
    }

    // "3,0,5|4|201|2": the pages reached, the number of the first question, one digit a question, the highest score.
    toText() {
      const reached = sections().map(section => section.reached).join(",");
      const digits = Array.from({ length: this.questions }, (unused, i) => this.results[this.firstQuestion + i] ?? 0);
      return [reached, this.firstQuestion, digits.join(""), this.highest].join("|");
    }

    // A text of any other form is a course that was not begun.
    fromText(text) {
      const form = /^(?<reached>[\d,]+)\|(?<first>\d+)\|(?<digits>[012]*)(\|(?<highest>\d+))?$/;
      const { reached = "", first, digits = "", highest = 0 } = form.exec(text)?.groups ?? {};
      const pagesReached = reached.split(",");
      sections().forEach((section, i) => {
        section.reached = Math.min(pagesReached[i] ?? 0, section.pages);
      });
      this.openSections();
      // Since then the package may have been updated, and the numbers be those of other questions.
      if (Number(first) !== this.firstQuestion || digits.length !== this.questions) return;
      [...digits].forEach((digit, i) => {
        this.results[this.firstQuestion + i] = Number(digit);
      });
      this.highest = Math.max(Math.min(highest, this.questions), this.get_score_raw());
    }
  };
})();
