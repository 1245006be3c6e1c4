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

addEventListener("pageshow", event => {
  if (event.persisted) location.reload();  // the LMS was told that we had left
});
