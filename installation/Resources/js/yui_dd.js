// Drag and drop: items go onto boards. The table of radio buttons, which other colour styles show, is the same exercise.
(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const home = find(".alist"), boards = all("#dd-buckets ul"), rows = all("[id^=dd_row]");
  const mover = new KQ_NS.Mover(home, boards, { onMove: () => tickTable(read()) });
  // The answer names, for each item, the number of its board.
  const read = () => mover.items.map(item => item.parentNode.id.replace("bucket", ""));

  function tickTable(answer) {
    rows.forEach((row, i) => all("input", row).forEach(radio => { radio.checked = radio.value === answer[i]; }));
  }

  const mine = find("#vmans").src;  // the page gives the button the picture of its second state
  const checker = new KQ_NS.Checker({
    model: rows.map((row, i) => String(correct_answer.findIndex(items => items.includes(String(i + 1))) + 1 || 1)),
    pictures: { mine, model: mine.replace(/btn_vmya(?=[^/]*$)/, "btn_vma") },
    parts: i => [mover.items[i], rows[i].cells[0]],
    read,
    write(answer) {
      mover.items.forEach((item, i) => (boards[answer[i] - 1] ?? home).append(item));
      tickTable(answer);
    },
    lock() {
      mover.locked = true;
      KQ_NS.lockChoices(find(".dd-table"));
    },
  });

  function judge(hasErrors) {
    iQuiz = hasErrors ? 1 : 2;
    // The page names no number of attempts: there is a second one where it has a feedback.
    if (hasErrors && checker.tries === 1 && KQ_NS.textOf(feedback.finalincorrect)) {
      checker.offer("#btn_reset", true);
    } else {
      checker.finish();
      if (bHide_Forward) parent.cnav.butts_display_finish();
    }
    checker.tell(!hasErrors ? feedback.correct : checker.tries > 1 ? feedback.finalincorrect : feedback.incorrect1);
  }

  window.submit_answer = () => checker.press(judge);
  window.reset_dd = () => checker.reset();

  home.ariaLabel = "Items to place";
  boards.forEach((board, i) => { board.ariaLabel = find(`#board${i + 1} h2`).textContent; });
  rows.forEach((row, i) => { row.onchange = ({ target }) => boards[target.value - 1].append(mover.items[i]); });
  find(".dd-altcontainer").after(find("#dd-form"));  // out of the part that other colour styles hide
})();
