// The talk with a SCORM 1.2 LMS: what is read at the start, and what is sent at every change and at the end.
(function () {
  "use strict";
  let api = null;  // only while a session is open
  let startedAt = 0;
  let achieved = {};  // status and score once the course is passed: neither may fall back

  const read = name => String(api.LMSGetValue(name));

  function complain(text) {
    if (bShowErrorMsg) alert(`The learning management system ${text}.`);
  }

  function keepIfAchieved(status, score) {
    if (status !== "passed" && status !== "completed") return;
    achieved = { status, score: course[0].scoringCode ? score : 0 };
  }

  function valuesToSend() {
    const manifest = course[0];
    const { raw, max } = manifest.lmsScore();
    const score = Math.max(raw, achieved.score ?? 0);
    const status = achieved.status ?? manifest.status();
    keepIfAchieved(status, score);
    const values = {
      "cmi.suspend_data": manifest.toText(),
      "cmi.core.lesson_location": manifest.page,
      "cmi.core.lesson_status": status,
      "cmi.core.exit": "suspend",
      "cmi.core.session_time": KQ_NS.lmsTimespan(Date.now() - startedAt),
    };
    if (manifest.counts && manifest.tried()) {
      values["cmi.core.score.min"] = 0;
      values["cmi.core.score.max"] = max;
      values["cmi.core.score.raw"] = score;
    }
    return values;
  }

  // Everything is sent at every change: a window can vanish without a word. The last call makes the LMS keep it.
  function send(lastCall) {
    if (!api) return;
    const answers = Object.entries(valuesToSend()).map(([name, value]) => api.LMSSetValue(name, String(value)));
    answers.push(api[lastCall](""));
    if (answers.map(String).includes("false")) complain("did not keep all of your results");
  }

  function resume() {
    course[0].fromText(read("cmi.suspend_data"));
    course[0].page = Number(read("cmi.core.lesson_location")) || 1;
    keepIfAchieved(read("cmi.core.lesson_status"), Number(read("cmi.core.score.raw")) || 0);
  }

  // The home page calls this at every visit.
  function start() {
    if (startedAt) return;
    startedAt = Date.now();
    const found = KQ_NS.findLmsApi();
    if (String(found?.LMSInitialize("")) !== "true") {
      complain("cannot be reached: your results will not be kept");
      return;
    }
    api = found;
    resume();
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
