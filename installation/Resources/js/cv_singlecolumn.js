// The script of a single column page knows the mouse only. Here fingers and keys become the mouse events that it
// knows, and what it shows is told to a screen reader.
addEventListener("load", () => {
  "use strict";
  const { find, all } = KQ_NS;
  const items = all(".dragger"), targets = all(".target"), button = find("#confirm a"), stage = find("#confirm").parentNode;
  const isOpen = () => Boolean(document.onmousedown);
  const placeOf = item => targets.findIndex(t => t.offsetTop === item.offsetTop && t.offsetLeft === item.offsetLeft);
  const send = (item, type, clientX, clientY) => item.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY }));

  function describe() {
    for (const item of items) {
      const place = placeOf(item), mark = /dd_(right|wrong)/.exec(item.style.backgroundImage)?.[1] ?? "";
      const where = place < 0 ? "not placed" : `place ${place + 1} of ${targets.length} ${targets[place].textContent}`;
      item.ariaLabel = `${item.textContent.trim()}, ${where} ${mark}`.trim();
    }
    // Its parts are all placed absolutely, so the page would not know its height.
    stage.style.height = Math.max(...[...stage.children].map(part => part.offsetTop + part.scrollHeight)) + 10 + "px";
  }

  function moveTo(item, target) {
    if (!target || !isOpen()) return;
    send(item, "mousedown", item.offsetLeft, item.offsetTop);
    send(item, "mousemove", target.offsetLeft, target.offsetTop);
    send(item, "mouseup");
    KQ_NS.say(item.ariaLabel);
  }

  function press(item) {
    if (!isOpen()) item.classList.toggle("lifted", item.onmouseover && !item.matches(".lifted"));  // shows the text below
    else if (placeOf(item) < 0) moveTo(item, targets.find((target, i) => items.every(other => placeOf(other) !== i)));
  }

  for (const item of items) {
    item.classList.add("movable");
    item.title = "Drag, or press Enter for the next free place and the arrow keys to move up and down";
    KQ_NS.makeButton(item, () => press(item));
    item.onblur = () => item.classList.remove("lifted");
    item.onkeydown = ({ key }) => {
      const step = { ArrowUp: -1, ArrowDown: 1 }[key];
      if (step) moveTo(item, targets[placeOf(item) + step]);
      return !step;
    };
    for (const phase of ["down", "move", "up"]) {
      item.addEventListener("pointer" + phase, event => {
        if (event.pointerType === "mouse" || !isOpen()) return;
        event.preventDefault();
        send(item, "mouse" + phase, event.clientX, event.clientY);
      });
    }
  }

  all(".feedbackDiv").forEach(box => { box.dataset.verdict = box.id === "correctFeedback" ? "right" : "wrong"; });
  addEventListener("mouseup", describe);
  KQ_NS.makeButton(button);
  button.addEventListener("click", event => {
    event.preventDefault();
    find("#confirmImg").alt = ["OK", "view model answer", "view my answer", "reset"][buttonState];
    find("#confirm").hidden = find("#confirmImg").style.visibility === "hidden";
    KQ_NS.say(all(".feedbackDiv").find(box => box.style.visibility === "visible")?.innerText ?? "");
    describe();
  });
  describe();
});
