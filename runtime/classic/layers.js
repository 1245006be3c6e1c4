// The texts that a classic page holds back. They lie hidden on top of each other in one holder.
(function () {
  "use strict";
  const LAYERS = "[id^=displayText], [id^=feedbackText], #finalFeedback, #correctText, [id$=FailedFeedback]";
  const holder = () => KQ_NS.find(LAYERS)?.parentElement;

  // From now on a screen reader tells of the text that appears.
  KQ_NS.announceLayers = () => holder()?.setAttribute("aria-live", "polite");

  // Shows those of these ids, one below the other, and no others.
  KQ_NS.showLayers = (...ids) => {
    for (const layer of KQ_NS.all(LAYERS)) {
      layer.hidden = !ids.includes(layer.id);
      Object.assign(layer.style, { position: "static", visibility: "visible" });
    }
    holder().scrollIntoView({ block: "nearest" });
  };
})();
