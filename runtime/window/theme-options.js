// The panel in which the learner chooses colour style and text size, and the access keys above it.
(function () {
  "use strict";
  const { find, all, frame, STYLER } = KQ_NS;

  // Text sizes, in points.
  const SMALLEST = 8;
  const LARGEST = 32;
  const STEP = 2;

  function togglePanel() {
    const isOpen = find("#acessLinkHolder").classList.toggle("open");
    find(isOpen ? "#accessLink0 a" : "[accesskey=w]").focus();
  }

  function resizeText(step) {
    const size = parseFloat(STYLER.look.fontSize || default_font_size) + step;
    STYLER.change({ fontSize: Math.min(Math.max(size, SMALLEST), LARGEST) + "pt" });
  }

  // The links do this in place of being followed.
  function wire(links, action) {
    for (const link of all(links)) {
      KQ_NS.makeButton(link, () => {
        action();
        return false;
      });
    }
  }

  function restoreLook() {
    try {
      STYLER.change(JSON.parse(localStorage.style));
    } catch {
      // None was chosen yet, or the browser forbids storage.
    }
  }

  function passOnLook() {
    frame.tellPage({ look: STYLER.look });
    try {
      localStorage.style = JSON.stringify(STYLER.look);
    } catch {
      // The browser forbids storage: the choice lasts as long as the window.
    }
  }

  KQ_NS.pressAccessKey = key => find(`[accesskey="${key}"]`)?.click();

  KQ_NS.wireThemeOptions = () => {
    // The other colour styles show these links, in one row.
    find("#header").after(KQ_NS.make("div", { className: "shortcuts" }, ...all(".accessibility")));
    // The bar of links has these keys too, and Firefox presses nothing for a key that two links share.
    for (const link of all("#stdfooter [accesskey]")) link.removeAttribute("accesskey");
    wire("[accesskey=s]", () => frame.element().focus());
    wire("[accesskey=w], .collapse_options, #setts_cont", togglePanel);
    wire(".info_options", () => KQ_NS.pressAccessKey(0));
    wire(".fnt_min", () => resizeText(-STEP));
    wire(".fnt_max", () => resizeText(STEP));
    wire(".fnt_reset", () => STYLER.change({ fontSize: "" }));
    find(".fnt_reset").replaceChildren("Reset text size");  // its picture has no file
    restoreLook();
    KQ_NS.attach_notify("after_style_switch", passOnLook);
  };

  window.toggle_accessibility_view = togglePanel;
})();
