// Published ZIP files in an LMS that knows of them only what their manifests say.
import assert from "node:assert/strict";
import { execFileSync } from "node:child_process";
import { copyFileSync, cpSync, readFileSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { after, before, describe, test } from "node:test";
import { choose, fillGaps, orderSteps, sortHabits } from "./support/answers.mjs";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { MULTI_SCO, SINGLE_SCO, buildSample } from "./support/sample.mjs";

const browser = await launch();
after(() => browser.close());

// Publishes the sample course, unpacks it and validates its manifest. Returns the folder and the SCOs.
function importPackage(settings) {
  const published = buildSample({ zipped: 1, LMSOutput: 2, ShowLMSErrors: 1, iBookmarking: 2, ...settings });
  const [today] = readdirSync(published), [zip] = readdirSync(join(published, today)), folder = join(published, "unpacked");
  execFileSync("unzip", ["-q", join(published, today, zip), "-d", folder]);
  const xmllint = (...words) => String(execFileSync("xmllint", [...words, "imsmanifest.xml"], { cwd: folder, stdio: "pipe" })).trim();
  xmllint("--noout", "--schema", "adlcp_rootv1p2.xsd");
  const scos = Array.from({ length: Number(xmllint("--xpath", "count(//@identifierref)")) }, (unused, i) => {
    const item = `(//*[@identifierref])[${i + 1}]`, resource = `//*[@identifier=${item}/@identifierref]`;
    return {
      launch: xmllint("--xpath", `concat(${resource}/@xml:base, ${resource}/@href)`),
      masteryScore: xmllint("--xpath", `string(${item}/*[local-name()="masteryscore"])`),
    };
  });
  return { folder, scos };
}

// `earlier` is the session with the package before an update.
async function attend(t, folder, sco, earlier) {
  const lms = await startLms(folder, sco), learner = earlier?.learner ?? await Learner.start(t, browser);
  if (earlier) lms.cmi = earlier.lms.cmi;
  await learner.open(lms.url);
  return { lms, learner };
}

// The last commit and the word that the course has finished reach the LMS in any order.
async function leaveWith(lms, learner, status, score) {
  const finishes = lms.finishes;
  await learner.leave();
  await eventually(() => [lms.finishes, lms.cmi.core.lesson_status, lms.cmi.core.score.raw], [finishes + 1, status, score]);
}

// The learner gets four of five right. A PassMark is one more than the right answers that pass.
const SCORINGS = [
  { settings: { PassMark: 5 }, masteryScore: "80", status: "passed" },
  { settings: { PassMark: 6 }, masteryScore: "100", status: "failed" },
  { settings: { PassMark: 6, StatusMode: 1 }, masteryScore: "", status: "incomplete" },
  { settings: { PassMark: 5, StatusMode: 2 }, masteryScore: "", status: "completed" },
];

describe("a published package", { concurrency: 3 }, () => {
  for (const [kind, PublishType] of Object.entries({ "one SCO": SINGLE_SCO, "several SCOs": MULTI_SCO })) {
    for (const { settings, masteryScore, status } of SCORINGS) {
      test(`of ${kind} resumes its quiz and ends ${status}`, async t => {
        const { folder, scos } = importPackage({ PublishType, ...settings });
        assert.equal(scos.at(-1).masteryScore, masteryScore);
        const { lms, learner } = await attend(t, folder, scos.at(-1));
        const reach = title => PublishType === SINGLE_SCO ? learner.enter("Unit 3: Quiz", title) : learner.arrivesAt(title);

        await reach("Smoke in the store");
        await choose(learner, "Raise the alarm");
        await learner.next("Dressed for the job");
        await choose(learner, "A long scarf");
        await learner.next("Safe or not");
        // With a mastery score, the LMS itself would judge any score when the learner leaves.
        await leaveWith(lms, learner, "incomplete", masteryScore ? "" : "20");

        await learner.open(lms.url);
        await reach("Safe or not");
        for (const [answer, next] of [[sortHabits, "When the alarm"], [orderSteps, "Lifting a load"], [fillGaps, "Your result"]]) {
          await answer(learner, true);
          await learner.next(next);
        }
        await learner.sees("You Scored 4 out of 5.");
        await leaveWith(lms, learner, status, "80");
      });
    }
  }

  test("of several SCOs gives a section without questions no pass mark and no score", async t => {
    const { folder, scos } = importPackage({ PublishType: MULTI_SCO, PassMark: 5 });
    assert.deepEqual(scos.map(sco => sco.masteryScore), ["", "", "80"]);
    const { lms, learner } = await attend(t, folder, scos[0]);
    await learner.arrivesAt("Welcome");
    for (const title of ["Rights and", "The workshop", "Your own", "Compare", "Three kinds", "Find the"]) await learner.next(title);
    await leaveWith(lms, learner, "completed", "");
  });
});

// The first questions of the quiz: the title, and how to answer right or wrong.
const QUESTIONS = [
  ["Smoke in the store", (learner, isRight) => choose(learner, isRight ? "Raise the alarm" : "Fetch your things")],
  ["Dressed for the job", (learner, isRight) => choose(learner, ...isRight ? ["A helmet", "Safety shoes"] : ["A long scarf"])],
  ["Safe or not", sortHabits],
  ["When the alarm", orderSteps],
];

// "+-": the first question right, the second wrong. Ends on the results page.
async function takeQuiz(learner, answers) {
  for (const [i, sign] of [...answers].entries()) {
    const [title, answer] = QUESTIONS[i];
    await learner.jump(3, i + 1);
    await learner.arrivesAt(title);
    await answer(learner, sign === "+");
  }
  await learner.jump(3, 6);
  await learner.arrivesAt("Your result");
}

async function attendQuiz(t, settings, earlier) {
  const { folder, scos } = importPackage(settings), session = await attend(t, folder, scos.at(-1), earlier);
  await session.learner.arrivesAt("");
  return session;
}

describe("an updated package", { concurrency: 3 }, () => {
  const THREE_OF_THREE = { PublishType: MULTI_SCO, quizLength: 3, PassMark: 4 };
  const FOUR = { PublishType: SINGLE_SCO, quizLength: 4 };
  // A session is the package's settings, the answers, the score on the results page, and status and score in the LMS.
  for (const [rule, ...sessions] of [
    ["keeps the results when questions were added to an earlier section",
      [THREE_OF_THREE, "++", "2 out of 3", "incomplete", ""],
      [{ ...THREE_OF_THREE, earlierQuestions: 2, iLockMode: 1 }, "", "2 out of 3", "incomplete", ""]],
    ["counts no question that was cut",
      [FOUR, "++++", "4 out of 4", "incomplete", "100"],
      [{ ...FOUR, quizLength: 2 }, "", "2 out of 2", "incomplete", "100"]],
    ["keeps a pass although the mark has risen above its score",
      [{ ...FOUR, PassMark: 3 }, "++--", "2 out of 4", "passed", "50"],
      [{ ...FOUR, PassMark: 5 }, "+---", "1 out of 4", "passed", "100"]],
  ]) {
    test(rule, async t => {
      let earlier;
      for (const [settings, answers, shown, status, score] of sessions) {
        const { lms, learner } = await attendQuiz(t, settings, earlier);
        await takeQuiz(learner, answers);
        await learner.sees(`You Scored ${shown}.`);
        await leaveWith(lms, learner, status, score);
        earlier = { lms, learner };
      }
    });
  }
});

// The first three questions were answered right, wrong and right.
describe("after an update, an answer belongs to its question where it was", { concurrency: 3 }, () => {
  const TITLES = [...QUESTIONS.map(([title]) => title), "Lifting a load"], [FIRST, ...OTHERS] = TITLES;
  const former = buildSample({ PublishType: SINGLE_SCO });
  let cmi;
  before(async () => {
    const { lms, learner } = await attend({ after() {} }, former, {});
    await learner.arrivesAt("");
    await takeQuiz(learner, "+-+");
    await learner.leave();
    await eventually(() => lms.finishes, 1);
    ({ cmi } = lms);
    await learner.context.close();
  });

  for (const [change, results, { titles = TITLES, section = 3, sco, isWindowOld, ...settings } = {}] of [
    ["reworded", ".-+.."],
    ["corrected", ".-+.."],
    ["replaced", ".-+.."],
    ["added", ".+-+..", { titles: ["Before you start", ...TITLES] }],
    ["deleted", "-+..", { titles: OTHERS }],
    ["moved", "-+..+", { titles: [...OTHERS, FIRST] }],
    ["moved", "-+..+", { titles: [...OTHERS, FIRST], isWindowOld: true }],
    ["sectionMoved", "+-+..", { section: 1 }],
    ["made a SCO of its own", "+-+..", { PublishType: MULTI_SCO, sco: { launch: "sections/section_3/sco_3.htm" } }],
  ]) {
    test(change + (isWindowOld ? ", while the browser keeps the old course window" : ""), async t => {
      const folder = buildSample({ PublishType: SINGLE_SCO, ...!sco && { [change]: 1 }, ...settings });
      if (isWindowOld) copyFileSync(join(former, "index.htm"), join(folder, "index.htm"));
      const { learner } = await attend(t, folder, sco, { lms: { cmi } });
      await learner.arrivesAt("");
      let found = "";
      for (const [i, title] of titles.entries()) {
        await learner.jump(section, i + 1);
        await learner.arrivesAt(title);
        found += await learner.page.locator("html").evaluate(() => ".-+"[parent.course[0].results[iPage] ?? 0]);
      }
      assert.equal(found, results);
    });
  }
});

// The browser may keep every file of the course for an hour, but the one that is `fresh`.
for (const [kept, fresh, visits] of [
  ["its page", "index.htm"],
  ["the course window", "sections/section_3/page_1.htm"],
  ["the course window", "sections/section_3/page_1.htm", "no visits"],  // Firefox, when it guards against tracking
]) {
  test(`after an update, an answer counts although the browser keeps ${kept} from before${visits ? ` and tells of ${visits}` : ""}`, async t => {
    const settings = { PublishType: SINGLE_SCO, PassMark: 6, StatusMode: 1 }, folder = buildSample(settings);
    const { lms, learner } = await attend(t, folder, { routes: { ["/" + fresh]: () => readFileSync(join(folder, fresh)) } });
    await learner.arrivesAt("");
    await takeQuiz(learner, "-");
    await leaveWith(lms, learner, "incomplete", "0");
    lms.cmi = { core: { score: {} } };  // somebody else sits down at this computer
    cpSync(buildSample({ ...settings, reworded: 1 }), folder, { recursive: true });
    if (visits) await learner.context.addInitScript(() => { performance.getEntriesByType = () => []; });
    await learner.open(lms.url);
    await learner.arrivesAt("");
    await learner.jump(3, 1);
    await learner.arrivesAt("Smoke in the store");
    await choose(learner, "Raise the alarm");
    await leaveWith(lms, learner, "incomplete", "20");
  });
}

test("a question that was moved earns one point, although the browser keeps the old course window", async t => {
  const [former, folder] = [{}, { moved: 1 }].map(change => buildSample({ PublishType: SINGLE_SCO, ...change }));
  copyFileSync(join(former, "index.htm"), join(folder, "index.htm"));
  const { learner } = await attend(t, folder);
  await learner.arrivesAt("");
  await learner.jump(3, 5);
  await learner.arrivesAt("Smoke in the store");
  await choose(learner, "Raise the alarm");
  await learner.next("Your result");
  await learner.sees("You Scored 1 out of 5.");
});

test("an LMS that once refuses to tell the results costs none", async t => {
  const { lms, learner } = await attendQuiz(t, { PublishType: SINGLE_SCO });
  await takeQuiz(learner, "++");
  await leaveWith(lms, learner, "incomplete", "40");
  lms.untold = { name: "suspend_data", refusals: 1 };
  await learner.open(lms.url);
  await learner.arrivesAt("");
  await takeQuiz(learner, "");
  await learner.sees("You Scored 2 out of 5.");
});

test("an increasing score shows the last answers, and gives the LMS the highest score held, also after a pause", async t => {
  const settings = { PublishType: SINGLE_SCO, quizLength: 4, PassMark: 4, RecordScore: 2 };
  const first = await attendQuiz(t, settings);
  await takeQuiz(first.learner, "++");
  await takeQuiz(first.learner, "--");
  await first.learner.sees("You Scored 0 out of 4.");
  await leaveWith(first.lms, first.learner, "incomplete", "");

  const { lms, learner } = await attendQuiz(t, settings, first);
  await takeQuiz(learner, "--+-");
  await learner.sees("You Scored 1 out of 4.");
  await leaveWith(lms, learner, "failed", "50");
});
