// The two bars of buttons: pictures in the design's own colours ("std"), links in every other colour style.
(function () {
  "use strict";
  const { find, all } = KQ_NS;

  // Where the exit button stands, by _iscormexit; 0 is nowhere.
  const EXIT_EVERYWHERE = 1;
  const EXIT_ON_LAST_PAGES = 2;
  const EXIT_ON_MENU = 3;

  const leavesSection = place => Boolean(place) && place.section !== znThisSection;

  function show(buttons, isShown) {
    for (const button of all(buttons)) button.classList.toggle("hidden", !isShown);
  }

  function offersExit(pages) {
    if (_iscormexit === EXIT_ON_LAST_PAGES) return pages > 0 && znThisPage === pages;
    if (_iscormexit === EXIT_ON_MENU) return !pages;
    return _iscormexit === EXIT_EVERYWHERE;
  }

  function drawBack(place) {
    show("#prevLink", place);
    show("#stdprevlink", place && !leavesSection(place));
    show("#stdprevSlink", leavesSection(place));
  }

  function drawForward(place) {
    show("#nextLink", place);
    show("#stdnextlink", !leavesSection(place));
    show("#stdnextSlink", leavesSection(place));
    find("#stdnextlink").classList.toggle("invisible", !place);  // it keeps its room, so that the bar stands still
  }

  function drawCounters(pages) {
    for (const counter of all("#pageDiv, #stdpagediv")) {
      counter.classList.remove("invisible");
      counter.textContent = pages ? `Page ${znThisPage} of ${pages}` : "";
    }
  }

  KQ_NS.drawBars = () => {
    const { back, forward, menu } = KQ_NS.ways();
    const pages = znThisSection ? course[znThisSection].pages : 0;
    drawBack(back);
    drawForward(forward);
    drawCounters(pages);
    show("#menuLink, #stdmenulink", menu);
    show("#exitLink, #stdexitlink", offersExit(pages));
  };
})();
