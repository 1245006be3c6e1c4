// Colour style and text size. The course window remembers them, and its pages follow it.
(function () {
  "use strict";
  const { all } = KQ_NS;
  const look = { style: "default", fontSize: "" };

  const isPlain = () => look.style !== "default";
  const isWanted = sheet => sheet.title === look.style;

  function switchOn(sheet) {
    const fresh = sheet.cloneNode();  // older browsers tell of a link's loading only once
    sheet.replaceWith(fresh);
    return new Promise(resolve => {
      fresh.onload = resolve;
      fresh.onerror = resolve;
      fresh.disabled = false;
    });
  }

  async function change(changes) {
    Object.assign(look, changes);
    document.body.style.fontSize = look.fontSize;
    KQ_NS.notify("after_style_switch");
    // A sheet is fetched when it is switched on. The old ones stay until then, or the page would flash without any.
    await Promise.all(all("link[disabled]").filter(isWanted).map(switchOn));
    for (const sheet of all("link[title]")) sheet.disabled = !isWanted(sheet);
    document.documentElement.classList.toggle("plain", isPlain());
  }

  KQ_NS.STYLER = {
    look,
    change,
    getCurrentStyleAccessible: isPlain,
    setActiveStyleSheet: style => change({ style }),
  };
})();

function setActiveStyleSheet(title) {
  KQ_NS.STYLER.setActiveStyleSheet(title);
}
