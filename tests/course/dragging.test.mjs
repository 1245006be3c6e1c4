// Questions with dragging, as learners meet them: things that read alike, and a phone that shows a part of the page.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { setTimeout as pause } from "node:timers/promises";
import { OK, fillGaps, submit } from "./support/answers.mjs";
import { PHONE, eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { AccessibleLearner, FramesetLearner } from "./support/older-designs.mjs";
import { SINGLE_SCO, buildSample } from "./support/sample.mjs";
import { jumpTo, startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

// Moves items to places, which come in pairs of selectors, and presses OK.
async function place(learner, ...pairs) {
  for (const [item, target] of pairs) await learner.move(learner.page.locator(item), learner.page.locator(target));
  await submit(learner);
}

describe("what reads alike", { concurrency: 2 }, () => {
  test("is right in either place, and counts", async t => {
    const learner = await startAtMenu(t, browser, { lookAlikes: 1 }), { page } = learner;
    const answers = page.locator("#options input");
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await answers.first().check();
    await submit(learner);
    await learner.isTold("Right: warn everybody.");
    await learner.next("Dressed for the job");
    for (const answer of [1, 2]) await answers.nth(answer).check();
    await submit(learner);
    await learner.isTold("Yes, both protect you.");
    await learner.next("Safe or not");
    await place(learner, ["#list1", "#bucket1"], ["#list2", "#bucket2"], ["#list3", "#bucket1"], ["#list4", "#bucket2"]);
    await learner.isTold("All in the right place.");
    await learner.next("When the alarm sounds");
    await place(learner, ["text=Dog", "#target2Div"], ["text=Cat", "#target1Div"], ["text=Eagle", "#target3Div"]);
    await learner.isTold("That is the order.");
    await learner.next("Lifting a load");
    await place(learner, [".wordlist .dragger >> nth=0", ".fig >> nth=1"], [".wordlist .dragger", ".fig >> nth=0"]);
    await learner.isTold("Well lifted.");
    await learner.next("Your result");
    await learner.sees("You Scored 5 out of 5.");
  });

  test("has one verdict in the learner's answer and in the model", async t => {
    const learner = await startAtMenu(t, browser, { lookAlikes: 1 }), { page } = learner;
    const showModel = () => learner.press(page.getByRole("button", { name: "view model answer" }));
    const labels = () => page.locator(".dragger").evaluateAll(items => items.map(item => item.ariaLabel).sort());
    async function failTwice(...pairs) {
      await place(learner, ...pairs);
      await learner.press(page.getByRole("button", { name: "reset" }));
      await place(learner, ...pairs);
    }

    await jumpTo(learner, 3, 3, "Safe or not");
    await failTwice(...[1, 2, 3, 4].map(n => [`#list${n}`, "#bucket1"]));
    const marksOn = board => page.locator(`#bucket${board} li`).evaluateAll(items => items.map(item => item.className.match(/dd_.ans/)[0]).sort());
    assert.deepEqual(await marksOn(1), ["dd_cans", "dd_cans", "dd_wans", "dd_wans"]);
    await showModel();
    assert.deepEqual([await marksOn(1), await marksOn(2)], [["dd_cans", "dd_cans"], ["dd_cans", "dd_cans"]]);

    await jumpTo(learner, 3, 4, "When the alarm sounds");
    await failTwice(["text=Dog", "#target2Div"], ["text=Cat", "#target3Div"], ["text=Eagle", "#target1Div"]);
    assert.deepEqual(await labels(), ["Cat, place 3 of 3 Bird wrong", "Dog, place 2 of 3 Mammal right", "Eagle, place 1 of 3 Mammal wrong"]);
    await showModel();
    assert.deepEqual(await labels(), ["Cat, place 1 of 3 Mammal right", "Dog, place 2 of 3 Mammal right", "Eagle, place 3 of 3 Bird right"]);
  });
});

test("missing words are right in the language of a browser that translates them, too", async t => {
  const learner = await startAtMenu(t, browser, {}), { page } = learner;
  await jumpTo(learner, 3, 5, "Lifting a load");
  await page.locator(".dragger").evaluateAll(items => {
    for (const item of items) item.innerHTML = `<font>${item.textContent} (translated)</font>`;
  });
  await fillGaps(learner, true);
  await learner.isTold("Well lifted.");
  assert.deepEqual(await page.locator(".fig").allTextContents(), ["knees (translated)", "back (translated)"]);
});

describe("on a phone that shows a part of the page", { concurrency: 3 }, () => {
  const screen = { ...PHONE, viewport: { width: 390, height: 460 } };
  const onPhone = (t, settings) => startAtMenu(t, browser, settings, { hand: "touch", screen });
  const isOn = (item, place) => item.evaluate((e, p) => p.contains(e) || /place 1 /.test(e.ariaLabel), place);

  async function swipeDown(learner, item, length = 150) {
    const { x, y } = await item.boundingBox(), finger = await learner.context.newCDPSession(learner.tab);
    const touch = (type, ...touchPoints) => finger.send("Input.dispatchTouchEvent", { type, touchPoints });
    const frame = learner.page.locator("html");
    // On a busy machine the finger would rest on the item for so long that it takes it.
    await frame.evaluate(() => { window.wait = setTimeout; window.setTimeout = (act, time) => wait(act, 40 * time); });
    await touch("touchStart", { x: x + 9, y: y + 9 });
    for (let way = 15; way <= length; way += 15) await touch("touchMove", { x: x + 9, y: y + way });
    await pause(150);  // a finger that leaves in full flight lets the page scroll on
    await touch("touchEnd");
    await frame.evaluate(() => { window.setTimeout = wait; });
  }

  // Each with an item, and a place that is out of view when the item is in it.
  for (const [page, title, itemName, placeName] of [
    [3, "Safe or not", "#list3", "#bucket1"],
    [4, "When the alarm sounds", "#drag3Div", "#target1Div"],
    [5, "Lifting a load", "text=\"knees\"", ".fig >> nth=0"],
  ]) {
    test(`"${title}": a swipe scrolls, a held item takes the page along, a tap moves an item on`, async t => {
      const learner = await onPhone(t, {}), { tab } = learner;
      await jumpTo(learner, 3, page, title);
      await learner.sees("Tap an item to move it on");
      assert.equal(await learner.page.locator("html").evaluate(root => root.scrollHeight - root.clientHeight), 0);

      const item = learner.page.locator(itemName), place = learner.page.locator(placeName), target = await place.elementHandle();
      const end = await tab.evaluate(() => { scrollTo(0, 9999); return scrollY; });
      await swipeDown(learner, item);
      await eventually(() => tab.evaluate(before => scrollY < before, end), true);
      assert.equal(await isOn(item, target), false);
      await tab.evaluate(() => scrollTo(0, 9999));
      await learner.move(item, place);
      assert.equal(await isOn(item, target), true);
      await learner.press(item);
      assert.equal(await isOn(item, target), false);
    });
  }

  for (const [design, visit] of Object.entries({
    current: startAtMenu, classic: (...how) => FramesetLearner.visit(...how), accessible: (...how) => AccessibleLearner.visit(...how),
  })) {
    test(`a swipe at its top does not load the course anew, which would lose all results, in the ${design} design`, async t => {
      const tablet = await launch(["--pull-to-refresh=1"]);
      t.after(() => tablet.close());
      const learner = await visit(t, tablet, {}, { hand: "touch", screen: { viewport: { width: 1000, height: 700 }, hasTouch: true } });
      await learner.enter("Unit 1", "Welcome");
      await swipeDown(learner, learner.page.locator("body"), 500);
      await pause(1000);
      await learner.next("Rights and duties");
    });
  }

  test("an LMS scrolls where its frame is higher than the screen", async t => {
    const lms = await startLms(buildSample({ PublishType: SINGLE_SCO })), learner = await Learner.start(t, browser, { hand: "touch", screen });
    await learner.open(lms.url);
    await learner.arrivesAt("Safe at Work");
    await learner.tab.evaluate(() => { document.querySelector("#sco").style.height = "1200px"; });
    await jumpTo(learner, 3, 3, "Safe or not");
    await place(learner, ["#list1", "#bucket2"], ["#list2", "#bucket1"], ["#list3", "#bucket2"]);
    await learner.isTold("All in the right place.");
  });

  test("OK stays where it is while the missing words are placed, and comes back there when the phone was turned", async t => {
    const learner = await onPhone(t, {}), ok = learner.page.locator(OK);
    await jumpTo(learner, 3, 5, "Lifting a load");
    const top = () => ok.evaluate(button => button.getBoundingClientRect().top), before = await top();
    for (const word of ["knees", "back"]) await learner.press(learner.page.getByText(word, { exact: true }));
    assert.equal(await learner.page.locator(".wordlist .dragger").count(), 0);
    assert.equal(await top(), before);

    await learner.tab.setViewportSize({ width: 900, height: 390 });
    await jumpTo(learner, 3, 4, "When the alarm sounds");
    await jumpTo(learner, 3, 5, "Lifting a load");
    await learner.tab.setViewportSize(screen.viewport);
    await eventually(top, before);
  });
});

test("an item that is dropped beside all places goes back", async t => {
  const learner = await startAtMenu(t, browser, {}), item = learner.page.locator("#drag1Div");
  await jumpTo(learner, 3, 4, "When the alarm sounds");
  const start = await item.boundingBox();
  await learner.move(item, learner.page.locator("#titleHolder1"));
  assert.deepEqual(await item.boundingBox(), start);
});

test("an item that is held while a phone is turned goes back to its place, too", async t => {
  const learner = await startAtMenu(t, browser, {}), { page, tab } = learner, item = page.locator("#drag1Div");
  await tab.setViewportSize({ width: 390, height: 844 });
  await jumpTo(learner, 3, 4, "When the alarm sounds");
  await learner.move(item, page.locator("#target3Div"));
  await item.hover();
  await tab.mouse.down();
  await tab.mouse.move(300, 5, { steps: 4 });
  await tab.setViewportSize({ width: 844, height: 390 });
  await pause(100);  // for the page to follow
  await tab.mouse.up();
  assert.match(await item.getAttribute("aria-label"), /place 3 of 3/);
});

test("who cannot see the places hears of each item that another one pushes on", async t => {
  const learner = await startAtMenu(t, browser, {}), { page } = learner;
  await jumpTo(learner, 3, 4, "When the alarm sounds");
  for (const item of ["#drag1Div", "#drag2Div"]) for (const key of ["Enter", "Enter"]) await page.locator(item).press(key);
  const [first, second] = await page.locator("#drag1Div, #drag2Div").evaluateAll(items => items.map(item => item.ariaLabel));
  assert.match(`${first} ${second}`, /place [13] of 3 .*place 2 of 3/);
  await page.locator("[aria-live]", { hasText: `${second}. ${first}` }).waitFor({ state: "attached" });
});

test("a pen takes an item at once, and the right button of the mouse takes none", async t => {
  const learner = await startAtMenu(t, browser, {}), { page, tab } = learner, tablet = await learner.context.newCDPSession(tab);
  const centreOf = async selector => {
    const { x, y, width, height } = await page.locator(selector).boundingBox();
    return { x: x + width / 2, y: y + height / 2 };
  };
  const pen = (type, point) => tablet.send("Input.dispatchMouseEvent", { type, ...point, pointerType: "pen", button: "left", buttons: 1, clickCount: 1 });
  await jumpTo(learner, 3, 3, "Safe or not");
  const board = await centreOf("#bucket2");
  await pen("mousePressed", await centreOf("#list1"));
  for (const type of ["mouseMoved", "mouseReleased"]) await pen(type, board);
  await page.locator("#bucket2 #list1").waitFor();

  await jumpTo(learner, 3, 4, "When the alarm sounds");
  const start = await centreOf("#drag1Div");
  await tab.mouse.move(start.x, start.y);
  await tab.mouse.down({ button: "right" });
  await tab.mouse.move(start.x - 200, start.y, { steps: 4 });
  assert.deepEqual(await centreOf("#drag1Div"), start);
});

test("on a desk, a picture that is dragged has the width that its panel promises, and a smaller one its own", async t => {
  const learner = await startAtMenu(t, browser, {});
  const picture = learner.page.locator("#list2 img"), width = async () => (await picture.boundingBox()).width;
  await jumpTo(learner, 3, 3, "Safe or not");
  assert.equal(await width(), 120);
  await learner.context.route(/helmet/, route => route.continue({ url: route.request().url().replace("helmet", "workshop") }));
  await jumpTo(learner, 3, 2, "Dressed for the job");
  await jumpTo(learner, 3, 3, "Safe or not");
  assert.equal(await width(), 170);
  await learner.move(picture, learner.page.locator("#bucket1"));
  assert.equal(await width(), 170);
});
