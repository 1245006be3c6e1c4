// What drag and drop and missing words share: moving items between places, and the buttons that check the answer.

// Items move by mouse, finger or pen; a click or Enter sends one on to the next place that has room.
KQ_NS.Mover = class {
  locked = false;

  // `home` holds the items at the start. Every place has its name as its aria-label.
  constructor(home, places, { onePerPlace, onMove }) {
    Object.assign(this, { home, places, onePerPlace, onMove, items: [...home.children] });
    for (const place of [home, ...places]) place.setAttribute("role", "group");
    for (const item of this.items) {
      item.classList.add("movable");
      item.title = "Drag, or press Enter to move to the next place";
      item.ondragstart = () => false;  // the browser would drag the item's picture away
      item.onpointerdown = event => this.locked || event.button || this.drag(item, event);
      KQ_NS.makeButton(item, () => { if (!this.locked && !this.dragged) this.step(item); });
    }
  }

  step(item) {
    const ahead = this.places.slice(this.places.indexOf(item.parentNode) + 1);
    this.move(item, ahead.find(place => !this.onePerPlace || !place.firstChild) ?? this.home);
  }

  move(item, place) {
    if (this.onePerPlace && place !== this.home) item.parentNode.append(...place.children);
    place.append(item);
    item.focus({ preventScroll: true });
    KQ_NS.say(`${item.innerText || item.firstChild.alt}: ${place.ariaLabel}`);
    this.onMove?.();
  }

  placeAt({ clientX, clientY }) {
    const below = document.elementsFromPoint(clientX, clientY);
    return [...this.places, this.home].find(place => below.includes(place.closest("[id^=board], #dd-answers") ?? place));
  }

  drag(item, start) {
    const light = lit => this.places.forEach(place => place.classList.toggle("dropHere", place === lit));
    item.setPointerCapture(start.pointerId);
    item.onpointermove = event => {
      const x = event.pageX - start.pageX, y = event.pageY - start.pageY;
      this.dragged ||= Math.hypot(x, y) > 5;
      if (!this.dragged) return;
      item.style.cssText = `transform: translate(${x}px, ${y}px); z-index: 9`;
      light(this.placeAt(event));
    };
    item.onpointerup = item.onpointercancel = event => {
      item.onpointermove = item.onpointerup = item.onpointercancel = null;
      item.style.cssText = "";
      light(null);
      const place = this.dragged && event.type === "pointerup" && this.placeAt(event);
      if (place) this.move(item, place);
      setTimeout(() => { this.dragged = false; });  // after the click that ends a drag
    };
  }
};

// An answer is a list with one value for each part of the exercise, "" where none is given. The exercise can read() and
// write() an answer and lock() itself; it names the `model` answer, the `parts()` to mark and the buttons' `pictures`.
KQ_NS.Checker = class {
  tries = 0;

  constructor(exercise) {
    this.exercise = exercise;
    this.panel = KQ_NS.find("#feedback");
    this.panel.classList.remove("hidden");
    this.offer("#btn_reset", false);
  }

  offer(button, isOffered) {
    KQ_NS.find(button).classList.toggle("hid_btn", !isOffered);
  }

  // A press of the main button. `judge` is told whether the answer has errors.
  press(judge) {
    if (this.mine) return this.showView(!this.showsModel);
    if (window.event?.detail > 1) return;  // a double click is one attempt
    const answer = this.exercise.read();
    if (answer.includes("")) return KQ_NS.giveFeedback(this.panel, "hint", "Please complete the exercise first.");
    this.tries++;
    this.hasErrors = answer.some((value, i) => value !== this.exercise.model[i]);
    judge(this.hasErrors);
  }

  tell(html) {
    KQ_NS.giveFeedback(this.panel, this.hasErrors ? "wrong" : "right", html);
  }

  reset() {
    this.exercise.write(this.exercise.model.map(() => ""));
    this.panel.replaceChildren();
    this.offer("#btn_reset", false);
  }

  finish() {
    this.mine = this.exercise.read();
    this.exercise.lock();
    this.offer("#btn_reset", false);
    this.offer("#btn_submit", this.hasErrors);
    KQ_NS.find("#confirmImg").classList.add("hidden");
    KQ_NS.find("#vmans").classList.remove("hidden");
    this.showView(false);
  }

  showView(showsModel) {
    const { model, pictures } = this.exercise, answer = showsModel ? model : this.mine;
    if (showsModel || this.showsModel) KQ_NS.say(showsModel ? "The model answer is shown." : "Your answer is shown.");
    this.showsModel = showsModel;
    this.exercise.write(answer);
    answer.forEach((value, i) => this.exercise.parts(i).forEach(part => {
      part.classList.toggle("dd_cans", value === model[i]);
      part.classList.toggle("dd_wans", value !== model[i]);
    }));
    const [src, alt] = showsModel ? [pictures.mine, "view my answer"] : [pictures.model, "view model answer"];
    Object.assign(KQ_NS.find("#vmans"), { src, alt, srcset: "" });
  }
};
