// Learners who press once too often, and an LMS that holds the window for so long that they do.
import assert from "node:assert/strict";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { after, describe, test } from "node:test";
import { setTimeout as pause } from "node:timers/promises";
import { OK, choose } from "./support/answers.mjs";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { MULTI_SCO, SINGLE_SCO, buildSample } from "./support/sample.mjs";
import { startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

// An LMS that answers at once, but for the time between `lms.stop()` and `lms.goOn()`. `lms.isAsked` is kept once a call
// waits for its answer.
async function attend(t) {
  let answer = Promise.resolve(), tellAsked;
  const lms = await startLms(buildSample({ PublishType: SINGLE_SCO }), { think: () => (tellAsked?.(), answer) });
  const learner = await Learner.start(t, browser);
  await learner.open(lms.url);
  return {
    learner,
    lms: Object.assign(lms, {
      stop() {
        answer = new Promise(resolve => { lms.goOn = resolve; });
        lms.isAsked = new Promise(resolve => { tellAsked = resolve; });
      },
    }),
  };
}

// Presses that need no answer of the window, which cannot tell where its buttons are while it is held.
async function spotsOf(learner, ...elements) {
  const boxes = await Promise.all(elements.map(element => element.boundingBox()));
  return boxes.map(({ x, y, width, height }) => options => learner.tab.mouse.click(x + width / 2, y + height / 2, options));
}

describe("an LMS that holds the window", { concurrency: 3 }, () => {
  test("is told of an answer after the feedback was drawn", async t => {
    const { learner } = await attend(t);
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await learner.tab.evaluate(() => {
      window.order = [];
      for (const call of ["LMSSetValue", "LMSCommit"]) {
        const answer = API[call].bind(API);
        API[call] = (...values) => (order.push(call), answer(...values));
      }
    });
    await learner.page.locator("#feedback_panel").evaluate(panel => {
      new MutationObserver(() => requestAnimationFrame(() => top.order.push("feedback"))).observe(panel, { childList: true });
    });
    await choose(learner, "Raise the alarm");
    await eventually(() => learner.tab.evaluate(() => order.join()), /^feedback(,LMSSetValue)+,LMSCommit$/);
  });

  test("takes one press of OK for one attempt, however often it follows before the feedback, and a press of Next once the page is there", async t => {
    const { lms, learner } = await attend(t);
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    const [wrong, ok, next] = await spotsOf(learner, learner.page.getByLabel("Open the door"), learner.page.locator(OK), learner.button("next"));
    await learner.next("Dressed for the job");

    lms.stop();
    const presses = [learner.press(learner.button("back"))];
    await lms.isAsked;
    presses.push(wrong(), ok(), ok());
    lms.goOn();
    await Promise.all(presses);
    await learner.isTold("Fresh air feeds a fire.");
    await choose(learner, "Raise the alarm");
    await learner.isTold("Right: warn everybody.");

    lms.stop();
    presses.push(next());
    await lms.isAsked;
    presses.push(next());
    lms.goOn();
    await Promise.all(presses);
    await learner.arrivesAt("Safe or not");
  });
});

// No LMS call gets through from a tab that is being closed, so what was earned must have gone out before.
describe("with its picture still on the way", { concurrency: 2 }, () => {
  const NEVER = new Promise(() => {});
  const endWaiting = learner => learner.window.locator("html").evaluate(() => {
    const now = performance.now();
    performance.now = () => now;  // the longest wait for a picture never ends
  });

  test("a page tells the LMS of an answer", async t => {
    const learner = await Learner.start(t, browser), routes = { "/images/user/extinguisher.png": () => NEVER };
    const lms = await startLms(buildSample({ PublishType: SINGLE_SCO, quizLength: 1, PassMark: 2 }), { routes });
    await learner.open(lms.url);
    await learner.press(learner.page.getByRole("link", { name: "Unit 3: Quiz" }));
    await eventually(() => learner.window.locator("#stdpagediv").textContent(), /^Page 1 /);
    await endWaiting(learner);
    await choose(learner, "Raise the alarm");
    await eventually(() => lms.cmi.core.lesson_status, "passed");
  });

  test("the last page tells the LMS that all were read", async t => {
    const folder = buildSample({ PublishType: MULTI_SCO }), picture = "/images/user/workshop.png";
    const learner = await Learner.start(t, browser);  // who leaves before the LMS stops
    let isHeld = false;
    const lms = await startLms(folder, {
      launch: "sections/section_1/sco_1.htm", routes: { [picture]: () => isHeld ? NEVER : readFile(join(folder, picture)) },
    });
    await learner.open(lms.url);
    await learner.arrivesAt("Welcome");
    for (const title of ["Rights and", "The workshop", "Your own", "Compare", "Three kinds"]) await learner.next(title);
    isHeld = true;
    await endWaiting(learner);
    await learner.press(learner.button("next"));
    await eventually(() => lms.cmi.core.lesson_status, "completed");
  });
});

test("a hidden window, which draws nothing, saves all the same", async t => {
  const { lms, learner } = await attend(t);
  await learner.enter("Unit 3: Quiz", "Smoke in the store");
  await learner.tab.evaluate(() => { document.querySelector("#sco").contentWindow.requestAnimationFrame = () => {}; });
  await choose(learner, "Raise the alarm");
  await eventually(() => lms.cmi.core.score.raw, "20");
});

test("a phone that puts the page to sleep saves first", async t => {
  const { lms, learner } = await attend(t);
  await learner.enter("Unit 3: Quiz", "Smoke in the store");
  const window = learner.window.locator("html");
  await window.evaluate(() => { KQ_NS.whenSeen = () => {}; });  // no timer runs any more
  await choose(learner, "Raise the alarm");
  await learner.isTold("Right: warn everybody.");
  await window.evaluate(() => {
    Object.defineProperty(document, "hidden", { value: true });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  await eventually(() => lms.cmi.core.score.raw, "20");
});

describe("one press", { concurrency: 2 }, () => {
  test("is a double click on Next, however fast the page came", async t => {
    const learner = await startAtMenu(t, browser), { mouse } = learner.tab;
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.next("Rights and duties");
    for (const clickCount of [2, 3]) {  // the third is a press of its own
      await mouse.down({ clickCount });
      await mouse.up({ clickCount });
      await pause(400);
    }
    await learner.arrivesAt("The workshop");
    await learner.next("Your own workplace");
  });

  test("is a double tap on Next", async t => {
    const learner = await startAtMenu(t, browser, {}, { hand: "touch" });
    await learner.enter("Unit 1: Basics", "Welcome");
    const finger = await learner.context.newCDPSession(learner.tab), { x, y, width, height } = await learner.button("next").boundingBox();
    const touch = (type, timestamp, ...touchPoints) => finger.send("Input.dispatchTouchEvent", { type, timestamp, touchPoints });
    const start = Date.now() / 1000;
    for (const time of [start, start + 0.2]) {
      await Promise.all([touch("touchStart", time, { x: x + width / 2, y: y + height / 2 }), touch("touchEnd", time)]);
      await learner.arrivesAt("Rights and duties");
    }
    await pause(start * 1000 + 600 - Date.now());  // by then the next tap is no part of the double one
    await learner.next("The workshop");
  });

  test("is a key that is held on OK", async t => {
    const learner = await startAtMenu(t, browser), { keyboard } = learner.tab;
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await learner.tick(learner.page.getByLabel("Open the door"));
    await learner.page.locator(OK).focus();
    for (let i = 0; i < 3; i++) await keyboard.down("Enter");
    await choose(learner, "Raise the alarm");
    await learner.isTold("Right: warn everybody.");
  });
});
