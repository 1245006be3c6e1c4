// Which presses count: of OK and the buttons beside it, and of the ways to other pages. One that was made before the
// last was answered does not, nor the second half of a double click; they would take an attempt, or skip a page. While
// an LMS holds the window, presses wait in a queue, and only their age tells what the learner had seen.
(function () {
  "use strict";
  const WAYS = "[href*='cnav.']";
  const BUTTONS = `#confirm, .button, ${WAYS}`;
  const QUICK = 300;  // milliseconds
  let answeredAt = 0;  // when the last press was answered, or will be at the latest
  let last = { isButton: false, time: 0 };  // of the clicks

  KQ_NS.presses = {
    // The last press is answered now, or when what it brings has come, but within so many milliseconds.
    answer(wait = 0) {
      answeredAt = performance.now() + wait;
    },
    isAwaitingAnswer: () => performance.now() < answeredAt,
    // An age and not a time, since the course window and its page have clocks of their own.
    isTooEarly: age => performance.now() - age < answeredAt,
  };

  // A page shares them with its course window, but from disk.
  function shared() {
    const courseWindow = "_indxORsco" in window ? window : parent;
    return courseWindow.KQ_NS?.presses ?? KQ_NS.presses;
  }

  const buttonOf = event => event.target.closest?.(BUTTONS);
  const isTooEarly = event => shared().isTooEarly(performance.now() - event.timeStamp);

  function drop(event) {
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  // Browsers count the taps of a finger each in its way: some not at all, one also those that are seconds apart. A key or
  // a script gives a click without a detail. Whoever leafs through pages at a steady pace is to get on: there the third
  // click of a series is a new press, unless it is as quick as those of somebody who hammers.
  function isSecondHalf({ target, detail, pointerType, timeStamp }) {
    const isQuick = timeStamp - last.time < QUICK;
    const leafsOn = detail > 2 && !isQuick && target.closest?.(WAYS);
    const isDoubleClick = detail > 1 && pointerType !== "touch" && !leafsOn;
    const isDoubleTap = pointerType !== "mouse" && detail && isQuick;
    return last.isButton && (isDoubleClick || isDoubleTap);
  }

  function admitClick(event) {
    const isButton = Boolean(buttonOf(event));
    const isRepeated = isSecondHalf(event);
    last = { isButton, time: event.timeStamp };
    if (!isButton) return;
    if (isRepeated || isTooEarly(event)) drop(event);
    else shared().answer();
  }

  function admitKey(event) {
    const presses = event.key === "Enter" || event.key === " ";
    if (presses && buttonOf(event) && (event.repeat || isTooEarly(event))) drop(event);
  }

  addEventListener("click", admitClick, true);
  addEventListener("keydown", admitKey, true);
})();
