// Moves items between places by mouse, finger or pen; a click or Enter sends one on to the next place that has room.
KQ_NS.Mover = class {
  locked = false;
  dragged = false;

  // `home` holds the items at the start. Every place has its name as its aria-label.
  constructor(home, places, { onePerPlace, onMove }) {
    this.home = home;
    this.places = places;
    this.onePerPlace = onePerPlace;
    this.onMove = onMove;
    this.items = [...home.children];
    for (const place of [home, ...places]) place.setAttribute("role", "group");
    for (const item of this.items) this.makeMovable(item);
  }

  makeMovable(item) {
    item.classList.add("movable");
    item.title = "Drag, or press Enter to move to the next place";
    item.ondragstart = () => false;  // the browser would drag the item's picture away
    item.onpointerdown = event => {
      const isMainButton = event.button === 0;
      if (isMainButton && !this.locked) this.startDrag(item, event);
    };
    KQ_NS.makeButton(item, () => {
      if (!this.locked && !this.dragged) this.sendOn(item);
    });
  }

  sendOn(item) {
    const ahead = this.places.slice(this.places.indexOf(item.parentNode) + 1);
    const hasRoom = place => !this.onePerPlace || !place.firstChild;
    this.move(item, ahead.find(hasRoom) ?? this.home);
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
  placeAt({ clientX, clientY }) {
    const underPointer = document.elementsFromPoint(clientX, clientY);
    const areaOf = place => place.closest("[id^=board], #dd-answers") ?? place;
    return [...this.places, this.home].find(place => underPointer.includes(areaOf(place)));
  }

  lightUp(litPlace) {
    for (const place of this.places) place.classList.toggle("dropHere", place === litPlace);
  }

  startDrag(item, start) {
    item.setPointerCapture(start.pointerId);
    item.onpointermove = event => this.drag(item, start, event);
    item.onpointerup = event => this.endDrag(item, event);
    item.onpointercancel = item.onpointerup;
  }

  drag(item, start, event) {
    const SHAKY_CLICK = 5;  // pixels
    const x = event.pageX - start.pageX;
    const y = event.pageY - start.pageY;
    if (Math.hypot(x, y) > SHAKY_CLICK) this.dragged = true;
    if (!this.dragged) return;
    item.style.cssText = `transform: translate(${x}px, ${y}px); z-index: 9`;
    this.lightUp(this.placeAt(event));
  }

  endDrag(item, event) {
    item.onpointermove = null;
    item.onpointerup = null;
    item.onpointercancel = null;
    item.style.cssText = "";
    this.lightUp(null);
    const place = this.dragged && event.type === "pointerup" && this.placeAt(event);
    if (place) this.move(item, place);
    // Only after the click that ends a drag, which must not send the item on.
    setTimeout(() => {
      this.dragged = false;
    });
  }
};
