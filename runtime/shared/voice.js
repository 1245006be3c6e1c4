// Tells a screen reader what the eye sees happen.
(function () {
  "use strict";
  const voice = KQ_NS.make("div", { className: "screenReaderVisibleOnly", ariaLive: "polite" });

  KQ_NS.say = text => {
    voice.textContent = text;
  };

  document.addEventListener("DOMContentLoaded", () => document.body.append(voice));
})();
