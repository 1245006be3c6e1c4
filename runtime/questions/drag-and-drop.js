// Drag and drop: items go onto boards. The table of radio buttons, which other colour styles show, is the same
// exercise. An answer names, for each item, the number of its board.
(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const WRONG = 1;
  const RIGHT = 2;
  const home = find(".alist");
  const boards = all("#dd-buckets ul");
  const rows = all("[id^=dd_row]");
  const mover = new KQ_NS.Mover(home, boards, { onMove: () => tickTable(read()) });

  function read() {
    return mover.items.map(item => item.parentNode.id.replace("bucket", ""));
  }

  function tickTable(answer) {
    rows.forEach((row, i) => {
      for (const radio of all("input", row)) radio.checked = radio.value === answer[i];
    });
  }

  function write(answer) {
    mover.items.forEach((item, i) => {
      const place = boards[answer[i] - 1] ?? home;
      place.append(item);
    });
    tickTable(answer);
  }

  function lock() {
    mover.locked = true;
    KQ_NS.lockChoices(find(".dd-table"));
  }

  // The page lists the items of each board. One that it lists nowhere belongs on the first.
  function rightBoardOf(itemNumber) {
    const index = correct_answer.findIndex(items => items.includes(String(itemNumber)));
    return String(Math.max(index, 0) + 1);
  }

  // The page gives the button the picture of its second state.
  function buttonPictures() {
    const mine = find("#vmans").src;
    return { mine, model: mine.replace(/btn_vmya(?=[^/]*$)/, "btn_vma") };
  }

  // A board without a name reads like no other.
  const nameOf = number => KQ_NS.lookOf(find(`#board${number} h2`)) || number;

  const checker = new KQ_NS.Checker({
    read,
    write,
    lock,
    model: rows.map((row, i) => rightBoardOf(i + 1)),
    looks: mover.items.map(KQ_NS.lookOf),
    isAlike: (board, other) => nameOf(board) === nameOf(other),
    parts: i => [mover.items[i], rows[i].cells[0]],
    pictures: buttonPictures(),
  });

  function feedbackFor(hasErrors) {
    if (!hasErrors) return feedback.correct;
    return checker.tries > 1 ? feedback.finalincorrect : feedback.incorrect1;
  }

  function judge(hasErrors) {
    iQuiz = hasErrors ? WRONG : RIGHT;
    // The page names no number of attempts: there is a second one where it has a feedback.
    const mayTryAgain = hasErrors && checker.tries === 1 && KQ_NS.textOf(feedback.finalincorrect);
    if (mayTryAgain) {
      checker.offer("#btn_reset", true);
    } else {
      checker.finish();
      if (bHide_Forward) parent.cnav.butts_display_finish();
    }
    checker.tell(feedbackFor(hasErrors));
  }

  window.submit_answer = () => checker.press(judge);
  window.reset_dd = () => checker.reset();

  home.ariaLabel = "Items to place";
  boards.forEach((board, i) => {
    board.ariaLabel = find(`#board${i + 1} h2`).textContent;
  });
  rows.forEach((row, i) => {
    row.onchange = ({ target: radio }) => boards[radio.value - 1].append(mover.items[i]);
  });
  // After Back, the browser ticks the table as it was left, but the items lie at their start.
  addEventListener("pageshow", () => tickTable(read()));
  find(".dd-altcontainer").after(find("#dd-form"));  // out of the part that other colour styles hide
})();
