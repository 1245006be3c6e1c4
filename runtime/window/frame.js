// The frame in which the course window shows its pages.
(function () {
  "use strict";
  const LONGEST_WAIT = 10_000;  // milliseconds, after which a learner may ask for a page again
  const element = () => KQ_NS.find("#mainFrame");

  // The window of a SCO lies in the folder of its section.
  function addressOf({ section, page }) {
    const folder = _indxORsco ? `sections/section_${section}/` : "";
    return new URL(`${folder}page_${page}.htm`, location);
  }

  // Whether an error page came: a server's, which has none of the course's scripts, or the browser's, which no script may
  // look into. The loading page, which the frame names as its source, is none.
  const isLost = () => !KQ_NS.disk && !element().src && !element().contentDocument?.defaultView.KQ_NS;

  function show() {
    element().style.opacity = "";
    if (KQ_NS.presses.isAwaitingAnswer()) KQ_NS.presses.answer();
    if (isLost()) KQ_NS.drawBars();  // the menu's have no way back
  }

  // Firefox does not tell that an error page has come, so the window looks when the learner turns to it.
  for (const type of ["pointerover", "pointerdown", "focusin"]) {
    addEventListener(type, () => {
      if (!KQ_NS.disk && element()?.contentDocument === null) show();
    });
  }

  // A frame without a past: Back must not lead to the loading page, and a frame takes its name only when it is new.
  function renew() {
    const fresh = element().cloneNode();
    fresh.removeAttribute("src");
    fresh.removeAttribute("loading");
    if (KQ_NS.disk) fresh.name = KQ_NS.disk.frameName();
    fresh.allowFullscreen = true;  // from disk, Firefox takes the page for a stranger's
    element().replaceWith(fresh);
    // Only now, for an empty frame tells of its loading while it is put in.
    fresh.onload = () => {
      show();  // also what does not tell of its arrival, like a server's error page
      KQ_NS.preload();
      const next = KQ_NS.nextPlace();
      if (next) KQ_NS.readAhead(addressOf(next));
    };
  }

  function leavePage() {
    KQ_NS.readAhead(null);
    KQ_NS.SND?.new_audio("");
    // A page takes its colour style only once it is read whole; until then it would flash in the design's colours.
    if (KQ_NS.STYLER.getCurrentStyleAccessible()) element().style.opacity = 0;
  }

  // A place is { section, page }. Without one, nothing happens.
  function goTo(place) {
    if (!place) return;
    if (KQ_NS.disk) renew();
    leavePage();
    KQ_NS.presses.answer(LONGEST_WAIT);
    element().contentWindow.location.href = addressOf(place);
  }

  // page/start.js listens.
  function tellPage(message) {
    element().contentWindow.postMessage(message, "*");
  }

  KQ_NS.frame = { element, isLost, show, renew, leavePage, goTo, tellPage };

  KQ_NS.fitFrame = height => {
    element().style.height = height + "px";
  };

  window.framePrint = () => tellPage({ print: true });
})();
