// Missing words: words are dragged into the gaps of a text, or chosen from a list in each gap. An answer is the word in
// each gap. Words are compared, not places: two gaps may want the same one.
(function () {
  "use strict";
  const { find, all, make } = KQ_NS;
  const DASH = "\u2013";  // stands for an empty word

  const nameOfGap = i => `Gap ${i + 1}`;

  // Emptied, the list of words keeps its room, or all below would jump. On a turned screen it needs another.
  function keepRoom(list) {
    let width = 0;

    function measure() {
      if (list.offsetWidth === width) return;
      width = list.offsetWidth;
      list.style.minHeight = "";
      list.style.minHeight = list.offsetHeight + "px";
    }

    addEventListener("resize", measure);
    measure();
  }

  // Each item keeps its word, since a browser that translates the page changes what stands there.
  function byDragging(text, gaps, words) {
    const items = words.map(word => make("div", { className: "dragger", word }, word));
    const list = make("div", { className: "wordlist", ariaLabel: "Words" }, ...items);
    text.after(list);
    gaps.forEach((gap, i) => {
      gap.ariaLabel = nameOfGap(i);
    });
    const mover = new KQ_NS.Mover(list, gaps, { onePerPlace: true });
    keepRoom(list);
    return {
      read: () => gaps.map(gap => gap.firstChild?.word ?? ""),
      write(answer) {
        list.append(...items);
        gaps.forEach((gap, i) => {
          const item = [...list.children].find(each => each.word === answer[i]);
          if (item) gap.append(item);
        });
      },
      lock() {
        mover.locked = true;
      },
    };
  }

  function byChoosing(text, gaps, words) {
    const choices = ["", ...new Set(words)];
    const boxes = gaps.map((gap, i) => {
      const box = make("select", { ariaLabel: nameOfGap(i) }, ...choices.map(word => new Option(word, word)));
      gap.append(box);
      return box;
    });
    return {
      read: () => boxes.map(box => box.value),
      write(answer) {
        boxes.forEach((box, i) => {
          box.value = answer[i];
        });
      },
      lock() {
        for (const box of boxes) box.disabled = true;
      },
    };
  }

  // The words come as markup, in the order of their gaps; the alphabet gives nothing away.
  function exerciseOf(text, options) {
    const gaps = all(".fig", text);
    const words = options.wordList.map(word => KQ_NS.textOf(word) || DASH);
    const sortedWords = [...words].sort((a, b) => a.localeCompare(b));
    const answering = options.inputType === "select" ? byChoosing : byDragging;
    return {
      ...answering(text, gaps, sortedWords),
      model: gaps.map((gap, i) => words[options.answerList[i]]),
      parts: i => [gaps[i]],
      pictures: { model: options.btn_src + options.btn_vma, mine: options.btn_src + options.btn_vmya },
    };
  }

  // The page's own script judges, through these methods.
  YUI.plugins.Blankety = class {
    constructor(text, options) {
      const form = options.submit_form.element;
      form.className = "blankety_form";
      text.parentNode.after(form);
      this.attempts = options.attempts;
      this.checker = new KQ_NS.Checker(exerciseOf(text, options));
      KQ_NS.makeButton(find("#btn_submit"), () => this.checker.press(options.fn_submit));
      KQ_NS.makeButton(find("#btn_reset"), () => this.checker.reset());
    }

    has_attempts() {
      return this.checker.tries < this.attempts;
    }

    get_tries() {
      return this.checker.tries;
    }

    show_feedback(html) {
      this.checker.tell(html);
    }

    show_reset() {
      this.checker.offer("#btn_reset", true);
    }

    show_model() {
      this.checker.finish();
    }

    hide_buttons() {
      this.checker.finish();
    }

    show_errors() {
      this.checker.showView(false);
    }
  };
})();
