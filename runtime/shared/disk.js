// Opened from disk, a page may not touch its course window: it reads the course from the name of its frame, and its
// calls travel as messages.
(function () {
  "use strict";
  const CALLS = [
    "SetThisPage",
    "LeaveThisPage",
    "LoadMenuPage",
    "LoadUpTheLMS",
    "butts_config",
    "KQ_NS.fitFrame",
    "KQ_NS.pressAccessKey",
    "cnav.NewSection",
    "cnav.loadLowerPage",
    "cnav.butts_display_finish",
    "course.0.set_score_individual",
  ];

  // The object that holds the function of a call, and the function's name. Missing objects on the way are made.
  function locate(start, call) {
    const path = call.split(".");
    const name = path.pop();
    let owner = start;
    for (const step of path) {
      owner[step] ??= {};
      owner = owner[step];
    }
    return { owner, name };
  }

  // All that a page may want to know of its course window.
  function frameName() {
    return JSON.stringify({
      course,
      menuText,
      form_buttons,
      KQ_NS: { STYLER: KQ_NS.STYLER },
      raw: course[0].get_score_raw(),
      max: course[0].get_score_max(),
    });
  }

  function answerCall({ source, data }) {
    const isFromOwnPage = source === KQ_NS.find("#mainFrame")?.contentWindow;
    if (!isFromOwnPage || !CALLS.includes(data.call)) return;
    const { owner, name } = locate(window, data.call);
    owner[name](...data.values);
  }

  // The last value of a call, where the course window would read it from the page.
  const READINGS = {
    butts_config: () => window.iPage,
    SetThisPage: () => KQ_NS.titleOf(document),
  };

  function standInFor(courseWindow) {
    const standIn = JSON.parse(window.name);
    for (const call of CALLS) {
      const { owner, name } = locate(standIn, call);
      owner[name] = (...values) => {
        if (READINGS[call]) values.push(READINGS[call]());
        courseWindow.postMessage({ call, values }, "*");
      };
    }
    standIn.course[0].get_score_raw = () => standIn.raw;
    standIn.course[0].get_score_max = () => standIn.max;
    return standIn;
  }

  // printable.htm could not ask this page for its texts; a copy of the page in an empty window serves instead.
  function showPrintableCopy(link, features) {
    const copy = open("", "", features);
    const parts = KQ_NS.all("link[rel=stylesheet], .pageDivWrapper");
    // A dark design's texts are light, but nothing dark lies below them here.
    copy.document.write("<style>body, h1, h2 { color: black !important }</style><body>");
    copy.document.body.append(...parts.map(part => part.cloneNode(true)));  // whose scripts do not run once more
    copy.document.close();
    new_populatePrintableWindow(copy);
  }

  KQ_NS.disk = { frameName };

  const isWindow = "_indxORsco" in window;
  if (isWindow) {
    addEventListener("message", answerCall);
  } else {
    window.parent = standInFor(parent);
    window.show_popup = showPrintableCopy;
  }
})();
