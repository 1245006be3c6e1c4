// Published ZIP files in an LMS that knows of them only what their manifests say.
import assert from "node:assert/strict";
import { execFileSync } from "node:child_process";
import { readdirSync } from "node:fs";
import { join } from "node:path";
import { after, describe, test } from "node:test";
import { choose, fillGaps, orderSteps, sortHabits } from "./support/answers.mjs";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { MULTI_SCO, SINGLE_SCO, buildSample } from "./support/sample.mjs";

const browser = await launch();
after(() => browser.close());

// Publishes the sample course, unpacks it and validates its manifest. Returns the folder and the SCOs.
function importPackage(settings) {
  const published = buildSample({ zipped: 1, LMSOutput: 0, ShowLMSErrors: 1, iBookmarking: 2, ...settings });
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

async function attend(t, folder, sco) {
  const lms = await startLms(folder, sco), learner = await Learner.start(t, browser);
  t.after(lms.close);
  await learner.open(lms.url);
  return { lms, learner };
}

// The last commit and the word that the course has finished reach the LMS in any order.
async function leaveWith(lms, learner, status, score) {
  const finishes = lms.finishes;
  await learner.tab.close();
  await eventually(() => [lms.finishes, lms.cmi.core.lesson_status, lms.cmi.core.score.raw], [finishes + 1, status, score]);
}

// The learner gets four of five right. A PassMark is one more than the right answers that pass.
const SCORINGS = [
  { settings: { PassMark: 5 }, masteryScore: "4", status: "passed" },
  { settings: { PassMark: 6 }, masteryScore: "5", status: "failed" },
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
        // With a mastery score, the LMS itself judges whenever the learner leaves.
        await leaveWith(lms, learner, masteryScore ? "failed" : "incomplete", "1");

        await learner.open(lms.url);
        await reach("Safe or not");
        for (const [answer, next] of [[sortHabits, "When the alarm"], [orderSteps, "Lifting a load"], [fillGaps, "Your result"]]) {
          await answer(learner, true);
          await learner.next(next);
        }
        await learner.sees("You Scored 4 out of 5.");
        await leaveWith(lms, learner, status, "4");
      });
    }
  }

  test("of several SCOs gives a section without questions no pass mark and no score", async t => {
    const { folder, scos } = importPackage({ PublishType: MULTI_SCO, PassMark: 5 });
    assert.deepEqual(scos.map(sco => sco.masteryScore), ["", "", "4"]);
    const { lms, learner } = await attend(t, folder, scos[0]);
    await learner.arrivesAt("Welcome");
    for (const title of ["Rights and", "The workshop", "Your own", "Compare", "Three kinds", "Find the"]) await learner.next(title);
    await leaveWith(lms, learner, "completed", "");
  });
});
