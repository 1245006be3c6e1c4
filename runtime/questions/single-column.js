// The script of a single column page knows the mouse only. Here fingers and keys become the mouse events that it
// knows, and what it shows is told to a screen reader.
(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const BUTTON_TEXTS = ["OK", "view model answer", "view my answer", "reset"];  // by the page's buttonState
  const STEPS = { ArrowUp: -1, ArrowDown: 1 };
  // In pixels; the first three as the page's own script has them.
  const ITEMS_LEFT = 445;
  const FIRST_TOP = 10;
  const BUTTON_GAP = 15;
  const LABEL_OVERLAP = 6;  // the clear borders of label and item
  const items = all(".dragger");
  const targets = all(".target");
  const feedbackBoxes = all(".feedbackDiv");
  const button = find("#confirm a");
  const stage = find("#confirm").parentNode;

  // The page listens to the mouse only while its items may move.
  const isOpen = () => Boolean(document.onmousedown);

  // The index of the target on which the item lies, or -1.
  function placeOf(item) {
    return targets.findIndex(target => target.offsetTop === item.offsetTop && target.offsetLeft === item.offsetLeft);
  }

  function sendMouse(item, type, clientX, clientY) {
    item.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY }));
  }

  // The height of a target's text, for the target and the item that lies below it
  const labelOf = card => parseFloat(card.style.getPropertyValue("--label")) || 0;
  const setLabel = (card, height) => card.style.setProperty("--label", height + "px");

  function describe(item) {
    const place = placeOf(item);
    setLabel(item, place < 0 ? 0 : labelOf(targets[place]));
    const where = place < 0 ? "not placed" : `place ${place + 1} of ${targets.length} ${targets[place].textContent}`;
    const verdict = /dd_(right|wrong)/.exec(item.style.backgroundImage)?.[1] ?? "";
    item.ariaLabel = `${item.textContent.trim()}, ${where} ${verdict}`.trim();
    item.classList.toggle("right-answer", verdict === "right");
    item.classList.toggle("wrong-answer", verdict === "wrong");
  }

  const bottomOf = part => part.offsetTop + part.scrollHeight;
  const shownFeedback = () => feedbackBoxes.find(box => box.style.visibility === "visible");

  // Its parts are all placed absolutely, so the page would not know its height.
  function fitStage() {
    const holder = find("#confirm");
    const end = Math.max(bottomOf(targets[targets.length - 1]), bottomOf(holder));
    stage.style.setProperty("--below-button", end + 8 + "px");
    const feedback = shownFeedback();
    stage.style.height = Math.max(end, feedback ? bottomOf(feedback) : 0) + "px";
  }

  function followPage() {
    items.forEach(describe);
    fitStage();
  }

  // The page measures its cards once; here they follow the width of the screen and the size of the text. A target has
  // room for its own text and, below that, for an item.
  function fitCards() {
    const places = items.map(placeOf);
    stage.style.setProperty("--item", "0px");
    for (const card of [...items, ...targets]) {
      card.style.height = "";
      setLabel(card, 0);
    }
    const labels = targets.map(target => target.textContent.trim() ? target.offsetHeight - LABEL_OVERLAP : 0);
    targets.forEach((target, i) => setLabel(target, labels[i]));
    stage.style.setProperty("--item", Math.max(...items.map(item => item.offsetHeight)) + "px");

    stack(items, FIRST_TOP);
    find("#confirm").style.top = stack(targets, FIRST_TOP) + BUTTON_GAP + "px";
    items.forEach((item, i) => {
      if (places[i] < 0) item.style.left = ITEMS_LEFT + "px";
      else item.style.top = targets[places[i]].style.top;
    });
    followPage();
  }

  function moveTo(item, target) {
    if (!target || !isOpen()) return;
    const before = items.map(placeOf);
    sendMouse(item, "mousedown", item.offsetLeft, item.offsetTop);
    sendMouse(item, "mousemove", target.offsetLeft, target.offsetTop);
    sendMouse(item, "mouseup");
    item.scrollIntoView({ block: "nearest" });
    const pushed = items.filter((other, i) => other !== item && placeOf(other) !== before[i]);
    KQ_NS.say([item, ...pushed].map(moved => moved.ariaLabel).join(". "));
  }

  // A placed item goes on to the next target, and after the last to the first.
  function sendOn(item) {
    const isFree = (_, place) => items.every(other => placeOf(other) !== place);
    const place = placeOf(item);
    moveTo(item, place < 0 ? targets.find(isFree) : targets[(place + 1) % targets.length]);
  }

  function wireKeys(item) {
    KQ_NS.makeButton(item, () => sendOn(item));
    item.onkeydown = event => {
      const step = STEPS[event.key];
      if (!step) return;
      event.preventDefault();
      moveTo(item, targets[placeOf(item) + step]);
    };
  }

  // A held item is where the page takes it to be. So one that lay below a text starts lower for the page.
  function wirePointer(item) {
    const send = (type, { x, y }, drop = 0) => sendMouse(item, type, x, y + drop);
    new KQ_NS.Drag(item, {
      mayStart: isOpen,
      take(start) {
        send("mousedown", start);
        send("mousemove", start, labelOf(item));
      },
      move: point => send("mousemove", point, labelOf(item)),
      drop(point) {
        send("mouseup", point);
        fitCards();
      },
    });
  }

  // Runs after the page's own handler of the button.
  function followButton(event) {
    event.preventDefault();
    const picture = find("#confirmImg");
    picture.alt = BUTTON_TEXTS[buttonState];
    find("#confirm").hidden = picture.style.visibility === "hidden";
    if (!isOpen() && BUTTON_TEXTS[buttonState] !== "reset") find(".touch-hint")?.remove();
    followPage();
    if (shownFeedback()) KQ_NS.pointOut(shownFeedback());
    else KQ_NS.say("");
  }

  for (const item of items) {
    item.classList.add("movable");
    item.title = "Drag, or press Enter for the next place and the arrow keys to move up and down";
    wirePointer(item);  // first, or an older browser takes the end of a drag for a click
    wireKeys(item);
  }
  for (const box of feedbackBoxes) {
    const verdict = box.id === "correctFeedback" ? "right" : "wrong";
    box.dataset.verdict = verdict;
    if (!box.textContent.trim()) box.textContent = KQ_NS.VERDICTS[verdict];
  }
  addEventListener("mouseup", followPage);
  items.forEach(KQ_NS.wrapText);
  KQ_NS.explainTouch(stage);
  KQ_NS.makeButton(button);
  button.addEventListener("click", followButton);
  button.addEventListener("load", fitStage, true);  // of its picture
  stage.append(...feedbackBoxes);  // Tab comes to them after the button, not before the items
  fitCards();
  // The page remembers where a held item came from. So the cards stay there until it is dropped.
  new ResizeObserver(() => requestAnimationFrame(() => find(".held") || fitCards())).observe(find(".titleWrapper"));
})();
