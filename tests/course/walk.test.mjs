// One walk through the whole sample course, every question answered wrong and then right, in each way to take a course.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { pathToFileURL } from "node:url";
import { choose, fillGaps, orderSteps, sortHabits, submit } from "./support/answers.mjs";
import { eventually, launch, launchFirefox } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { SINGLE_SCO, buildSample } from "./support/sample.mjs";
import { serve } from "./support/server.mjs";
import { startAtMenu } from "./support/visit.mjs";

const [browser, firefox] = await Promise.all([launch(), launchFirefox()]);
after(() => Promise.all([browser.close(), firefox.close()]));
const webCourse = buildSample(), scormCourse = buildSample({ PublishType: SINGLE_SCO, PassMark: 5, iBookmarking: 2, ShowLMSErrors: 1 });

const colours = body => body.evaluate(e => `${getComputedStyle(e).color} on ${getComputedStyle(e).backgroundColor}`);

async function next(learner, title) {
  await learner.next(title);
  await learner.window.locator("[aria-live]", { hasText: title }).waitFor({ state: "attached" });
  // Nothing is cut off, and the frame has no scroll bar of its own.
  const overflow = root => [root.scrollWidth - root.clientWidth, root.scrollHeight - root.clientHeight];
  await eventually(() => learner.page.locator("html").evaluate(overflow), [0, 0]);
}

// After a right answer OK goes, and the keyboard goes on from the feedback: to the bar of the course window.
async function isPraised(learner, praise) {
  await learner.isTold(praise);
  await learner.page.locator(":focus", { hasText: praise }).waitFor();
  await learner.tab.keyboard.press("Tab");
  await learner.window.locator("a:focus").waitFor();
}

async function glossary(learner) {
  const popup = await learner.opensWindow(learner.window.locator("#stdglosslink a"));
  const reader = Object.assign(new Learner(), { tab: popup, hand: learner.hand });
  await popup.locator("#alphabet .inf").first().waitFor();
  assert.deepEqual(await popup.getByRole("button").allTextContents(), ["A", "H", "R"]);
  await reader.press(popup.locator("#r"));
  await reader.press(popup.getByText("R&D"));
  await popup.getByText("The café next door calls it research.").waitFor();
  await popup.close();
}

async function printing(learner) {
  await learner.page.locator("html").evaluate(root => { window.print = () => root.classList.add("printed"); });
  await learner.press(learner.window.locator("#stdprintlink a"));
  await learner.page.locator("html.printed").waitFor();
}

async function colourStyles(learner, nextTitle) {
  const { window, page } = learner;
  async function bothShow(expected, bar) {
    for (const part of [window, page]) await eventually(() => colours(part.locator("body")), expected);
    await eventually(() => window.locator("#navBarID:visible, #stdfooter:visible").evaluateAll(bars => bars.map(e => "#" + e.id)), [bar]);
  }
  // The way into the options is the keyboard's, whatever else the learner has.
  await window.getByText("Show the Accessibility options").press("Enter");
  await learner.press(window.getByRole("link", { name: "White/Black" }));
  await learner.press(window.locator(".fnt_max"));
  await bothShow("rgb(255, 255, 255) on rgb(0, 0, 0)", "#navBarID");
  await next(learner, nextTitle);
  await bothShow("rgb(255, 255, 255) on rgb(0, 0, 0)", "#navBarID");
  assert.equal(await page.locator("body").evaluate(body => body.style.fontSize), "14pt");
  await learner.press(window.getByRole("link", { name: "Default" }));
  await learner.press(window.locator(".fnt_reset"));
  await learner.press(window.locator(".collapse_options"));
  await bothShow(/^rgb\(0, 0, 0\)/, "#stdfooter");
}

async function openInput(learner) {
  const typed = 'Cables <b>; "wet"\nfloors';
  await learner.page.getByRole("textbox", { name: "Which hazard worries you most?" }).fill(typed);
  const printable = await learner.opensWindow(learner.page.getByText("Printable version"));
  await eventually(() => printable.locator("#rdiv").innerText(), typed);
  assert.ok((await printable.locator("#titleHolder1").boundingBox()).x >= 16, "the printable page has no margin");
  await printable.close();
  await next(learner, "Compare your answer");
  assert.equal(await learner.page.locator("#statement1Text").innerText(), typed);
}

async function firstSection(learner) {
  await learner.arrivesAt("Safe at Work");
  assert.ok(!(await learner.buttons()).some(name => name !== "exit"));
  await learner.enter("Unit 1: Basics", "Welcome");
  await glossary(learner);
  await printing(learner);
  await colourStyles(learner, "Rights and duties");
  await next(learner, "The workshop");
  await learner.page.getByAltText("The workshop with its signs").waitFor();
  await next(learner, "Your own workplace");
  await openInput(learner);

  await next(learner, "Three kinds of hazard");
  await learner.press(learner.page.getByRole("button", { name: "Lifting" }));
  await learner.isTold("Bend your knees and keep the load close.");
  await next(learner, "Find the signs");
  await learner.pressArea("The cross", 1 / 2, 1 / 3);
  await learner.isTold("The first-aid kit hangs below this sign.");
}

async function mediaSection(learner) {
  const titles = ["A fire drill", "Signs in motion", "From the notice board", "An old animation", "Talks and films", "Our safety record"];
  for (const title of titles) await next(learner, title);
  await learner.press(learner.button("menu"));
  await learner.arrivesAt("Safe at Work");
  assert.deepEqual(await learner.page.locator(".sections small").allTextContents(), ["7 pages, completed", "6 pages, completed", "6 pages"]);
}

async function choiceQuestions(learner) {
  await learner.enter("Unit 3: Quiz", "Smoke in the store");
  await submit(learner);
  await learner.isTold("Please choose an answer first.");
  await choose(learner, "Open the door and look");
  await learner.isTold("Fresh air feeds a fire.");
  await choose(learner, "Raise the alarm");
  await isPraised(learner, "Right: warn everybody.");

  await next(learner, "Dressed for the job");
  await choose(learner, "A helmet");
  await learner.isTold("Not quite. Think of head and feet.");
  await choose(learner, "Safety shoes");
  await isPraised(learner, "Yes, both protect you.");
  await next(learner, "Safe or not");
}

async function movingQuestions(learner) {
  for (const [answer, hint, reset, praise, nextTitle] of [
    [sortHabits, "Some are misplaced. Try again.", "#btn_reset", "All in the right place.", "When the alarm sounds"],
    [orderSteps, "Not yet. What comes first?", "#confirm a", "That is the order.", "Lifting a load"],
    [fillGaps, "Have another go.", "#btn_reset", "Well lifted.", "Your result"],
  ]) {
    await answer(learner, false);
    await learner.isTold(hint);
    await learner.press(learner.page.locator(reset).and(learner.page.getByRole("button", { name: "reset" })));
    await answer(learner, true);
    await isPraised(learner, praise);
    await next(learner, nextTitle);
  }
  await learner.sees("You Scored 5 out of 5.");
  await learner.sees("Everything right. Well done!");
  assert.ok(!(await learner.buttons()).includes("next"));
}

async function walk(learner, url, inTheMiddle = () => {}) {
  await learner.open(url);
  await firstSection(learner);
  await mediaSection(learner);
  await choiceQuestions(learner);
  await inTheMiddle();
  await movingQuestions(learner);
}

// Makes today's browser lack what older ones do. Where a click meets an element itself, they also run its listeners in
// the order in which those were added.
function growOld() {
  const add = EventTarget.prototype.addEventListener;
  Element.prototype.addEventListener = function (name, run, options) {
    add.call(this, name, run, options === true && this.matches(".movable") ? false : options);
  };
  for (const name in Element.prototype) if (/^aria|^replaceChildren$/.test(name)) delete Element.prototype[name];
  delete Array.prototype.at;
  delete window.ResizeObserver;
}

describe("the whole course", { concurrency: 3 }, () => {
  for (const [way, itsBrowser, hand] of [
    ["in Firefox", firefox, "mouse"], ["by mouse", browser, "mouse"], ["by touch", browser, "touch"], ["by keyboard", browser, "keyboard"],
  ]) {
    test(`from a web server, ${way}`, async t => {
      const server = await serve(webCourse);
      await walk(await Learner.start(t, itsBrowser, { hand }), server.url + "index.htm");
    });
  }

  test("from a web server, in an older browser", async t => {
    const server = await serve(webCourse), learner = await Learner.start(t, browser);
    await learner.context.addInitScript(growOld);
    await walk(learner, server.url + "index.htm");
  });

  test("from disk", async t => {
    const learner = await Learner.start(t, browser);
    await walk(learner, pathToFileURL(webCourse + "/index.htm").href);
    // The page with a sound calls its course window before any script of ours has run; it then plays the sound itself.
    assert.match(learner.errors.shift(), /Failed to read a named property 'KQ_NS' from 'Window'/);
  });

  test("from disk, a page with a sound prints what was typed, too", async t => {
    const learner = await Learner.start(t, browser);
    await learner.open(pathToFileURL(buildSample({ soundsEverywhere: 1 }) + "/index.htm").href);
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.jump(1, 4);
    await learner.arrivesAt("Your own workplace");
    await openInput(learner);
    // Each of these pages calls its course window before any script of ours has run.
    learner.errors = learner.errors.filter(error => !error.includes("Failed to read a named property 'KQ_NS' from 'Window'"));
  });

  test("from disk, a film can fill the screen in Firefox, too", async t => {
    const learner = await Learner.start(t, firefox);
    await learner.open(pathToFileURL(webCourse + "/index.htm").href);
    await learner.enter("Unit 2: Watch and listen", "A fire drill");
    assert.ok(await learner.page.locator("video").evaluate(() => document.fullscreenEnabled));
  });

  for (const [server, headers] of [["", {}], [" that forbids unload", { "Permissions-Policy": "unload=()" }]]) {
    test(`in an LMS${server}, left in the middle`, async t => {
      const lms = await startLms(scormCourse, { masteryScore: 80, headers }), learner = await Learner.start(t, browser);
      await walk(learner, lms.url, async () => {
        await learner.tab.goto("about:blank");
        await eventually(() => [lms.finishes, lms.cmi.core.lesson_status, lms.cmi.core.score.raw], [1, "incomplete", ""]);
        await learner.open(lms.url);
        await learner.enter("Unit 3: Quiz", "Safe or not");
        assert.match(learner.asked.pop(), /you reached page 3 of 6/);
      });
      await learner.press(learner.button("exit"));
      await learner.window.getByText("You have left the course.").waitFor();
      await eventually(() => [lms.finishes, lms.cmi.core.lesson_status, lms.cmi.core.score], [2, "passed", { raw: "100", min: "0", max: "100" }]);
      assert.deepEqual(learner.asked, ["Are you sure you want to exit the Module?"]);
      // Every page has an onunload attribute, and the browser says that it passes them over.
      if (server) learner.errors = learner.errors.filter(error => !error.includes("unload is not allowed"));
    });
  }
});

describe("access keys work wherever the keyboard is", { concurrency: 2 }, () => {
  for (const [name, itsBrowser] of [["Chromium", browser], ["Firefox", firefox]]) {
    test(`in ${name}`, async t => {
      const learner = await startAtMenu(t, itsBrowser);
      await learner.enter("Unit 1: Basics", "Welcome");
      for (const [key, title] of [["n", "Rights and duties"], ["n", "The workshop"], ["p", "Rights and duties"]]) {
        await learner.pressAccessKey(key);
        await learner.arrivesAt(title);
      }
      await learner.pressAccessKey("w");
      await eventually(() => learner.tab.evaluate(() => document.activeElement.textContent), "Default");
      const [glossaryWindow] = await Promise.all([learner.context.waitForEvent("page"), learner.pressAccessKey("g")]);
      await glossaryWindow.getByRole("button", { name: "A" }).waitFor();
    });
  }
});
