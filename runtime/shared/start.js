// Starts a document of the course: the course window, a page in its frame, or a page that stands alone.
(function () {
  "use strict";
  const { find, make } = KQ_NS;
  const isWindow = "_indxORsco" in window;
  const isPage = !isWindow && parent !== window;
  const isFromDisk = location.protocol === "file:";

  // The course window and the menu need none of their pictures to start, so their onload does not wait for them.
  function runOnloadNow() {
    const onload = document.body.onload;
    document.body.removeAttribute("onload");
    onload();
  }

  document.head.append(make("meta", { name: "viewport", content: "width=device-width, initial-scale=1" }));
  if (isPage) KQ_NS.watchResult();
  if (isFromDisk && (isPage || isWindow)) document.write(`<script src="${KQ_NS.root}js/cv_disk.js"></script>`);

  document.addEventListener("DOMContentLoaded", () => {
    if (isPage) KQ_NS.startPage();
    KQ_NS.registerNotification("after_style_switch");
    if (isWindow || find("#Menu")) runOnloadNow();
  });
})();
