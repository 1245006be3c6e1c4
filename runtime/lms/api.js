// The search for the interface of a SCORM 1.2 LMS, the form in which it takes a time, and what the console says of it.
(function () {
  "use strict";

  function apiOf(someWindow) {
    try {
      return someWindow.API;
    } catch {
      return null;  // a window of another site
    }
  }

  function searchUpwards(start) {
    if (!start) return null;
    if (apiOf(start)) return start;
    return start.parent === start ? null : searchUpwards(start.parent);
  }

  // The window that has the interface as its "API": the LMS holds the course in a frame, or has opened its window, or a
  // window that did. Null where there is none.
  KQ_NS.findLms = () =>
    searchUpwards(globalThis) ?? searchUpwards(top.opener) ?? searchUpwards(top.opener?.top?.opener);

  KQ_NS.isMoodle = lms => lms.mod_scorm_useBeaconAPI !== undefined;

  // The course, or as much of the LMS around it as it may touch.
  function outermost() {
    let found = globalThis;
    while (found.frameElement) found = found.parent;
    return found;
  }

  KQ_NS.reloadAll = () => outermost().location.reload(true);  // or Firefox opens the frames' last addresses

  // The browser's Back may take the LMS's page out of the cache, with what the LMS knew when that page was first opened.
  // A course that began there would undo all that was earned since. So may a closed tab that is opened again, which
  // Chromium calls an ordinary visit if a form had led there, as in Moodle. At ordinary visits, other LMSs may well use
  // the cache.
  KQ_NS.isLmsOutdated = () => {
    const page = outermost();
    const visit = page.performance?.getEntriesByType?.("navigation")[0];  // unless a variable of the LMS has that name
    if (!visit || visit.transferSize) return false;
    const isReopened = visit.type === "navigate" && visit.encodedBodySize > 0 && KQ_NS.isMoodle(page);
    return isReopened || visit.type === "back_forward";
  };

  // "0001:02:03"
  KQ_NS.lmsTimespan = milliseconds => {
    const seconds = Math.round(milliseconds / 1000);
    const padded = (value, digits) => String(Math.floor(value)).padStart(digits, "0");
    return [padded(seconds / 3600, 4), padded(seconds / 60 % 60, 2), padded(seconds % 60, 2)].join(":");
  };

  // The calls since the last line in the console.
  const calls = [];

  function lastError(api) {
    try {
      return api.LMSGetLastError();
    } catch {
      return "unknown";
    }
  }

  // Only after a refusal the LMS is asked for its reason: a call can take it seconds.
  KQ_NS.noteLmsCall = (api, isAccepted, call, ...values) => {
    const said = `${call} ${values.join("=")}`.trim();
    calls.push(isAccepted ? said : `${said} (refused, error ${lastError(api)})`);
  };

  // One line for each talk, to follow up lost results. What the LMS answers stays out: it can name the learner.
  KQ_NS.logLmsTalk = talk => console.debug(`LMS ${talk}: ${calls.splice(0).join(", ") || "none was found"}`);
})();
