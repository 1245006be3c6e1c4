// Clickable graphic: an area of the picture shows its text in the panel beside it or, in style 2, in a box over it.
(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const picture = find("[usemap]"), areas = all("area"), drawn = areas.map(area => area.coords.split(","));
  const textOf = twiceItsNumber => find(`[name=displayText${twiceItsNumber}]`).innerHTML;

  window.showText = number => KQ_NS.reveal(find("#desc_panel"), textOf(number));

  // Areas do not shrink with their picture by themselves.
  function scaleAreas() {
    const scale = picture.width / picture.naturalWidth || 1;
    areas.forEach((area, i) => { area.coords = drawn[i].map(value => Math.round(value * scale)); });
  }

  if (picture) new ResizeObserver(scaleAreas).observe(picture);
  else find(".display_holder").classList.add("listed");
  areas.forEach((area, i) => {
    area.alt ||= `Area ${i + 1}`;
    if (click_type !== 2) return;
    area.onclick = () => (showOverlay(area, textOf(2 * i + 2), area.coords.split(",")[1]), false);
  });
  find(".click_graph").classList.toggle("overlaid", click_type === 2);
})();
