// A learner works through a course of the classic design: the sample course with the pages that this design has.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { eventually, launch } from "./support/browser.mjs";
import { AWKWARD, FramesetLearner } from "./support/older-designs.mjs";
import { MULTI_SCO, SINGLE_SCO } from "./support/sample.mjs";

const browser = await launch();
after(() => browser.close());

const BASICS = ["Rights and duties", "The workshop", "Your own workplace", "Three kinds of hazard", "Find the signs"];
const IN_SEQUENCE = 2;
const QUIZ_SCO = "sections/section_2/sco_2.htm";

async function readBasics(learner) {
  await learner.enter("Unit 1", "Welcome");
  for (const title of BASICS) await learner.next(title);
}

const progressOf = learner => learner.page.locator("img[src*=front_]").evaluateAll(all => all.map(e => /front_(\w+)/.exec(e.src)[1]));
const scoreOf = learner => learner.tab.evaluate(() => course[0].get_score_raw());

describe("a classic course", { concurrency: 3 }, () => {
  test("shows every page that is no question, and its glossary", async t => {
    const learner = await FramesetLearner.visit(t, browser), { page } = learner;
    await learner.sees("What everybody in the workshop");
    await learner.hasButtons("exit");
    await learner.enter("Unit 1", "Welcome");
    await learner.hasButtons("next", "menu");
    assert.equal(await page.locator("#mainTitle").innerText(), "Unit 1: Basics");
    await learner.next("Rights and duties");
    await learner.next("The workshop");
    await page.getByAltText("The workshop with its signs").waitFor();

    await learner.next("Your own workplace");
    await page.locator("textarea").fill("Wet <floors>");
    const printable = await learner.opensWindow(page.getByRole("link", { name: "Printable version" }));
    await printable.getByText("Wet <floors>").waitFor();
    assert.match(await printable.locator("body").innerText(), /Which hazard worries you most\?\s+Your comments:/);
    assert.equal(await printable.locator("textarea").count(), 0);

    await learner.next("Three kinds of hazard");
    await learner.press(learner.text("Lifting"));
    await learner.sees("Bend your knees");
    await learner.press(learner.text("Noise"));
    await learner.sees("Wear ear protection");
    assert.equal(await learner.text("Bend your knees").count(), 0);
    await learner.press(learner.button("back"));
    await learner.arrivesAt("Your own workplace");
    assert.equal(await page.locator("textarea").inputValue(), "Wet <floors>");

    await learner.next("Three kinds of hazard");
    await learner.next("Find the signs");
    await learner.pressArea("The cross", 0.5, 0.4);
    await learner.sees("The first-aid kit hangs");
    await learner.hasButtons("back", "menu");

    const glossary = await learner.opensWindow(learner.bar.locator("a[href*=glossary]"));
    await glossary.locator("#h.inf").click();
    await glossary.getByText("Hazard").click();
    await glossary.getByText("Anything that can cause harm.").waitFor();
  });

  test("opens from its demo page, at once and by the button", async t => {
    const learner = await FramesetLearner.visit(t, browser);
    const demo = new URL("demo.htm", learner.tab.url()).href;
    const [first] = await Promise.all([learner.context.waitForEvent("page"), learner.tab.goto(demo)]);
    const second = await learner.opensWindow(learner.tab.getByRole("button", { name: "Start The Course" }));
    for (const opened of [first, second]) await opened.frameLocator("[name=mainFrame1]").getByText("Unit 1").waitFor();
  });

  for (const [menu, iMenuStyle] of Object.entries({ interactive: 1, traditional: 2 })) {
    test(`opens its sections in sequence from the ${menu} menu, and shows awkward texts as typed`, async t => {
      const learner = await FramesetLearner.visit(t, browser, { awkwardTexts: 1, iMenuStyle, SectionAccess: IN_SEQUENCE, BookmarkPages: 1 });
      await learner.arrivesAt("Safe at Work" + AWKWARD);
      assert.equal(await learner.tab.title(), "Safe at Work" + AWKWARD);
      assert.deepEqual(await learner.entries().allInnerTexts(), ["Unit 1: Basics" + AWKWARD]);
      await learner.text("Unit 3").hover();
      if (menu === "interactive") await learner.sees("Five questions on what you have learnt." + AWKWARD);

      await learner.enter("Unit 1", "Welcome" + AWKWARD);
      assert.equal(await learner.page.locator("#mainTitle").innerText(), "Unit 1: Basics" + AWKWARD);
      assert.ok((await learner.button("next").locator("img").getAttribute("alt")).endsWith(AWKWARD));
      await learner.next(BASICS[0]);
      await learner.toMenu();
      assert.deepEqual([await learner.entries().count(), await progressOf(learner)], [1, ["half", "empty"]]);

      await learner.enter("Unit 1", BASICS[0]);
      assert.deepEqual(learner.asked, ["Return to page 2 of 6?\n\nSelect Cancel to start again from page 1."]);
      for (const title of BASICS.slice(1)) await learner.next(title);
      await learner.toMenu();
      assert.deepEqual(await progressOf(learner), ["full", "empty"]);
      await learner.enter("Unit 3", "Smoke in the store");
    });

    test(`keeps long titles clear of the logo in the ${menu} menu`, async t => {
      const learner = await FramesetLearner.visit(t, browser, { iMenuStyle });
      await learner.arrivesAt("Safe at Work");
      const logo = await learner.page.locator("#pageLogo").boundingBox();
      const titles = await learner.page.getByText("Safe at Work").all();
      assert.equal(titles.length, 2);
      for (const title of titles) {
        await title.evaluate(element => element.append(" for new employees in the workshop and in the warehouse"));
        const { x, width } = await title.boundingBox();
        assert.ok(x + width <= logo.x, `a title ends at ${x + width}, the logo begins at ${logo.x}`);
      }
    });

    test(`of the editor lists its sections in the ${menu} menu`, async t => {
      const learner = await FramesetLearner.visit(t, browser, { awkwardTexts: 1, iMenuStyle, FullCourse: 0 });
      await eventually(() => learner.entries().allInnerTexts(), ["Unit 1: Basics" + AWKWARD, "Unit 3: Quiz" + AWKWARD]);
    });
  }

  for (const hand of ["mouse", "keyboard"]) {
    test(`counts right answers by ${hand}, and opens a locked page after them`, async t => {
      const learner = await FramesetLearner.visit(t, browser, { lockedChoice: -1 }, { hand });
      await learner.press(learner.entries().nth(1));
      await learner.arrivesAt("Smoke in the store");
      await learner.answer();
      await eventually(() => learner.asked, ["Please choose an answer first."]);
      await learner.answer("Open the door");
      await learner.sees("Fresh air feeds a fire.");
      await learner.hasButtons("menu");
      await learner.answer("Raise the alarm");
      await learner.sees("Right: warn everybody.");
      assert.equal(await scoreOf(learner), 1);

      await learner.next("Dressed for the job");
      await learner.answer("A helmet", "A long scarf", "Safety shoes");
      await learner.sees("Not quite.");
      await learner.answer("A long scarf");  // which takes its tick away
      await learner.sees("Yes, both protect you.");
      assert.equal(await scoreOf(learner), 2);
    });
  }

  test("gives the last word after the last wrong answer, and lets the learner go on", async t => {
    const learner = await FramesetLearner.visit(t, browser, { lockedChoice: -1 });
    await learner.enter("Unit 3", "Smoke in the store");
    await learner.answer("Open the door");
    await learner.answer("Fetch your things");
    const [own, last] = await Promise.all(["Things can be", "The alarm always"].map(words => learner.text(words).boundingBox()));
    assert.ok(own.y + own.height <= last.y, "the two texts overlap");
    await learner.next("Dressed for the job");
    await learner.answer("A helmet");
    await learner.answer("A long scarf");
    await learner.sees("A helmet and safety shoes.");
    assert.equal(await scoreOf(learner), 0);
  });

  test("gives the verdict of an answer that has no feedback", async t => {
    const learner = await FramesetLearner.visit(t, browser, { withoutResponses: 1 });
    await learner.enter("Unit 3", "Smoke in the store");
    await learner.answer("Open the door");
    await learner.sees("That is not correct.");
    await learner.answer("Raise the alarm");
    await learner.sees("That is correct.");
  });

  test("as one SCO is incomplete, keeps its progress and score, and is completed", async t => {
    const headers = { "Permissions-Policy": "unload=()" };
    const learner = await FramesetLearner.attend(t, browser, { PublishType: SINGLE_SCO, SectionAccess: IN_SEQUENCE }, { headers });
    await readBasics(learner);
    await learner.hasStatus("incomplete");
    await learner.comeBack();

    await learner.enter("Unit 3", "Smoke in the store");
    await learner.answer("Raise the alarm");
    await learner.hasStatus("incomplete", "50");
    await learner.comeBack();

    await learner.enter("Unit 3", "Smoke in the store");
    await learner.next("Dressed for the job");
    await learner.hasStatus("completed", "50");
    await learner.answer("A helmet", "Safety shoes");
    await learner.hasStatus("completed", "100");
    assert.equal(learner.lms.finishes, 2);
    // The browser's own word on that header.
    learner.errors.splice(0, Infinity, ...learner.errors.filter(error => !/Permissions policy violation/.test(error)));
  });

  test("as one SCO counts no results of an earlier package with other questions", async t => {
    const learner = await FramesetLearner.attend(t, browser, { PublishType: SINGLE_SCO });
    await learner.arrivesAt("Safe at Work");
    await learner.leave();
    await eventually(() => learner.lms.cmi.suspend_data, "0,0|2|000");
    learner.lms.cmi.suspend_data = "6,0|4|02222";
    await learner.open(learner.lms.url);
    await eventually(() => progressOf(learner), ["full", "empty"]);
    await learner.enter("Unit 3", "Smoke in the store");
    await learner.answer("Raise the alarm");
    await learner.hasStatus("incomplete", "50");
  });

  test("as several SCOs counts no results from before an update that gave its questions other numbers", async t => {
    const settings = { PublishType: MULTI_SCO, earlierQuestions: 1 };
    const learner = await FramesetLearner.attend(t, browser, settings, { launch: QUIZ_SCO });
    await learner.arrivesAt("Smoke in the store");
    await learner.leave();
    await eventually(() => learner.lms.cmi.suspend_data, "1|3|00000");
    learner.lms.cmi.suspend_data = "1|3|0220";
    await learner.open(learner.lms.url);
    await learner.answer("Raise the alarm");
    await learner.hasStatus("incomplete", "33");
  });

  test("as several SCOs opens a section again where it was left", async t => {
    const settings = { PublishType: MULTI_SCO, awkwardTexts: 1, ExitButtonMode: 2 };
    const learner = await FramesetLearner.attend(t, browser, settings, { launch: "sections/section_1/sco_1.htm" });
    await learner.arrivesAt("Welcome");
    assert.equal(await learner.page.locator("#mainTitle").innerText(), "Unit 1: Basics" + AWKWARD);
    await learner.hasStatus("incomplete");
    for (const title of BASICS.slice(0, 2)) await learner.next(title);
    await eventually(() => learner.lms.cmi.core.lesson_location, "3");
    await learner.comeBack();

    await learner.arrivesAt(BASICS[1]);
    await learner.hasButtons("back", "next");
    for (const title of BASICS.slice(2)) await learner.next(title);
    await learner.hasStatus("completed");
    await learner.hasButtons("back", "exit");
  });

  test("as several SCOs lifts a lock when its page is left unanswered", async t => {
    const learner = await FramesetLearner.attend(t, browser, { PublishType: MULTI_SCO, lockedList: -1 }, { launch: QUIZ_SCO });
    await learner.next("Dressed for the job");
    await learner.press(learner.button("back"));
    await learner.arrivesAt("Smoke in the store");
    await learner.hasButtons("next", "exit");
  });

  test("as several SCOs locks a page too, and never takes back a pass", async t => {
    const settings = { PublishType: MULTI_SCO, lockedChoice: -1, PassMark: 2, RecordScore: 3 };
    const learner = await FramesetLearner.attend(t, browser, settings, { launch: QUIZ_SCO, masteryScore: 1 });
    await learner.arrivesAt("Smoke in the store");
    await learner.hasButtons("exit");
    await learner.answer("Raise the alarm");
    await learner.next("Dressed for the job");
    await learner.comeBack();
    await learner.hasStatus("passed", "50");

    await learner.arrivesAt("Dressed for the job");
    await learner.press(learner.button("back"));
    await learner.arrivesAt("Smoke in the store");
    await learner.answer("Open the door");
    await eventually(() => learner.lms.cmi.suspend_data, "2|2|010");
    await learner.hasStatus("passed", "50");
  });
});
