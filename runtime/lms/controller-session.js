// The talk with a SCORM 1.2 LMS in a classic or an accessible course. Its controller sets the status through objAPI;
// the place and the score are sent from here.
var objAPI = null;  // only while a session is open

(function () {
  "use strict";
  let api = null;
  let startedAt = 0;
  let place = null;  // one of the two below

  const read = name => String(api.LMSGetValue(name) ?? "");

  function tell(call, ...values) {
    const answer = api[call](...values);
    KQ_NS.noteLmsCall(api, String(answer) !== "false", call, ...values);
    return answer;
  }

  const numbersIn = text => text.match(/\d+/g)?.map(Number) ?? [];

  // `reached` are the pages up to which the sections were read.
  const placeInCourse = {
    reached: () => znPagesAt.slice(1),
    resume(reached) {
      for (let i = 1; i < znPagesAt.length; i++) znPagesAt[i] = Math.min(reached[i - 1] ?? 0, znPagesTot[i]);
    },
  };
  const placeInSection = {
    reached: () => [znMaxPage],
    resume([reached], page) {
      znThisPage = Math.min(page || 1, znTotPage);
      znMaxPage = Math.min(reached || 1, znTotPage);
    },
  };

  // None before the first answer, and after a pass no lower one: an LMS may judge again by every score.
  function score() {
    const quiz = window.course?.[0];
    if (!quiz?.counts || !quiz.tried()) return {};
    const passedWith = read("cmi.core.lesson_status") === "passed" ? Number(read("cmi.core.score.raw")) || 0 : 0;
    return { "cmi.core.score.min": 0, "cmi.core.score.max": 100, "cmi.core.score.raw": Math.max(quiz.lmsScore(), passedWith) };
  }

  // One digit for each number up to that of the last question here. A section's first one may have any number.
  function resultsText() {
    const length = (window.iFirstQuestion ?? 1) + iQuizTotal;
    return Array.from({ length }, (unused, number) => znQuizScores[number] ?? 0).join("");
  }

  // The saved text "3,0,5|3|0201" holds the pages reached, the number of questions, and their results.
  function send(lastCall) {
    if (!api) return;
    const values = {
      "cmi.suspend_data": [place.reached(), iQuizTotal, resultsText()].join("|"),
      "cmi.core.lesson_location": znThisPage,
      "cmi.core.exit": "suspend",
      "cmi.core.session_time": KQ_NS.lmsTimespan(Date.now() - startedAt),
      ...score(),
    };
    for (const [name, value] of Object.entries(values)) tell("LMSSetValue", name, String(value));
    tell(lastCall, "");
    KQ_NS.logLmsTalk(lastCall === "LMSFinish" ? "end" : "save");
  }

  function resume() {
    KQ_NS.learnerId = read("cmi.core.student_id");  // whose typed answers the browser keeps
    const [, reached = "", questions, results] = /^([\d,]*)\|(\d+)\|([012]*)$/.exec(read("cmi.suspend_data")) ?? [];
    place.resume(numbersIn(reached), numbersIn(read("cmi.core.lesson_location"))[0]);
    // Since then the package may have been updated, and the results be those of other questions.
    const areSameQuestions = Number(questions) === iQuizTotal && results.length === resultsText().length;
    if (areSameQuestions) Object.assign(znQuizScores, [...results].map(Number));
  }

  // A window can vanish without a word, so the LMS is to keep each value at once.
  function setAndCommit(name, value) {
    const answer = tell("LMSSetValue", name, value);
    tell("LMSCommit", "");
    KQ_NS.logLmsTalk("save");
    return answer;
  }

  // A home page calls this at every visit.
  function start(kindOfPlace) {
    if (startedAt) return;
    startedAt = Date.now();
    const found = KQ_NS.findLms()?.API;
    if (found && KQ_NS.isLmsOutdated()) return KQ_NS.reloadAll();
    const isOpen = String(found?.LMSInitialize("")) === "true";
    if (found) KQ_NS.noteLmsCall(found, isOpen, "LMSInitialize");
    KQ_NS.logLmsTalk("start");
    if (!isOpen) return;
    api = found;
    place = kindOfPlace;
    objAPI = { LMSGetValue: read, LMSSetValue: setAndCommit };
    resume();
  }

  function finish() {
    send("LMSFinish");
    api = null;
    objAPI = null;
  }

  window.SCOInit_Advanced = () => start(placeInCourse);
  window.SCOInit_Standard = () => start(placeInSection);
  window.SCOSave = () => send("LMSCommit");
  window.SCOFinish_Advanced = finish;
  window.SCOFinish_Standard = finish;
  addEventListener("pagehide", finish);
  addEventListener("pageshow", event => {
    if (event.persisted && place) KQ_NS.reloadAll();  // the browser has kept the window, but the session is over
  });
})();
