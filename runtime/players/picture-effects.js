// The effects that bring a picture into view.
var Sliderman = {};

(function () {
  "use strict";
  const DURATION = 1200;  // milliseconds
  const STEPS = 24;

  // An effect gives the key frames for a picture of a width and a height.

  // Uncovers a grid of cells. `momentOf(x, y, column)` gives each its moment, 0 to 1, from its centre, which also runs
  // from 0 to 1.
  function cells(columns, rows, momentOf) {
    return (width, height) => {
      const cellWidth = width / columns;
      const cellHeight = height / rows;
      const paths = Array(STEPS + 1).fill("M0 0");
      for (let row = 0; row < rows; row++) {
        for (let column = 0; column < columns; column++) {
          const outline = `M${column * cellWidth} ${row * cellHeight}h${cellWidth}v${cellHeight}h${-cellWidth}z`;
          const moment = momentOf((column + 0.5) / columns, (row + 0.5) / rows, column);
          for (let step = Math.ceil(moment * STEPS); step <= STEPS; step++) paths[step] += outline;
        }
      }
      return { clipPath: paths.map(path => `path("${path}")`) };
    };
  }

  // Ring by ring from the middle outwards, and round each ring.
  function spiral(x, y) {
    const ring = Math.max(Math.abs(x - 0.5), Math.abs(y - 0.5));
    const angle = Math.atan2(y - 0.5, x - 0.5);
    return ring * 1.8 + angle / 32;
  }

  // From the top down, and each column with a delay of its own.
  function rain(x, y, column) {
    const delay = column * 7 % 10 / 10;
    return (y + delay) / 2;
  }

  function slide(fromPercent) {
    return () => ({
      transform: [`translateX(${fromPercent}%)`, "none"],
      clipPath: [`inset(0 ${fromPercent}% 0 ${-fromPercent}%)`, "inset(0)"],
    });
  }

  const EFFECTS = {
    "swirl-in": cells(10, 10, (x, y) => 1 - spiral(x, y)),
    "swirl-out": cells(10, 10, spiral),
    "line-dn": cells(1, STEPS, (x, y) => y),
    "pixel": cells(16, 12, Math.random),
    "slow-fade": () => ({ opacity: [0, 1] }),
    "move": slide(-100),
    "move-right": slide(100),
    "stairs": cells(8, 6, (x, y) => (x + y) / 2),
    "blinds": cells(64, 1, x => x * 8 % 1),
    "rain": cells(20, 12, rain),
  };

  function bringIn(picture, effect) {
    picture.style.visibility = "visible";
    if (matchMedia("(prefers-reduced-motion)").matches) return;
    picture.animate(effect(picture.offsetWidth, picture.offsetHeight), DURATION);
  }

  // A page asks before its picture has come, so the size that it names is of no use.
  Sliderman.slider = ({ container, effects: name }) => {
    const picture = document.getElementById(container).firstChild;
    const start = () => bringIn(picture, EFFECTS[name]);
    if (picture.complete) start();
    else for (const outcome of ["load", "error"]) picture.addEventListener(outcome, start);
  };
})();
