// The effects that bring a picture into view. Classic pages ask for the colour style without having one.
var KQ_NS = window.KQ_NS || { STYLER: { getCurrentStyleAccessible: () => false } };
var Sliderman = {};

(function () {
  "use strict";
  const STEPS = 24;

  // Uncovers a grid of cells; `when` gives each its moment, 0 to 1, from its centre, which also runs from 0 to 1.
  const cells = (columns, rows, when) => (width, height) => {
    const frames = Array(STEPS + 1).fill("M0 0"), w = width / columns, h = height / rows;
    for (let i = 0; i < columns * rows; ++i) {
      const column = i % columns, row = Math.floor(i / columns);
      const first = Math.ceil(when((column + 0.5) / columns, (row + 0.5) / rows, column) * STEPS);
      for (let step = first; step <= STEPS; ++step) frames[step] += `M${column * w} ${row * h}h${w}v${h}h${-w}z`;
    }
    return { clipPath: frames.map(path => `path("${path}")`) };
  };
  const spiral = (x, y) => Math.max(Math.abs(x - 0.5), Math.abs(y - 0.5)) * 1.8 + Math.atan2(y - 0.5, x - 0.5) / 32;
  const slide = from => () => ({
    transform: [`translateX(${from}%)`, "none"],
    clipPath: [`inset(0 ${from}% 0 ${-from}%)`, "inset(0)"],
  });

  const effects = {
    "swirl-in": cells(10, 10, (x, y) => 1 - spiral(x, y)),
    "swirl-out": cells(10, 10, spiral),
    "line-dn": cells(1, STEPS, (x, y) => y),
    "pixel": cells(16, 12, Math.random),
    "slow-fade": () => ({ opacity: [0, 1] }),
    "move": slide(-100),
    "move-right": slide(100),
    "stairs": cells(8, 6, (x, y) => (x + y) / 2),
    "blinds": cells(64, 1, x => x * 8 % 1),
    "rain": cells(20, 12, (x, y, column) => (y + column * 7 % 10 / 10) / 2),
  };

  Sliderman.slider = ({ container, width, height, effects: name }) => {
    const picture = document.getElementById(container).firstChild;
    picture.style.visibility = "visible";
    if (!matchMedia("(prefers-reduced-motion)").matches) picture.animate(effects[name](width, height), 1200);
  };
})();
