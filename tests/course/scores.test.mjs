// Score, status and the saved text, without a browser: the course's own script against scorm-again.
import assert from "node:assert/strict";
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { test } from "node:test";
import vm from "node:vm";
import { Scorm12API } from "scorm-again/scorm12";
import { leaveUntold } from "./support/lms.mjs";
import { SCRIPTS } from "./support/sample.mjs";

const SCRIPT = readFileSync(join(SCRIPTS, "yui/build/kq-index/KQ-Index-min.js"));

// Three letters for each number, as the publish makes them from titles and questions.
const marksOf = numbers => numbers.map(n => [676, 26, 1].map(unit => String.fromCharCode(97 + n / unit % 26)).join("")).join("");

// Starts a course of two sections with two pages each, with the LMS data that an earlier session left. `asked` tells the
// questions apart, in their order, and `titles` the sections. `broken` names a call that throws,
// and `visit` is what the browser says of how the LMS's page came.
function session({
  code = 0, questions = 3, asked = Array.from({ length: questions }, (unused, i) => i + 1), passMark = code ? 2 : -1, open = 2,
  titles = [1, 2], iRecordScore, iFirstQuestion, after, credit, broken, busy, untold, core,
  visit, isMoodle,
} = {}) {
  const API = new Scorm12API({ logLevel: "NONE" }), complaints = [], logged = [], later = [], waits = [];
  const network = { isDead: false, status: 200, heldFor: 0 };  // in milliseconds, all calls together
  if (broken) API[broken] = () => { throw new Error("offline"); };
  if (busy) refuseOnce(API, busy);
  if (untold) leaveUntold(API, untold);
  if (core) refuseWhatIsUnset(API, core);
  if (after) {
    const { suspend_data, core: { lesson_status, score } } = after.API.renderCMIToJSONObject().cmi;
    API.loadFromJSON({ cmi: { suspend_data, core: { credit, lesson_status, score } } }, "");
  }
  API.cmi.core.student_id = "4711";
  API.cmi.core.student_name = "Ann";
  const window = vm.createContext({
    API, iRecordScore, iFirstQuestion, progressMarks: [marksOf(titles), marksOf(asked)],
    bShowErrorMsg: true, alert: text => complaints.push(text),
    console: { debug: line => logged.push(line) },
    setTimeout: (run, wait) => waits.push(wait) && later.push(run), clearTimeout: () => later.pop(),
    Date: { now: () => Date.now() + network.heldFor }, AbortController,
    location: { reload() { this.isAnew = true; } }, performance: { getEntriesByType: () => [visit] }, document: {},
    ...isMoodle && { mod_scorm_useBeaconAPI: false },
    fetch: () => ({ then: (reached, lost) => network.isDead ? lost() : reached(network) }),
  });
  vm.runInContext(`var parent = globalThis, top = parent; ${SCRIPT}
    var course = [new _manifest("", "", "", ${open}, ${questions}, ${passMark}, -1, -1, -1, ${code}, 1, 1, 0, true),
                  new _section("", "", 2, 0, 0, 0, 0, 0, 0), new _section("", "", 2, 0, 0, 0, 0, 0, 0)];
    SCOInit_Single();`, window);
  const state = window.course[0];
  return {
    API, window, state, complaints, logged, later, waits, network,
    // "1+ 2-+": a visit to question 1 with a right answer, then one to question 2 with a wrong and a right one.
    answer(visits) {
      for (const [, question, tries] of visits.matchAll(/(\d+)([-+]*)/g)) {
        state.visit(1, 1);
        for (const sign of tries) state.set_score_individual(Number(question), sign === "+" ? 2 : 1);
        if (!tries) state.set_score_individual(Number(question), 0);
      }
    },
    reported: () => `${API.cmi.core.lesson_status} ${API.cmi.core.score.raw}`.trim(),
  };
}

const rightAnswers = count => Array.from({ length: count }, (_, i) => `${i + 1}+`).join(" ");

for (const [rule, settings, visits, expected] of [
  ["no score goes out before the first answer", { code: 6 }, "1 2", "incomplete"],
  ["the first visit counts", { code: 4 }, "1- 1+ 2+ 2-", "incomplete 33"],
  ["a second try on the same visit belongs to it", { code: 4 }, "1-+", "incomplete 33"],
  ["a score never falls", { code: 5 }, "1- 1+ 1-", "incomplete 33"],
  ["the latest answer counts", { code: 6 }, "1+ 1-", "incomplete 0"],
  ["a visit without an answer changes nothing", { code: 6 }, "1+ 1", "incomplete 33"],
  ["right answers that were never held together make no score", { code: 5 }, "1+ 1- 2+", "incomplete 33"],
  ["a question of another SCO does not count", { code: 6, iFirstQuestion: 2 }, "1+ 2+ 5+", "incomplete 33"],
  ["no score goes out that a mastery score would fail too early", { code: 3 }, "1+ 2-", "incomplete"],
  ["failed only once all were tried", { code: 3 }, "1+ 2- 3-", "failed 33"],
  ["failed can become passed", { code: 3 }, "1+ 2- 3- 2+", "passed 67"],
  ["a pass never falls back", { code: 3 }, "1+ 2+ 2- 1-", "passed 67"],
  ["completed at the pass mark", { code: 5 }, "1+ 2+", "completed 67"],
  ["never failed where the status is completed", { code: 6 }, "1- 2- 3-", "incomplete 0"],
  ["passed at the pass mark", { code: 7 }, "1+ 3+", "passed 67"],
  ["never failed where it stays incomplete", { code: 9 }, "1- 2- 3-", "incomplete 0"],
  ["without a pass mark the record mode decides", { iRecordScore: 2 }, "1+ 1-", "incomplete 33"],
  ["a score that is not to be recorded", { iRecordScore: 0 }, "1+", "incomplete"],
  ["in a long quiz, too, a near miss stays below the mark", { code: 9, questions: 300, passMark: 200 }, rightAnswers(199), "incomplete 66"],
  ["and so does no right answer at all", { code: 9, questions: 300, passMark: 1 }, "1-", "incomplete 0"],
]) {
  test(rule, () => {
    const course = session(settings);
    course.answer(visits);
    assert.equal(course.reported(), expected);
    assert.deepEqual(course.complaints, []);
  });
}

test("a pass outlasts wrong answers in later sessions", () => {
  const first = session({ code: 3 });
  first.answer("1+ 2+");
  const second = session({ code: 3, after: first });
  second.answer("1- 2- 3-");
  assert.equal(second.reported(), "passed 67");
  assert.equal(second.state.get_score_raw(), 0);
});

for (const [rule, before, answersBefore, now, answers, expected] of [
  ["a pass keeps its score when a question is added", { code: 3 }, "1+ 2+ 3+", { code: 3, questions: 4 }, "4", "passed 100"],
  ["a pass with a score below the new mark is not judged again", { code: 3 }, "1+ 2+", { code: 3, passMark: 3 }, "3", "passed 100"],
  ["and keeps it where the LMS no longer judges", { code: 3 }, "1+ 2+", { code: 3, passMark: 3, credit: "no-credit" }, "3", "passed 67"],
  ["a better score follows a pass", { code: 3 }, "1+ 2+", { code: 3, questions: 4 }, "1+ 2+ 3+", "passed 75"],
  ["an old failure is no longer judged", { code: 3 }, "1+ 2- 3-", { code: 3, questions: 4 }, "1+", "incomplete"],
  ["a pass with fewer right answers than an old failure counts", { code: 3, passMark: 3 }, "1+ 2+ 3-", { code: 3, questions: 1, passMark: 1 }, "1+", "passed 100"],
  ["the highest score goes with its questions", { code: 5, passMark: 3 }, "1+ 2+", { code: 5, asked: [4, 5, 6] }, "1-", "incomplete 0"],
  ["a point goes where its question goes", { code: 6 }, "1+ 2-", { code: 6, asked: [3, 2, 1] }, "1+", "completed 67"],
  ["and a new question has none", { code: 6 }, "1+ 2-", { code: 6, asked: [4, 2, 3] }, "3+", "incomplete 33"],
  ["the copy of a question that went has no point of it", { code: 5, asked: [1, 2, 1] }, "1+", { code: 5, questions: 2, asked: [2, 1] }, "1+", "incomplete 50"],
  ["and is not wrong for good", { code: 4, asked: [1, 2, 1] }, "1-", { code: 4, questions: 2, asked: [2, 1] }, "1+ 2+", "completed 100"],
  ["but keeps what both had", { code: 6, asked: [1, 2, 1], passMark: 3 }, "1+ 3+", { code: 6, questions: 2, asked: [2, 1] }, "1+", "completed 100"],
]) {
  test(`after an update, ${rule}`, () => {
    const first = session(before);
    first.answer(answersBefore);
    const second = session({ ...now, after: first });
    second.answer(answers);
    assert.equal(second.reported(), expected);
  });
}

test("a pass from a package that counted in questions keeps its grade", () => {
  const first = session({ code: 3 });
  first.answer("1+ 2+ 3+");
  Object.assign(first.API.cmi.core.score, { raw: "3", max: "3" });
  const second = session({ code: 3, questions: 4, after: first });
  second.answer("4-");
  assert.deepEqual([second.reported(), second.API.cmi.core.score.max], ["passed 100", "100"]);
});

test("a new section in front of one that was read is unread", () => {
  const first = session();
  for (const page of [1, 2]) first.state.visit(1, page);
  const second = session({ titles: [3, 1], after: first });
  assert.deepEqual([1, 2].map(section => second.window.course[section].reached), [0, 2]);
  for (const page of [1, 2]) second.state.visit(2, page);
  assert.equal(second.reported(), "incomplete");
});

test("the results of 600 questions fit into an LMS", () => {
  const settings = { code: 6, questions: 600, passMark: 600 }, first = session(settings);
  first.answer(rightAnswers(599));
  assert.deepEqual(first.complaints, []);
  assert.equal(session({ ...settings, after: first }).state.get_score_raw(), 599);
});

for (const [rule, refusals, name, expected] of [
  ["for a moment is asked again", 1, "suspend_data", 2],
  ["for good keeps what it holds", Infinity, "suspend_data", 0],
]) {
  test(`an LMS that refuses to tell a value ${rule}`, () => {
    const first = session({ code: 3 });
    first.answer("1+ 2+");
    const second = session({ code: 3, after: first, untold: { name, refusals } });
    assert.equal(second.state.get_score_raw(), expected);
    second.answer("3-");
    assert.equal(second.reported(), "passed 67");
    assert.equal(session({ code: 3, after: second }).state.get_score_raw(), 2);
  });
}

// `core` is what the LMS tells of a new learner.
function refuseWhatIsUnset(API, core) {
  const { LMSGetValue } = API;
  let value;
  API.loadFromJSON({ cmi: { core } }, "");
  API.LMSGetValue = name => value = LMSGetValue.call(API, name);
  API.LMSGetLastError = () => value === "" ? "101" : "0";
}

for (const core of [{ lesson_status: "not attempted" }, { lesson_status: "incomplete", entry: "ab-initio" }]) {
  test(`an LMS that refuses to tell what was never set keeps the results of a learner who is ${Object.values(core).at(-1)}`, () => {
    const glance = session({ code: 3, core });
    glance.state.visit(0, 1);
    const first = session({ code: 3, core: {}, after: glance });
    first.answer("1+");
    const second = session({ code: 3, core: {}, after: first });
    second.answer("2- 3-");
    assert.equal(second.reported(), "failed 33");
  });
}

test("an LMS that answers null knows no learner", () => {
  const { window } = session({ untold: { name: "student_id", refusals: Infinity, answer: null } });
  assert.equal(window.KQ_NS.learnerId, "");
});

test("a pass that the LMS fails to tell is not overwritten, and one that cannot start is missed once", () => {
  const first = session({ code: 3 });
  first.answer("1+ 2+");
  const second = session({ code: 3, after: first, broken: "LMSGetValue" });
  second.answer("1- 2- 3-");
  assert.deepEqual([second.reported(), second.API.cmi.suspend_data], ["passed 67", first.API.cmi.suspend_data]);
  const third = session({ broken: "LMSInitialize" });
  third.answer("1+");
  assert.match(third.complaints.join("|"), /^[^|]*cannot be reached[^|]*$/);
});

test("reading opens the sections in turn and completes a course without a pass mark", () => {
  const { state, window, reported } = session({ open: 1 });
  state.visit(1, 2);  // stepped back into its end
  state.visit(1, 1);
  assert.equal(window.course[2].open, false);
  state.visit(1, 2);
  assert.equal(window.course[2].open, true);
  state.visit(2, 1);
  assert.equal(reported(), "incomplete");
  state.visit(2, 2);
  assert.equal(reported(), "completed");
});

test("a pass mark of 0 is reached by reading everything, and an LMS that judges by it agrees", () => {
  const { API, state, window, reported } = session({ code: 3, passMark: 0 });
  API.loadFromJSON({ cmi: { student_data: { mastery_score: "0" } } }, "");
  for (const [section, page] of [[1, 1], [1, 2], [2, 1]]) state.visit(section, page);
  assert.equal(reported(), "incomplete");
  state.visit(2, 2);
  assert.equal(reported(), "passed");
  window.SCOFinish_Single();
  assert.equal(reported(), "passed");
});

test("1,000 results fit the saved text and come back, whatever number the first question has", () => {
  const first = session({ code: 1, questions: 1000, iFirstQuestion: 5001 });
  first.answer(Array.from({ length: 1000 }, (_, i) => `${5001 + i}${["+", "-", ""][i % 3]}`).join(" "));
  assert.deepEqual(first.complaints, []);
  assert.ok(first.API.cmi.suspend_data.length < 4096);
  const { state, window } = session({ code: 1, questions: 1000, iFirstQuestion: 5001, after: first });
  assert.deepEqual([state.get_score_raw(), state.tried(), state.results[5002], window.course[1].reached], [334, 667, 1, 1]);
});

test("a saved text of another program is passed over", () => {
  const other = session();
  other.API.LMSSetValue("cmi.suspend_data", '{"page": 7}');
  const { state, window } = session({ after: other });
  assert.deepEqual([state.tried(), window.course[1].reached], [0, 0]);
});

// What is sent while `act` runs: "suspend_data=aab1aac0|aab0|0 LMSCommit".
function sentIn({ API }, act) {
  const calls = [];
  for (const call of ["LMSSetValue", "LMSCommit", "LMSFinish"]) {
    const answer = API[call].bind(API);
    API[call] = (name, value) => {
      calls.push(name ? `${name.split(".").at(-1)}=${value}` : call);
      return answer(name, value);
    };
  }
  act();
  return calls.join(" ");
}

test("only what has changed is sent, and what was refused goes out again", () => {
  const course = session({ code: 6 }), { API, state, window } = course;
  course.answer("1+");
  assert.equal(sentIn(course, () => state.visit(1, 1)), "");
  assert.equal(sentIn(course, () => state.visit(1, 2)), "suspend_data=aab2aac0|aab2aac0aad0|1 lesson_location=2 LMSCommit");
  assert.equal(sentIn(course, () => state.set_score_individual(2, 2)), "suspend_data=aab2aac0|aab2aac2aad0|2 raw=67 lesson_status=completed LMSCommit");

  const { LMSSetValue } = API;
  API.LMSSetValue = name => String(!name.endsWith("raw"));
  state.set_score_individual(3, 2);
  API.LMSSetValue = LMSSetValue;
  assert.equal(sentIn(course, () => state.visit(1, 2)), "raw=100 lesson_status=completed LMSCommit");
  assert.equal(sentIn(course, window.KQ_NS.saveBeforeSleep), "", "a look at another window costs no call");

  // Closing sends what the learner was not shown in time.
  window.KQ_NS.whenSeen = () => {};
  state.visit(1, 1);
  assert.match(sentIn(course, window.SCOFinish_Single), /^lesson_location=1 (session_time=\S+ )?LMSFinish$/);
});

// The LMS refuses the next of these calls.
function refuseOnce(API, call) {
  const answer = API[call];
  API[call] = () => {
    API[call] = answer;
    return "false";
  };
}

test("an LMS that is busy for a moment loses nothing", () => {
  const course = session({ code: 6, busy: "LMSInitialize" }), { API, later, state, window } = course;
  refuseOnce(API, "LMSCommit");
  state.set_score_individual(1, 2);
  assert.match(sentIn(course, later.pop()), /^exit=suspend suspend_data=aab0aac0\|aab2aac0aad0\|1 .*raw=33 lesson_status=incomplete LMSCommit$/);
  window.KQ_NS.whenSeen = () => {};
  state.set_score_individual(2, 2);
  for (const call of ["LMSSetValue", "LMSFinish"]) refuseOnce(API, call);
  window.SCOFinish_Single();
  assert.deepEqual([API.isTerminated(), API.cmi.suspend_data, course.reported()], [true, "aab0aac0|aab2aac2aad0|2", "completed 67"]);
});

// From now on, each commit takes two minutes and keeps nothing.
function keepNothing({ API, network }) {
  API.LMSCommit = () => {
    network.heldFor += 120_000;
    return "false";
  };
}

test("a dead network holds the window for one call, and loses nothing", () => {
  const course = session({ code: 6 }), { API, later, network, state, window: { KQ_NS } } = course, { LMSCommit } = API;
  const ways = [() => later.pop()(), KQ_NS.saveBeforeSleep, KQ_NS.isSaved, () => state.visit(1, 1)];
  for (const [i, way] of ways.entries()) {
    keepNothing(course);
    network.isDead = true;
    state.set_score_individual(1, 1 + i % 2);
    assert.equal(sentIn(course, () => ways.forEach(each => each())), "");
    assert.equal(KQ_NS.isSaved(), false);
    API.LMSCommit = LMSCommit;
    network.isDead = false;
    assert.match(sentIn(course, way), /suspend_data=\S+ .*LMSCommit$/);
    assert.equal(KQ_NS.isSaved(), true);
  }
});

test("Moodle is told nothing while its server is away, and the learner once, after two minutes", () => {
  const course = session({ code: 6, isMoodle: true }), { complaints, later, network, state, window: { KQ_NS, document } } = course;
  const ways = [() => later.pop()(), KQ_NS.saveBeforeSleep, KQ_NS.isSaved, () => state.visit(1, 1)];
  for (const [i, way] of ways.entries()) {
    Object.assign(network, i % 2 ? { isDead: true } : { status: 503 });
    assert.equal(sentIn(course, () => state.set_score_individual(1, 1 + i % 2)), "");
    assert.deepEqual([KQ_NS.isSaved(), complaints.length], [false, i]);
    network.heldFor += 120_000;
    assert.equal(sentIn(course, () => ways.forEach(each => each())), "");
    assert.equal(complaints.length, i + 1);
    Object.assign(network, { isDead: false, status: 200 });
    document.hidden = way === KQ_NS.saveBeforeSleep;
    assert.match(sentIn(course, way), /suspend_data=\S+ .*LMSCommit$/);
    assert.equal(KQ_NS.isSaved(), true);
  }
});

test("a slow server is asked once for several page turns, and is not missed after a sleep", () => {
  const course = session({ code: 6, isMoodle: true }), { complaints, network, state, window } = course, asked = [];
  window.fetch = () => ({ then: (reached, lost) => asked.push({ reached, lost }) });
  state.set_score_individual(1, 2);
  for (const page of [1, 2]) state.visit(1, page);
  assert.equal(asked.length, 1);
  network.heldFor += 3_600_000;
  state.visit(1, 1);
  asked[0].lost();
  assert.deepEqual([asked.length, complaints.length], [2, 0]);
  assert.match(sentIn(course, () => asked[1].reached({ status: 200 })), /suspend_data=\S+ .*LMSCommit$/);
});

test("what an LMS says of a hidden page, without asking its server, ends no trouble", () => {
  for (const isMoodle of [false, true]) {
    const { API, complaints, network, state, window: { KQ_NS, document } } = session({ code: 6, isMoodle });
    API.LMSCommit = () => String(Boolean(document.hidden));
    for (const isDead of [true, false, true]) {
      network.isDead = isDead;
      state.set_score_individual(1, isDead ? 2 : 1);
    }
    network.isDead = false;
    document.hidden = true;
    KQ_NS.saveBeforeSleep();
    document.hidden = false;
    assert.deepEqual([KQ_NS.isSaved(), complaints.length], [false, 1]);
  }
});

test("an LMS that only refuses one value is trusted to keep the others, also of a hidden page", () => {
  const { API, state, window: { KQ_NS, document } } = session({ code: 6 }), { LMSSetValue } = API;
  API.LMSSetValue = (name, value) => name.endsWith("exit") ? "false" : LMSSetValue.call(API, name, value);
  state.set_score_individual(1, 2);
  document.hidden = true;
  state.set_score_individual(2, 2);
  assert.equal(KQ_NS.isSaved(), true);
});

// A closed tab that is opened again may count as an ordinary visit.
test("an LMS page out of the browser's cache is loaded anew, on ordinary visits in Moodle alone, and never twice", () => {
  const typesLoadedAnew = isMoodle => ["back_forward", "navigate", "reload"].filter(type => {
    const { API, window } = session({ isMoodle, visit: { type, transferSize: 0, encodedBodySize: 9 } });
    return !API.isInitialized() && window.location.isAnew;
  });
  assert.deepEqual([true, false].map(typesLoadedAnew), [["back_forward", "navigate"], ["back_forward"]]);
});

test("an LMS that answers but holds the window for nothing is tried ever more seldom, until the next change", () => {
  const course = session({ code: 6 }), { later, state, waits, window: { KQ_NS } } = course;
  keepNothing(course);
  state.set_score_individual(1, 2);
  const minutes = [1, 2, 3].map(() => {
    later.pop()();
    assert.equal(sentIn(course, KQ_NS.saveBeforeSleep), "");
    return waits.at(-1) / 60_000;
  });
  assert.deepEqual([minutes, course.complaints.length], [[2, 4, 8], 1]);
  course.API.LMSCommit = () => "false";  // at once, for a change
  later.pop()();
  keepNothing(course);
  later.pop()();
  assert.equal(waits.at(-1) / 60_000, 16);
  state.set_score_individual(2, 2);
  assert.equal(waits.at(-1), 60_000);
  assert.match(sentIn(course, KQ_NS.saveBeforeSleep), /suspend_data/);
});

test("the LMS is opened and finished once, and a refusal is told", () => {
  const { API, window, answer, complaints } = session({ code: 3 });
  window.SCOInit_Single();
  API.LMSCommit = () => "false";
  answer("1");
  assert.match(complaints.join(), /^The learning management system did not keep all of your results.$/);
  window.SCOFinish_Single();
  assert.ok(API.isTerminated());
  complaints.length = 0;
  window.SCOFinish_Single();
  answer("1+");
  assert.deepEqual(complaints, []);
});

test("the console gets a line for each talk, without the learner, and only a refusal costs a further call", () => {
  const { API, state, window, logged } = session();
  let questions = 0;
  const { LMSGetLastError } = API;
  API.LMSGetLastError = () => {
    ++questions;
    return LMSGetLastError.call(API);
  };
  state.visit(1, 2);
  assert.equal(questions, 0);
  const tooLong = "9".repeat(300);
  state.visit(1, tooLong);
  state.visit(1, 2);
  window.SCOFinish_Single();
  assert.deepEqual([window.KQ_NS.learnerId, questions], ["4711", 1]);
  assert.doesNotMatch(logged.join(), /4711|Ann/);
  assert.equal(logged.length, 5);
  assert.equal(logged[0], "LMS start: LMSInitialize");
  assert.match(logged[1], /^LMS save: .*LMSSetValue cmi.core.lesson_location=2, .*LMSCommit$/);
  assert.equal(logged[2], `LMS save: LMSSetValue cmi.core.lesson_location=${tooLong} (refused, error 405), LMSCommit`);
  assert.match(logged[4], /^LMS end: .*LMSFinish$/);
});
