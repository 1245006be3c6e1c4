// Opened from disk, a page may not touch its course window: it reads the course from the name of its frame, and its calls
// travel as messages.
(function () {
  "use strict";
  const CALLS = ["SetThisPage", "LeaveThisPage", "LoadMenuPage", "LoadUpTheLMS", "butts_config", "KQ_NS.fitFrame",
    "cnav.NewSection", "cnav.loadLowerPage", "cnav.butts_display_finish", "course.0.set_score_individual"];

  // The object that holds the function of a call, and the function's name.
  function locate(start, call) {
    const path = call.split("."), name = path.pop();
    return [path.reduce((owner, step) => owner[step] ??= {}, start), name];
  }

  KQ_NS.disk = {
    frameName: () => JSON.stringify({
      course, menuText, form_buttons, KQ_NS: { STYLER: KQ_NS.STYLER },
      raw: course[0].get_score_raw(), max: course[0].get_score_max(),
    }),
  };

  if ("_indxORsco" in window) {
    addEventListener("message", ({ source, data }) => {
      if (source !== KQ_NS.find("#mainFrame")?.contentWindow || !CALLS.includes(data.call)) return;
      const [owner, name] = locate(window, data.call);
      owner[name](...data.values);
    });
    return;
  }

  const courseWindow = parent, standIn = window.parent = JSON.parse(window.name);
  for (const call of CALLS) {
    const [owner, name] = locate(standIn, call);
    owner[name] = (...values) => {
      if (call === "butts_config") values.push(window.iPage);
      courseWindow.postMessage({ call, values }, "*");
    };
  }
  Object.assign(standIn.course[0], { get_score_raw: () => standIn.raw, get_score_max: () => standIn.max });

  // printable.htm could not ask this page for its texts; a copy of the page in an empty window serves instead.
  window.show_popup = (link, features) => {
    const copy = open("", "", features), parts = KQ_NS.all("link[rel=stylesheet], .pageDivWrapper");
    copy.document.write(...parts.map(part => part.outerHTML));
    copy.document.close();
    new_populatePrintableWindow(copy);
  };
})();
