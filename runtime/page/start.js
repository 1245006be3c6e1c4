// What every page needs to work inside the course window, once it is read.
(function () {
  "use strict";
  const { find, all, STYLER } = KQ_NS;
  const courseWindow = parent;  // from disk, shared/disk.js later puts a stand-in under the name "parent"

  function obeyCourseWindow({ source, data }) {
    if (source !== courseWindow) return;
    if (data.look) STYLER.change(data.look);
    if (data.print) print();
  }

  // After an update, the browser may still hold the page or the course window from before. A page whose question is not
  // in the course is fetched anew; then it is the window that is old. Returns whether the page can stay.
  function findQuestion() {
    const [visit] = performance.getEntriesByType("navigation");
    const isFresh = !visit || visit.type === "reload";  // a browser that guards against tracking tells of no visit
    iPage = parent.course?.[0].numberOf?.(questionMark, iPage, isFresh) ?? iPage;
    if (!iPage && !isFresh) location.reload();
    document.body.onunload = null;  // it reports the result once more, but to the expected number
    return iPage || isFresh;
  }

  // `onload` is the page's own: it tells the course window of the page, and starts its exercise.
  KQ_NS.startPage = async onload => {
    if (window.questionMark && !findQuestion()) return;
    const styled = STYLER.change(parent.KQ_NS?.STYLER.look ?? {});
    addEventListener("message", obeyCourseWindow);
    new ResizeObserver(() => requestAnimationFrame(KQ_NS.reportHeight)).observe(document.body);
    for (const button of all("img#confirm, .button")) KQ_NS.makeButton(button);
    for (const field of all("#userInputField")) KQ_NS.wireOpenInput(field);
    KQ_NS.passOnAccessKeys();
    KQ_NS.startPageSound();
    await styled;  // some pages measure their parts
    onload();
    // The default style hides a picture until its effect. In the others it has none, and the learner may go back.
    if (STYLER.getCurrentStyleAccessible()) {
      for (const picture of all(".slider_image")) picture.style.visibility = "visible";
    }
    if (find("#SINGLE_COL")) KQ_NS.loadScript(KQ_NS.root + "js/cv_singlecolumn.js");
  };
})();
