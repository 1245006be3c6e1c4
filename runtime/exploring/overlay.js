// The box that shows the text of an area over a clickable graphic. Its X and Escape close it.
function showOverlay(area, html, top) {
  "use strict";
  const box = KQ_NS.find("#overlay");
  const cross = KQ_NS.find(".yui3-widget-close");

  function close() {
    box.className = "yui3-overlay-loading";
    area.focus();
  }

  box.setAttribute("role", "dialog");
  box.className = "yui3-overlay-content";
  box.ariaLabel = area.alt || "Description";
  box.style.marginTop = top + "px";
  box.onkeydown = event => {
    if (event.key !== "Escape") return;
    event.preventDefault(); // it closes nothing else
    close();
  };
  cross.ariaLabel = "Close";
  KQ_NS.makeButton(cross, close);
  KQ_NS.reveal(KQ_NS.find(".yui3-widget-bd"), html);
  cross.focus();
}
