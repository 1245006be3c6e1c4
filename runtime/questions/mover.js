// Moves items between places by mouse, finger or pen; a click or Enter sends one on to the next place that has room.
KQ_NS.Mover = class {
  locked = false;

  // `home` holds the items at the start. Every place has its name as its aria-label.
  constructor(home, places, { onePerPlace, onMove }) {
    this.home = home;
    this.places = places;
    this.onePerPlace = onePerPlace;
    this.onMove = onMove;
    this.items = [...home.children];
    for (const place of [home, ...places]) place.setAttribute("role", "group");
    for (const item of this.items) this.makeMovable(item);
    KQ_NS.explainTouch(home.closest("#dd-container, .dd-wrapper"));
  }

  makeMovable(item) {
    item.classList.add("movable");
    item.title = "Drag, or press Enter to move to the next place";
    new KQ_NS.Drag(item, {
      mayStart: () => !this.locked,
      move: (point, start) => this.drag(item, point, start),
      drop: point => this.drop(item, point),
    });
    KQ_NS.makeButton(item, () => {
      if (!this.locked) this.sendOn(item);
    });
  }

  sendOn(item) {
    const ahead = this.places.slice(this.places.indexOf(item.parentNode) + 1);
    const hasRoom = place => !this.onePerPlace || !place.firstChild;
    this.move(item, ahead.find(hasRoom) ?? this.home);
    item.scrollIntoView({ block: "nearest" });
  }

  move(item, place) {
    const swaps = this.onePerPlace && place !== this.home;
    if (swaps) item.parentNode.append(...place.children);
    place.append(item);
    item.focus({ preventScroll: true });
    KQ_NS.say(`${item.innerText || item.firstChild.alt}: ${place.ariaLabel}`);
    this.onMove?.();
  }

  // A whole board takes an item, and not only the list on it.
  placeAt({ x, y }) {
    const underPointer = document.elementsFromPoint(x, y);
    const areaOf = place => place.closest("[id^=board], #dd-answers") ?? place;
    return [...this.places, this.home].find(place => underPointer.includes(areaOf(place)));
  }

  lightUp(litPlace) {
    for (const place of this.places) place.classList.toggle("dropHere", place === litPlace);
  }

  drag(item, point, start) {
    item.style.transform = `translate(${point.x - start.x}px, ${point.y - start.y}px)`;
    this.lightUp(this.placeAt(point));
  }

  drop(item, point) {
    item.style.transform = "";
    this.lightUp(null);
    const place = this.placeAt(point);
    if (place && place !== item.parentNode) this.move(item, place);
  }
};
