// The talk with a SCORM 1.2 LMS: what is read at the start, and what is sent at every change and at the end.
(function () {
  "use strict";
  let api = null;  // only while a session is open
  let report = null;
  let startedAt = 0;
  let isRefusing = false;  // and the learner knows
  const unread = new Set();  // the values that the LMS would not give

  // The answer as a text; null where the LMS throws, which must not stop the course.
  function ask(call, ...values) {
    try {
      return String(api[call](...values));
    } catch {
      return null;
    }
  }

  function read(name) {
    const value = ask("LMSGetValue", name);
    if (value === null) unread.add(name);
    return value ?? "";
  }

  function complain(text) {
    if (bShowErrorMsg) alert(`The learning management system ${text}.`);
  }

  function valuesToSend() {
    const values = {
      "cmi.suspend_data": course[0].toText(),
      "cmi.core.lesson_location": course[0].page,
      "cmi.core.exit": "suspend",
      "cmi.core.session_time": KQ_NS.lmsTimespan(Date.now() - startedAt),
      ...report.update(),
    };
    // What could not be read may be a pass, and only another one may overwrite it.
    return Object.entries(values).filter(([name]) => report.isAchieved() || !unread.has(name));
  }

  // Everything is sent at every change: a window can vanish without a word. The last call makes the LMS keep it.
  function send(lastCall) {
    if (!api) return;
    const answers = valuesToSend().map(([name, value]) => ask("LMSSetValue", name, String(value)));
    answers.push(ask(lastCall, ""));
    const wasRefusing = isRefusing;
    isRefusing = answers.includes("false") || answers.includes(null);
    if (isRefusing && !wasRefusing) complain("did not keep all of your results");
  }

  function resume() {
    KQ_NS.learnerId = read("cmi.core.student_id");
    course[0].fromText(read("cmi.suspend_data"));
    course[0].page = Number(read("cmi.core.lesson_location")) || 1;
    report = new KQ_NS.Report(course[0], read("cmi.core.lesson_status"), read("cmi.core.score.raw"));
  }

  // The home page calls this at every visit.
  function start() {
    if (startedAt) return;
    startedAt = Date.now();
    api = KQ_NS.findLmsApi();
    if (api && ask("LMSInitialize", "") === "true") {
      resume();
    } else {
      api = null;
      complain("cannot be reached: your results will not be kept");
    }
  }

  function finish() {
    send("LMSFinish");  // which commits too; a commit of its own fails in a window that is closing
    api = null;
  }

  KQ_NS.saveToLms = () => send("LMSCommit");
  globalThis.SCOInit_Single = start;
  globalThis.SCOInit_Multi = start;
  globalThis.SCOFinish_Single = finish;
  globalThis.SCOFinish_Multi = finish;
})();
