// Starts a document of the course: the course window, a page in its frame, or a page that stands alone.
(function () {
  "use strict";
  const { all, make } = KQ_NS;
  const isWindow = "_indxORsco" in window;
  const isPage = !isWindow && parent !== window;
  const isFromDisk = location.protocol === "file:";
  let hasStarted = false;

  // The browser would call the body's onload only after the last picture and embedded site, which may never come.
  function takeOnload() {
    const { onload } = document.body;
    document.body.onload = null;  // in Firefox the handler would outlive its attribute
    return () => onload?.();
  }

  // A script or a sheet in the designer's embed code may keep the page from being read to its end; a script may also
  // take its onload away.
  const embedWatch = new MutationObserver(() => {
    if (all("#EMBED script, #EMBED link, #EMBED style").some(part => !part.closest("#soundLink"))) start();
  });

  function start() {
    if (hasStarted) return;
    hasStarted = true;
    embedWatch.disconnect();
    if (isPage) KQ_NS.startPage(takeOnload());
    KQ_NS.registerNotification("after_style_switch");
    if (isWindow) takeOnload()();
  }

  document.head.append(make("meta", { name: "viewport", content: "width=device-width, initial-scale=1" }));
  if (isPage) KQ_NS.watchResult();
  if (isPage) embedWatch.observe(document, { childList: true, subtree: true });
  if (isFromDisk && (isPage || isWindow)) document.write(`<script src="${KQ_NS.root}js/cv_disk.js"></script>`);
  document.addEventListener("DOMContentLoaded", start);
})();
