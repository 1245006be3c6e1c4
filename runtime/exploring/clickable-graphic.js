// Clickable graphic: an area of the picture shows its text in the panel beside it, or in a box over it.
(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const OVERLAY_STYLE = 2;
  const isOverlaid = click_type === OVERLAY_STYLE;
  const picture = find("[usemap]");
  const areas = all("area");

  // The page names the text of an area by twice the area's number.
  const textNamed = key => find(`[name=displayText${key}]`).innerHTML;

  function wireOverlay(area, number) {
    area.onclick = event => {
      event.preventDefault();
      const top = area.coords.split(",")[1];
      showOverlay(area, textNamed(2 * number), top);
    };
  }

  window.showText = key => KQ_NS.reveal(find("#desc_panel"), textNamed(key));

  if (picture) KQ_NS.showHotSpots(picture, areas);
  else find(".display_holder").classList.add("listed");
  areas.forEach((area, i) => {
    area.alt ||= `Area ${i + 1}`;
    if (isOverlaid) wireOverlay(area, i + 1);
  });
  find(".click_graph").classList.toggle("overlaid", isOverlaid);
})();
