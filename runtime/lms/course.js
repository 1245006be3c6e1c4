// The course without its window. The course window lists it as `course`: a _manifest, then a _section for each section.
// Arguments called "unused" are the same in every course; the number is their place in the list.
(function () {
  "use strict";
  const sections = () => course.slice(1);
  const isRead = section => section.reached >= section.pages;

  // Three letters each, by which a section and a question are known after an update.
  const marksIn = (text = "") => text.match(/.../g) ?? [];

  // The numbers in "xQa7Lmk0" for these marks: what keeps its mark keeps its number, wherever it stands now. New marks
  // get 0. So do copies of one that went, unless all had the same number: nobody knows which are left. `gone` holds the
  // numbers that are kept no more.
  function numbersFor(marks, text = "") {
    const saved = text.match(/\D+\d+/g) ?? [];
    const gone = [...saved];
    const numberOf = item => Number(item.slice(3));
    const found = marks.map(mark => {
      const place = gone.findIndex(item => item.startsWith(mark));
      return place < 0 ? 0 : numberOf(...gone.splice(place, 1));
    });
    const isUnsure = (number, i) => {
      const isCopy = item => item.startsWith(marks[i]);
      return gone.some(isCopy) && saved.some(item => isCopy(item) && numberOf(item) !== number);
    };
    const numbers = found.map((number, i) => isUnsure(number, i) ? 0 : number);
    return { numbers, gone: [...gone.map(numberOf), ...found.filter(isUnsure)] };
  }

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
    sectionMarks = marksIn(globalThis.progressMarks?.[0]);
    questionMarks = marksIn(globalThis.progressMarks?.[1]);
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

    // The number of the question that a page asks; 0 for one that is not in the course. Beside a page that `isFresh`, the
    // window is from before an update: a new question takes the expected place, unless the old one there has a result.
    numberOf(mark, expected, isFresh) {
      const marks = this.questionMarks;
      const place = expected - this.firstQuestion;
      if (!marks.length || marks[place] === mark) return expected;
      if (marks.includes(mark)) return this.firstQuestion + marks.indexOf(mark);
      if (!isFresh || !marks[place] || this.results[expected]) return 0;
      marks[place] = mark;
      return expected;
    }

    // Where a SCO of one section opens. One that was left at its end starts anew.
    pageToResume() {
      const { bookmarks, pages, reached } = course[1];
      return bookmarks && this.page < pages && this.page <= reached ? this.page : 1;
    }

    // A pass mark of 0 asks for no right answer: whoever has read everything has reached it, too.
    isAtPassMark() {
      return super.isAtPassMark() || (this.passMark === 0 && sections().every(isRead));
    }

    status() {
      if (this.isScored()) return this.statusByScore();
      return sections().every(isRead) ? "completed" : "incomplete";
    }

    // "xQa7Lmk0|rPd2sTe1|1": the page reached in each section, the result of each question, and the highest score.
    toText() {
      const reached = sections().map((section, i) => this.sectionMarks[i] + section.reached);
      const results = this.questionMarks.map((mark, i) => mark + (this.results[this.firstQuestion + i] ?? 0));
      return [reached.join(""), results.join(""), this.highest].join("|");
    }

    // Since then the package may have been updated. A text of any other form is a course that was not begun.
    fromText(text) {
      const form = /^((?:[a-z]{3}\d+)*)\|((?:[a-z]{3}[012])*)\|(\d+)$/i;
      const [, reached, results, highest = 0] = form.exec(text) ?? [];
      const pagesReached = numbersFor(this.sectionMarks, reached).numbers;
      sections().forEach((section, i) => {
        section.reached = Math.min(pagesReached[i], section.pages);
      });
      this.openSections();
      const { numbers, gone } = numbersFor(this.questionMarks, results);
      this.results = [...Array(this.firstQuestion), ...numbers];
      // Each answer that is gone may have had its part in it.
      this.highest = Math.max(highest - gone.filter(Boolean).length, this.get_score_raw());
    }
  };
})();
