// Dragging by mouse, finger or pen. Mouse and pen take an item at once. A finger must rest on it for a moment, since a
// swipe scrolls. While an item is held near an edge of the screen, the page scrolls.
(function () {
  "use strict";
  const SHAKE = { mouse: 5, pen: 10, touch: 10 };  // pixels that are no move yet
  const REST = 250;  // milliseconds
  const TICK = 16;
  const EDGE = 60;  // pixels
  const TOWARDS = 24;  // an item moves so far up or down before the page follows
  const FASTEST = 12;  // in a tick
  let current = null;  // the drag whose item is held

  // Scrolls the box if `y` is near its edge in the given direction, and returns by how much.
  function scrollBox(box, y, direction) {
    const isWindow = box === box.ownerDocument.scrollingElement;
    const { overflowY, scrollPaddingBottom } = getComputedStyle(box);
    if (!isWindow && !/auto|scroll/.test(overflowY)) return 0;
    const top = isWindow ? 0 : box.getBoundingClientRect().top;
    const bottom = top + box.clientHeight - (parseFloat(scrollPaddingBottom) || 0);
    const depth = direction < 0 ? top + EDGE - y : y + EDGE - bottom;
    const before = box.scrollTop;
    if (depth > 0) box.scrollBy({ top: direction * Math.min(depth / 4, FASTEST), behavior: "instant" });
    return box.scrollTop - before;
  }

  // A page is as high as its frame. What scrolls is the course window, or what an LMS has around that.
  function scrollAround(y, direction) {
    for (let frame = window.frameElement; frame; frame = frame.ownerDocument.defaultView.frameElement) {
      y += frame.getBoundingClientRect().top;
      for (let box = frame.parentElement; box; box = box.parentElement) {
        const scrolled = scrollBox(box, y, direction);
        if (scrolled) return scrolled;
      }
    }
    return 0;
  }

  // Makes an item draggable. `exercise` has mayStart(), move(point, start) and drop(point), and may have take(start).
  // Points are { x, y } in the page. A drag that the browser breaks off ends where it started.
  KQ_NS.Drag = class {
    hasMoved = false;
    mayScroll = true;  // the finger or pen on the item

    constructor(item, exercise) {
      this.item = item;
      this.exercise = exercise;
      item.onpointerdown = event => {
        // A page's own script would drag the item too, by any button.
        if (event.pointerType !== "touch") event.preventDefault();
        const isMainButton = event.isPrimary && event.button === 0;
        if (isMainButton && exercise.mayStart()) this.start(event);
      };
      // The browser would scroll, or open a menu for a finger that rests, perhaps before a slow phone has taken the item.
      item.addEventListener("touchmove", event => this.mayScroll || event.preventDefault(), { passive: false });
      item.oncontextmenu = () => !item.onpointermove;
      // The click that ends a drag is none. That of a key has no detail.
      item.addEventListener("click", event => this.hasMoved && event.detail && event.stopImmediatePropagation(), true);
    }

    get isHeld() {
      return current === this;
    }

    start(event) {
      current?.end({ type: "pointercancel" });  // a browser that was too busy may have lost the finger
      this.from = { x: event.clientX, y: event.clientY };
      this.fromScreenY = event.screenY;
      this.point = this.from;
      this.hasMoved = false;
      this.direction = 0;  // 1 is down, -1 up
      this.item.setPointerCapture(event.pointerId);
      this.item.onpointermove = each => this.follow(each);
      this.item.onpointerup = each => this.end(each);
      this.item.onpointercancel = this.item.onpointerup;
      this.mayScroll = event.pointerType === "touch";
      if (this.mayScroll) this.timer = setTimeout(() => this.take(), REST);
    }

    follow({ clientX: x, clientY: y, screenY, pointerType }) {
      const isFar = Math.hypot(x - this.from.x, y - this.from.y) > SHAKE[pointerType];
      if (!this.hasMoved && !isFar) return;
      if (!this.isHeld && pointerType === "touch") {
        clearTimeout(this.timer);  // it is a swipe
        return;
      }
      if (!this.isHeld) this.take();
      this.hasMoved = true;
      this.direction = Math.sign(Math.trunc((screenY - this.fromScreenY) / TOWARDS));
      this.moveTo({ x, y });
    }

    take() {
      current = this;
      this.mayScroll = false;
      this.item.classList.add("held");
      this.exercise.take?.(this.from);
      this.timer = setInterval(() => this.scroll(), TICK);
    }

    moveTo(point) {
      this.point = point;
      this.exercise.move(point, this.from);
    }

    // Only towards the edge to which the item was moved: it may have lain near one.
    scroll() {
      const scrolled = this.direction && scrollAround(this.point.y, this.direction);
      if (scrolled) this.moveTo({ x: this.point.x, y: this.point.y + scrolled });
    }

    end({ type }) {
      clearInterval(this.timer);
      this.mayScroll = true;
      this.item.onpointermove = null;
      this.item.onpointerup = null;
      this.item.onpointercancel = null;
      if (!this.isHeld) return;
      current = null;
      this.item.classList.remove("held");
      if (type === "pointercancel") this.moveTo(this.from);
      this.exercise.drop(this.point);
    }
  };

  // Fingers have no tooltips. The line ends the text that stands before the exercise.
  KQ_NS.explainTouch = exercise => {
    const text = "Tap an item to move it on, or hold and drag it.";
    exercise.previousElementSibling.append(KQ_NS.make("p", { className: "touch-hint" }, text));
  };
})();
