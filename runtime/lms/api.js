// The search for the interface of a SCORM 1.2 LMS, and the form in which it takes a time.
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
    const api = apiOf(start);
    if (api) return api;
    return start.parent === start ? null : searchUpwards(start.parent);
  }

  // The LMS holds the course in a frame, or has opened its window, or a window that did. Null where there is none.
  KQ_NS.findLmsApi = () =>
    searchUpwards(globalThis) ?? searchUpwards(top.opener) ?? searchUpwards(top.opener?.top?.opener);

  // "0001:02:03"
  KQ_NS.lmsTimespan = milliseconds => {
    const seconds = Math.round(milliseconds / 1000);
    const padded = (value, digits) => String(Math.floor(value)).padStart(digits, "0");
    return [padded(seconds / 3600, 4), padded(seconds / 60 % 60, 2), padded(seconds % 60, 2)].join(":");
  };
})();
