// Missing words: words are dragged into the gaps of a text, or chosen from a list in each gap.
(function () {
  "use strict";
  const { find, all, make } = KQ_NS;

  // Both kinds of answering give the word in each gap. Words are compared, not places: two gaps may want the same one.
  function byDragging(text, gaps, words) {
    const items = words.map(word => make("div", { className: "dragger" }, word));
    const list = make("div", { className: "wordlist", ariaLabel: "Words" }, ...items);
    text.after(list);
    gaps.forEach((gap, i) => { gap.ariaLabel = `Gap ${i + 1}`; });
    const mover = new KQ_NS.Mover(list, gaps, { onePerPlace: true });
    return {
      read: () => gaps.map(gap => gap.textContent),
      write(answer) {
        list.append(...items);
        gaps.forEach((gap, i) => gap.append(...[...list.children].filter(item => item.textContent === answer[i]).slice(0, 1)));
      },
      lock() { mover.locked = true; },
    };
  }

  function byChoosing(text, gaps, words) {
    const choices = ["", ...new Set(words)];
    const boxes = gaps.map((gap, i) =>
      gap.appendChild(make("select", { ariaLabel: `Gap ${i + 1}` }, ...choices.map(word => new Option(word, word)))));
    return {
      read: () => boxes.map(box => box.value),
      write: answer => boxes.forEach((box, i) => { box.value = answer[i]; }),
      lock: () => boxes.forEach(box => { box.disabled = true; }),
    };
  }

  YUI.plugins.Blankety = class Blankety {
    constructor(text, options) {
      // The words come as markup, in the order of their gaps; the alphabet gives nothing away.
      const words = options.wordList.map(word => KQ_NS.textOf(word) || "\u2013");
      const gaps = all(".fig", text), form = options.submit_form.element;
      form.className = "blankety_form";
      text.parentNode.after(form);
      const answering = options.inputType === "select" ? byChoosing : byDragging;
      this.attempts = options.attempts;
      this.checker = new KQ_NS.Checker({
        ...answering(text, gaps, [...words].sort((a, b) => a.localeCompare(b))),
        model: gaps.map((gap, i) => words[options.answerList[i]]),
        parts: i => [gaps[i]],
        pictures: { model: options.btn_src + options.btn_vma, mine: options.btn_src + options.btn_vmya },
      });
      KQ_NS.makeButton(find("#btn_submit"), () => this.checker.press(options.fn_submit));
      KQ_NS.makeButton(find("#btn_reset"), () => this.checker.reset());
    }

    has_attempts() { return this.checker.tries < this.attempts; }
    get_tries() { return this.checker.tries; }
    show_feedback(html) { this.checker.tell(html); }
    show_reset() { this.checker.offer("#btn_reset", true); }
    show_model() { this.checker.finish(); }
    hide_buttons() { this.checker.finish(); }
    show_errors() { this.checker.showView(false); }
  };
})();
