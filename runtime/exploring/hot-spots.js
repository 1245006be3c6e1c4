// The areas of an image map: they shrink with their picture, and show where they are. A sheet cannot style an area, so
// each has an outline in a drawing that lies on the picture.
KQ_NS.showHotSpots = (picture, areas) => {
  "use strict";
  const drawnCoords = areas.map(area => area.coords.split(","));

  function draw(tag, attributes) {
    const element = document.createElementNS("http://www.w3.org/2000/svg", tag);
    for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
    return element;
  }

  function outlineOf({ shape, coords }) {
    const [x, y, third, fourth] = coords.split(",");
    if (shape === "circle") return draw("circle", { cx: x, cy: y, r: third });
    if (shape === "rect") return draw("path", { d: `M${x} ${y}H${third}V${fourth}H${x}z` });
    return draw("polygon", { points: coords });
  }

  const outlines = areas.map(outlineOf);
  const drawing = draw("svg", { "aria-hidden": true });

  function fitToPicture() {
    const scale = picture.width / picture.naturalWidth || 1;
    areas.forEach((area, i) => {
      area.coords = drawnCoords[i].map(value => Math.round(value * scale)).join(",");
    });
    drawing.setAttribute("viewBox", `0 0 ${picture.naturalWidth} ${picture.naturalHeight}`);
  }

  function choose(chosen) {
    areas.forEach((area, i) => {
      area.ariaCurrent = area === chosen;
      outlines[i].classList.toggle("chosen", area === chosen);
    });
  }

  areas.forEach((area, i) => {
    for (const [name, isPointed] of Object.entries({ mouseover: true, focus: true, mouseout: false, blur: false })) {
      area.addEventListener(name, () => outlines[i].classList.toggle("pointed", isPointed));
    }
    area.addEventListener("click", () => choose(area));
  });

  const holder = KQ_NS.make("span", { className: "mapped" });
  picture.replaceWith(holder);
  drawing.append(...outlines);
  holder.append(picture, drawing);
  fitToPicture();
  // A frame later, since the change of the drawing has the whole page laid out once more.
  new ResizeObserver(() => requestAnimationFrame(fitToPicture)).observe(picture);
};
