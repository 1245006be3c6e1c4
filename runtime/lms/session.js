// The talk with a SCORM 1.2 LMS: what is read at the start, and what is sent at changes and at the end.
(function () {
  "use strict";
  const SECOND = 1000, MINUTE = 60_000;
  let api = null;  // only while a session is open
  let isMoodle = false;  // which says "true" to what never arrives, and then sends it no more
  let report = null;
  let startedAt = 0;
  let timeTold = 0;  // in milliseconds since then
  let nextTry = 0;   // the timer after a refusal
  let isRefusing = false;  // and the learner knows
  let isKept = true;    // what was sent last, and nothing waits for the server
  let missedSince = 0;  // the server, while something does
  let hasHeld = false;  // the last try the window, for nothing
  let wait = 0;         // after such tries: ever longer, until the next change
  let question = null;  // to the server, whether it answers at all; while there is no answer
  let askedAt = 0;
  const unread = new Set();  // the values that the LMS would not give
  let wasAchieved = false;   // in an earlier session
  let taken = new Map();  // what it knows, by name

  // The answer as a text; null where the LMS throws, which must not stop the course.
  function ask(call, ...values) {
    try {
      return String(api[call](...values) ?? "");
    } catch {
      return null;
    }
  }

  function accepts(call, ...values) {
    const isAccepted = !["false", null].includes(ask(call, ...values));
    KQ_NS.noteLmsCall(api, isAccepted, call, ...values);
    return isAccepted;
  }

  // A refusal may be a moment's, so where no later call would make up for it, the LMS is asked twice.
  const insists = (...call) => accepts(...call) || accepts(...call);

  // Null where the LMS refuses, which it says by an empty answer with a general error behind it. A value that was never
  // set may have another error.
  function readOnce(name) {
    const value = ask("LMSGetValue", name);
    return value === "" && ask("LMSGetLastError") === "101" ? null : value;
  }

  const readTwice = name => readOnce(name) ?? readOnce(name);

  function read(name) {
    const value = readTwice(name);
    if (value === null) {
      unread.add(name);
      KQ_NS.noteLmsCall(api, false, "LMSGetValue", name);
    }
    return value ?? "";
  }

  const LOSS = "did not keep all of your results";

  function complain(text) {
    if (bShowErrorMsg) alert(`The learning management system ${text}.`);
  }

  // While the learner stays, the time follows once a minute, so that not every change sends it anew.
  function sessionTime(isEnd) {
    const time = Date.now() - startedAt;
    if (isEnd || time - timeTold >= MINUTE) timeTold = time;
    return KQ_NS.lmsTimespan(timeTold);
  }

  // How far the learner has come.
  const progress = isEnd => ({
    "cmi.suspend_data": course[0].toText(),
    "cmi.core.lesson_location": course[0].page,
    "cmi.core.session_time": sessionTime(isEnd),
  });

  // What the LMS does not know yet. A call can take it seconds.
  function valuesToSend(isEnd) {
    const values = Object.entries({ "cmi.core.exit": "suspend", ...progress(isEnd), ...report.update() });
    // What could not be read may be a pass, and only another one may overwrite it.
    const mayGo = name => (report.isAchieved() && !wasAchieved) || !unread.has(name);
    const isDue = ([name, value]) => taken.get(name) !== value && mayGo(name);
    // Some LMSs make the grade when the status comes, of the score that they have then.
    if (values.filter(isDue).some(([name]) => name === "cmi.core.score.raw")) taken.delete("cmi.core.lesson_status");
    return values.filter(isDue);
  }

  // The last call makes the LMS keep the values. What it refuses goes out again with the next change, or at the end;
  // after the first refusal also in a minute, and as often as nothing is kept, for a network may be away for long.
  function send(lastCall) {
    if (!api) return;
    const isEnd = lastCall === "LMSFinish";
    const values = valuesToSend(isEnd);
    if (!values.length && !isEnd) return;
    const takes = isEnd ? insists : accepts;
    const begin = Date.now();
    const areTaken = values.map(([name, value]) => {
      const isTaken = takes("LMSSetValue", name, String(value));
      taken.set(name, isTaken ? value : null);
      return isTaken;
    });
    // Of a hidden page, an LMS may say "true" without waiting for its server. That ends no trouble, unless it was that the
    // server was away.
    const isSure = !document.hidden || isKept || !isRefusing || missedSince > 0;
    isKept = takes(lastCall, "") && isSure;
    missedSince = 0;
    hasHeld = !isKept && Date.now() - begin > SECOND;
    if (hasHeld) wait = 2 * wait || MINUTE;
    KQ_NS.logLmsTalk(isEnd ? "end" : "save");
    if (!isKept) taken.clear();
    const wasRefusing = isRefusing;
    isRefusing = !isKept || areTaken.includes(false);
    clearTimeout(nextTry);
    const isNew = isRefusing && !wasRefusing;
    if (isNew || !isKept) nextTry = setTimeout(saveOnceSeen, wait || MINUTE);
    if (isNew) complain(LOSS);
  }

  // An absence of a moment is not worth a message.
  function missServer() {
    if (!api || isRefusing) return;
    missedSince ||= Date.now();
    if (Date.now() - missedSince < 2 * MINUTE) return;
    isRefusing = true;
    complain(LOSS);
  }

  // On a dead network, a call may hold the window for minutes. Once one did, the server is asked first, which holds
  // nothing. Moodle's always is, and has to answer without an error. One question at a time: each may take a connection
  // for minutes, and a browser has few.
  function save() {
    if (!hasHeld && !isMoodle) return send("LMSCommit");
    if (!isRefusing && Date.now() - askedAt > 5 * MINUTE) missedSince = 0;  // it asks each minute, unless it sleeps
    isKept = !api || !valuesToSend(false).length;
    if (isKept) return;
    clearTimeout(nextTry);
    nextTry = setTimeout(saveOnceSeen, MINUTE);
    if (question && Date.now() - askedAt < 30 * SECOND) return;  // its answer will do for this, too
    askedAt = Date.now();
    question?.abort();
    question = new AbortController();
    const { signal } = question;
    const hear = isThere => {
      if (!signal.aborted) question = null;
      if (isThere) send("LMSCommit");
      else missServer();
    };
    fetch(location, { method: "HEAD", cache: "no-store", redirect: "manual", signal })
      .then(({ status }) => hear(!isMoodle || status < 500), () => hear(false));
  }

  // Whether what is sent now overwrites no earlier results and no pass. Some LMSs refuse to tell what was never set.
  function isNothingAtRisk(status) {
    if (status === "not attempted" || read("cmi.core.entry") === "ab-initio") return true;
    return !report.isAchieved() && !unread.has("cmi.core.lesson_status") && !unread.has("cmi.suspend_data");
  }

  function resume() {
    KQ_NS.learnerId = read("cmi.core.student_id");
    course[0].fromText(read("cmi.suspend_data"));
    course[0].page = Number(read("cmi.core.lesson_location")) || 1;
    const status = read("cmi.core.lesson_status");
    const [max, credit] = ["cmi.core.score.max", "cmi.core.credit"].map(readTwice);
    report = new KQ_NS.Report(course[0], status, { raw: read("cmi.core.score.raw"), max, credit });
    wasAchieved = report.isAchieved();
    // Where values were just never set, all go out with the first change, so that the LMS can tell them the next time.
    if (unread.size && isNothingAtRisk(status)) unread.clear();
    else taken = new Map(Object.entries(progress()));
  }

  const missLms = () => complain("cannot be reached: your results will not be kept");

  // The browser may ask whether to send a form again, and the learner refuse. While it asks, timers stand still, so only
  // the second one counts from the answer.
  function reloadLms() {
    api = null;
    KQ_NS.reloadAll();
    setTimeout(() => setTimeout(missLms, 20 * SECOND), SECOND);
  }

  // The home page calls this at every visit.
  function start() {
    if (startedAt) return;
    startedAt = Date.now();
    const lms = KQ_NS.findLms();
    if (lms && KQ_NS.isLmsOutdated()) return reloadLms();
    api = lms?.API;
    isMoodle = lms && KQ_NS.isMoodle(lms);
    const opens = () => ask("LMSInitialize", "") === "true";
    const isOpen = api && (opens() || opens());
    if (api) KQ_NS.noteLmsCall(api, isOpen, "LMSInitialize");
    if (isOpen) resume();
    KQ_NS.logLmsTalk("start");
    // After the browser's Back, many an LMS begins a new session only when its own page is loaded anew, too.
    const mayHelp = api && globalThis.frameElement?.isRestored;
    delete globalThis.frameElement?.isRestored;
    if (isOpen) return;
    if (mayHelp) return reloadLms();
    api = null;
    missLms();
  }

  function finish() {
    send("LMSFinish");  // which commits too; a commit of its own fails in a window that is closing
    api = null;
  }

  // Every change is sent, since a window can vanish without a word. The course window first lets the learner see it.
  KQ_NS.whenSeen = save => save();
  function saveOnceSeen() {
    if (api) KQ_NS.whenSeen(save);
  }
  KQ_NS.saveToLms = () => {
    wait = 0;
    saveOnceSeen();
  };
  // Not where it refuses a value, or holds the window again and again: each look at another window would then do so, too.
  KQ_NS.saveBeforeSleep = () => {
    if (!isRefusing || (!isKept && wait <= MINUTE)) save();
  };
  KQ_NS.isSaved = () => {
    if (!isKept) save();
    return isKept;
  };
  globalThis.SCOInit_Single = start;
  globalThis.SCOInit_Multi = start;
  globalThis.SCOFinish_Single = finish;
  globalThis.SCOFinish_Multi = finish;
})();
