// The start and the end of the course window.

// The window's own onload calls this, and then loads the first page into the frame.
function load_events() {
  const { frame } = KQ_NS;
  frame.element().title = "Course page";
  KQ_NS.wireThemeOptions();
  // A SCO of one section has no home page that would open the LMS.
  if (!_indxORsco) {
    LoadUpTheLMS();
    cnav.znThisPage = course[0].pageToResume();
  }
  course[0].openSections();
  KQ_NS.drawBars();
  frame.renew();
  frame.leavePage();
}

function unload_events() {
  UnLoadTheLMS();
}

addEventListener("pagehide", unload_events);

// The browser may have kept the window with all results. It begins anew only after the farewell, or where an LMS, which has
// named the learner, was told that we had left.
addEventListener("pageshow", event => {
  if (!event.persisted || (KQ_NS.learnerId === undefined && KQ_NS.frame.element())) return;
  if (frameElement) frameElement.isRestored = true;
  location.reload();
});
