// What the buttons and the pages call to move through the course. What a "javascript:" link calls must return nothing:
// a returned text would replace the window's content.
(function () {
  "use strict";
  const { frame, ways, drawBars } = KQ_NS;

  // The page reached, if the section keeps a bookmark, is not finished, and the learner wants to go on there.
  function chooseFirstPage({ bookmarks, reached, pages }) {
    if (!bookmarks || reached <= 1 || reached >= pages) return 1;
    const youReached = menuText[1].replace("[x]", reached).replace("[y]", pages);
    const orStartAgain = menuText[9];
    return confirm(youReached + orStartAgain) ? reached : 1;
  }

  // Section 0 is the menu.
  function enterSection(section) {
    if (!section) frame.goTo(ways().menu);
    else if (course[section].open) frame.goTo({ section, page: chooseFirstPage(course[section]) });
  }

  function sayFarewell() {
    const text = _indxORsco ? "You have left the course. You can close this window."
      : "You have left this section. You can go on to another one, or close this window.";
    const farewell = KQ_NS.make("p", { className: "farewell", tabIndex: -1 }, text);
    document.body.replaceChildren(farewell);
    farewell.focus();
  }

  function exitCourse() {
    const mustWarn = !KQ_NS.isSaved() && bShowErrorMsg;
    const warning = mustWarn ? "The learning management system has not kept your last results yet.\n\n" : "";
    KQ_NS.presses.answer();  // those made while the LMS held the window ask nothing more
    if (!confirm(warning + "Are you sure you want to exit the Module?")) return;
    frame.leavePage();
    frame.element().remove();
    unload_events();
    top.close();  // which a browser refuses unless a script opened the window
    sayFarewell();
  }

  // The focus stays on the button that led here, unless that is gone.
  function rescueFocus() {
    const isLost = document.activeElement.matches("body, .hidden, .hidden *, .invisible *");
    if (isLost) frame.element().focus();
  }

  window.cnav = {
    znThisPage: 1,
    NextPage: () => frame.goTo(ways().forward),
    PreviousPage: () => frame.goTo(ways().back),
    NewSection: enterSection,
    course_close: exitCourse,
    loadLowerPage: drawBars,
    butts_display_finish() {
      KQ_NS.liftLocks();
      drawBars();
    },
  };

  // Every page calls this as soon as it can be read.
  window.SetThisPage = (section, page, title = KQ_NS.titleOf(frame.element().contentDocument)) => {
    const hasMoved = znThisSection || section || document.activeElement !== document.body;
    znThisSection = section;
    znThisPage = page;
    cnav.znThisPage = page;
    KQ_NS.takeLocks();
    course[0].visit(section, page);
    drawBars();
    frame.show();
    scrollTo(0, 0);
    if (hasMoved) rescueFocus();
    const place = section ? `${KQ_NS.textOf(course[section].title)}, page ${page}` : "Menu";
    KQ_NS.say(`${place}: ${title}`);
  };

  window.LoadMenuPage = () => course[0].openSections();
  window.LeaveThisPage = () => {};  // results and time are saved as they change
})();
