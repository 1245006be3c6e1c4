// The timeline: events along a line, each with a text, a picture or video, and a sound.
(function () {
  "use strict";
  const { make, all } = KQ_NS;
  const { fieldOf, fileOf, picture, medium, wireChoice } = KQ_NS.players;

  const CORNER = 8;  // of a button, in pixels
  const DEPTH = 36;  // at which the buttons lie below the line

  const percentOf = item => Number(item.getAttribute("percent"));

  function mediaOf(item) {
    const file = fileOf(item, "image");
    const sound = fileOf(item, "audio");
    if (!file && !sound) return null;
    const media = make("div", { className: "eventMedia" });
    if (file) media.append(item.querySelector("[type=video]") ? medium("video", file) : picture(file));
    if (sound) media.append(medium("audio", sound));
    return media;
  }

  function contentOf(item) {
    const title = make("h3", {}, fieldOf(item, "label"));
    return [mediaOf(item), title, make("div", { innerHTML: fieldOf(item, "description") })];
  }

  function buttonOf(item, i) {
    const button = make("button", { title: fieldOf(item, "short_description") }, fieldOf(item, "label") || i + 1);
    button.style.setProperty("--mark", item.getAttribute("colour").replace("0x", "#"));
    return button;
  }

  const mean = numbers => numbers.reduce((sum, number) => sum + number, 0) / numbers.length;

  // How far each label is moved right, 0 to `most`, when it wishes to go this far. None may pass the next one, so those
  // whose wishes collide move by their mean.
  function shiftsOf(wishes, most) {
    const groups = [];
    for (const wish of wishes) {
      let group = [wish];
      while (groups.length && mean(groups[groups.length - 1]) > mean(group)) group = [...groups.pop(), ...group];
      groups.push(group);
    }
    return groups.flatMap(group => group.map(() => Math.min(Math.max(mean(group), 0), most)));
  }

  // Each event has its dot at its place on the line, from 0 to 1. Its button lies as near below as the others let it, and
  // a stroke leads there.
  function arrange(line, buttons, places) {
    for (const button of buttons) button.style.left = 0;
    const boxes = buttons.map(({ offsetLeft, offsetWidth }) => ({ left: offsetLeft, width: offsetWidth }));
    const end = Math.max(0, ...boxes.map(box => box.left + box.width));
    const length = Math.max(line.offsetWidth, end);
    const dots = places.map(place => place * length);
    const shifts = shiftsOf(boxes.map((box, i) => dots[i] - box.width / 2 - box.left), length - end);
    const strokes = boxes.map((box, i) => {
      const start = box.left + shifts[i];
      // A page that gets narrower is laid out once with these places. A label that stuck out then would bring a scroll
      // bar, which changes the height of the page and goes again.
      buttons[i].style.left = `clamp(0px, 100% - ${end}px, ${shifts[i]}px)`;
      buttons[i].style.setProperty("--dot", dots[i] - start + "px");
      return `M${dots[i]} 0L${Math.min(Math.max(dots[i], start + CORNER), start + box.width - CORNER)} ${DEPTH}`;
    });
    line.firstChild.innerHTML = `<path d="${strokes.join("")}"/>`;
  }

  // A linear timeline sets its events at their positions, an ordered one spaces them evenly.
  function lineOf(items, buttons, isLinear) {
    const places = items.map((item, i) => isLinear ? percentOf(item) / 100 : (i + 0.5) / items.length);
    const line = make("div", { innerHTML: "<svg></svg>" }, ...buttons);
    const observer = new ResizeObserver(() => arrange(line, buttons, places));
    for (const part of [line, ...buttons]) observer.observe(part);
    return make("div", { className: "timeline" }, line);
  }

  // Returns the elements of the player.
  KQ_NS.players.timeline = (list, isLinear) => {
    const items = all("item", list);
    if (isLinear) items.sort((one, other) => percentOf(one) - percentOf(other));
    const buttons = items.map(buttonOf);
    const stage = make("div", { className: "stage" });
    wireChoice(buttons, stage, i => contentOf(items[i]));
    return [lineOf(items, buttons, isLinear), stage];
  };
})();
