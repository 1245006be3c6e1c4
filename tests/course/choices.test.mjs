// What the walk does not meet: the designer's other choices for pages, menus and packages, and learners who fail or vanish.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { setTimeout as pause } from "node:timers/promises";
import { pathToFileURL } from "node:url";
import { OK, choose, fillGaps, orderSteps, sortHabits, submit } from "./support/answers.mjs";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { MULTI_SCO, SINGLE_SCO, buildSample } from "./support/sample.mjs";
import { jumpTo, openMenu, startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

const atMenu = (t, settings, hand) => startAtMenu(t, browser, settings, { hand });

async function inLms(t, settings, options) {
  const lms = await startLms(buildSample(settings), options), learner = await Learner.start(t, browser);
  await learner.open(lms.url);
  return { lms, learner };
}

const texts = async locator => (await locator.allInnerTexts()).map(text => text.trim());

describe("pages", { concurrency: 3 }, () => {
  test("a learner who is always wrong is held on each locked page until its end, and sees the model answers", async t => {
    const learner = await atMenu(t, { iLockMode: 3 }), { page } = learner;
    const reset = () => learner.press(page.getByRole("button", { name: "reset" }));
    async function failTwice(wrong, between, lastWord) {
      await wrong();
      assert.deepEqual(await learner.buttons(), ["exit"]);
      await learner.tab.evaluate(() => [cnav.NextPage(), cnav.PreviousPage(), cnav.NewSection(0)]);  // as the access keys do
      await between();
      await wrong();
      await learner.isTold(lastWord);
      assert.deepEqual(await learner.buttons(), ["back", "next", "menu", "exit"]);
    }
    async function compare(read, model, mine) {
      await learner.press(page.getByRole("button", { name: "view model answer" }));
      assert.deepEqual(await read(), model);
      await learner.press(page.getByRole("button", { name: "view my answer" }));
      assert.deepEqual(await read(), mine);
    }

    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await failTwice(() => choose(learner, "Fetch your things"), () => {}, "The alarm always comes first.");
    await learner.next("Dressed for the job");
    await failTwice(() => choose(learner, "A long scarf"), () => learner.tick(page.getByLabel("A helmet")), "A helmet and safety shoes.");
    await learner.next("Safe or not");
    await submit(learner);
    await learner.isTold("Please complete the exercise first.");
    await failTwice(() => sortHabits(learner, false), reset, "Compare with the model answer.");
    assert.deepEqual(await texts(page.locator("li.dd_wans")), ["Running on stairs"]);
    await compare(() => texts(page.locator("#bucket2 li")), ["Running on stairs", "Blocking an exit"], ["Blocking an exit"]);
    await learner.next("When the alarm sounds");
    await failTwice(() => orderSteps(learner, false), reset, "Stop, leave, then report.");
    await compare(() => page.locator(".dragger", { hasText: "Stop your" }).getAttribute("aria-label"),
      "Stop your machine, place 1 of 3 First right", "Stop your machine, place 2 of 3 Then wrong");
    await learner.next("Lifting a load");
    await failTwice(() => fillGaps(learner, false), reset, "Knees bent, back straight.");
    await compare(() => texts(page.locator(".fig")), ["knees", "back"], ["back", "knees"]);
    await learner.next("Your result");
    await learner.sees("You Scored 0 out of 5.");

    await learner.press(learner.button("back"));
    await learner.arrivesAt("Lifting a load");
    assert.deepEqual(await learner.buttons(), ["back", "next", "menu", "exit"], "a question that was tried locks no more");
  });

  test("a right answer without a feedback gets the verdict", async t => {
    const learner = await atMenu(t, { withoutResponses: 1 });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    for (const [answer, nextTitle] of [
      [() => choose(learner, "Raise the alarm"), "Dressed for the job"],
      [() => choose(learner, "A helmet", "Safety shoes"), "Safe or not"],
      [() => sortHabits(learner, true), "When the alarm sounds"],
      [() => orderSteps(learner, true), "Lifting a load"],
      [() => fillGaps(learner, true), "Your result"],
    ]) {
      await answer();
      await learner.isTold("That is correct.");
      await learner.next(nextTitle);
    }
  });

  test("a question without a right answer is answered once, and judges nobody", async t => {
    const learner = await atMenu(t, { withoutRightAnswers: 1, iLockMode: 3 }), { page } = learner;
    const hears = text => eventually(() => page.locator("[aria-live]").textContent(), text);
    const signs = () => page.locator("#options label, #feedback_panel").evaluateAll(all => all.flatMap(e =>
      ["::before", "::after"].map(part => getComputedStyle(e, part).content).filter(content => /[\u2713\u2717]/.test(content))));
    async function isOver() {
      assert.deepEqual(await signs(), []);
      assert.deepEqual(await learner.buttons(), ["back", "next", "menu", "exit"]);
      assert.equal(await page.locator(OK).isVisible(), false);
    }

    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await submit(learner);
    await hears("Please choose an answer first.");
    await choose(learner, "Fetch your things");
    await hears("Things can be replaced.");
    await isOver();
    await learner.next("Dressed for the job");
    await submit(learner);  // nothing applies
    await hears("Yes, both protect you.");
    await isOver();
    await learner.leave();

    await openMenu(learner, { withoutRightAnswers: 1, withoutResponses: 1 });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await choose(learner, "Raise the alarm");
    await hears("Thank you for your answer.");
  });

  test("after a reset the keyboard is on the first item", async t => {
    const learner = await atMenu(t, {}, "keyboard"), { page } = learner;
    for (const [number, title, fail, firstItem] of [
      [3, "Safe or not", () => sortHabits(learner, false), "#list1"],
      [5, "Lifting a load", () => fillGaps(learner, false), ".wordlist :first-child"],
    ]) {
      await jumpTo(learner, 3, number, title);
      await fail();
      await learner.press(page.getByRole("button", { name: "reset" }));
      await page.locator(firstItem).and(page.locator(":focus")).waitFor();
    }
  });

  test("a double click on OK is one attempt, and a third click of that series none", async t => {
    const learner = await atMenu(t, {}), { mouse } = learner.tab;
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await learner.tick(learner.page.getByLabel("Fetch your things"));
    await learner.page.locator(OK).dblclick();
    await pause(400);
    await mouse.down({ clickCount: 3 });
    await mouse.up({ clickCount: 3 });
    await choose(learner, "Raise the alarm");
    await learner.isTold("Right: warn everybody.");
  });

  test("a clickable graphic without its picture shows the texts of its areas", async t => {
    const learner = await atMenu(t, { withoutGraphic: 1 });
    await jumpTo(learner, 1, 7, "Find the signs");
    await learner.sees("A yellow triangle warns of a danger.");
  });

  test("accordion, overlay and lists in the gaps, by keyboard", async t => {
    const learner = await atMenu(t, { hotTextStyle: 2, graphicStyle: 2, iInputType: 1 }, "keyboard"), { page } = learner;
    await jumpTo(learner, 1, 6, "Three kinds of hazard");
    for (const title of ["Slips", "Noise"]) await learner.press(page.getByRole("button", { name: title, expanded: false }));
    assert.deepEqual(await texts(page.locator(".yui3-bd:visible")), ["Wear ear protection where the sign says so."]);

    await learner.next("Find the signs");
    await learner.pressArea("The triangle");
    await page.getByRole("dialog", { name: "The triangle" }).getByText("A yellow triangle warns of a danger.").waitFor();
    await learner.tab.keyboard.press("Escape");
    await page.getByRole("dialog").waitFor({ state: "hidden" });
    assert.equal(await page.locator("area:focus").getAttribute("alt"), "The triangle");

    await jumpTo(learner, 3, 5, "Lifting a load");
    await page.getByRole("combobox", { name: "Gap 1" }).selectOption("knees");
    await page.getByRole("combobox", { name: "Gap 2" }).selectOption("back");
    await submit(learner);
    await learner.isTold("Well lifted.");
  });

  test("in another colour style, drag and drop is answered in its table; the style outlasts the window", async t => {
    const learner = await atMenu(t, {}, "keyboard");
    await learner.press(learner.window.getByText("Show the Accessibility options"));
    await learner.press(learner.window.getByRole("link", { name: "Yellow/Black" }));
    await learner.open(learner.tab.url());
    await learner.arrivesAt("Safe at Work");
    await jumpTo(learner, 3, 3, "Safe or not");
    async function fillTable() {
      for (const [row, column] of [[1, 2], [2, 1], [3, 2]]) await learner.tick(learner.page.locator(`#dd_row${row} [value="${column}"]`));
    }
    await fillTable();
    await learner.next("When the alarm sounds");
    await learner.tab.evaluate(() => history.back());
    await learner.arrivesAt("Safe or not");
    await fillTable();
    await submit(learner);
    await learner.isTold("All in the right place.");
  });

  test("while the sheet of a colour style is on its way, the old style stays and a new page is not shown", async t => {
    const learner = await atMenu(t, {}), { tab, page } = learner;
    const sheetsOn = () => tab.locator("link[title]:not([disabled])").evaluateAll(sheets => [...new Set(sheets.map(s => s.title))]);
    const opacity = () => tab.locator("#mainFrame").evaluate(frame => getComputedStyle(frame).opacity);
    let letThrough;
    const arrival = new Promise(resolve => { letThrough = resolve; });
    await learner.context.route("**/generic-invert.css", route => arrival.then(() => route.continue()));

    await tab.evaluate(() => setActiveStyleSheet("invert"));
    await learner.press(page.getByRole("link", { name: "Unit 3: Quiz" }));
    await page.locator("#MCQ .stylised").waitFor();
    assert.deepEqual([await sheetsOn(), await opacity()], [["default", "invert"], "0"]);
    letThrough();
    await eventually(opacity, "1");
    assert.equal(await page.locator("html.plain").count(), 1);
    for (const style of ["invert", "default", "invert", "default"]) {
      await tab.evaluate(title => setActiveStyleSheet(title), style);
      await eventually(sheetsOn, [style]);
    }
  });
});

describe("menus", { concurrency: 3 }, () => {
  test("the interactive menu describes the section that is pointed at; sections open in turn", async t => {
    const learner = await atMenu(t, { iMenuStyle: 1, SectionAccess: 2, bSectionMove: 0 }), { page } = learner;
    const description = () => page.locator("#descarea").innerText();
    assert.match(await description(), /What everybody in the workshop should know/);
    await page.getByText("Unit 3: Quiz").hover();
    assert.match(await description(), /Five questions/);
    const line = await page.getByText("Unit 3: Quiz").evaluate(title => getComputedStyle(title).textDecorationLine);
    assert.equal(line, "none", "a section that is not open yet looks like a link");
    await page.locator("#titleHolder0").hover();
    assert.match(await description(), /What everybody/);
    await learner.tab.evaluate(() => { course[2].text = ""; });
    await page.getByText("Unit 2: Watch").hover();
    assert.match(await description(), /What everybody/);
    assert.deepEqual(await texts(page.getByRole("link")), ["Unit 1: Basics"]);

    await learner.enter("Unit 1: Basics", "Welcome");
    for (const title of ["Rights", "The workshop", "Your own", "Compare", "Three kinds", "Find the signs"]) await learner.next(title);
    assert.deepEqual(await learner.buttons(), ["back", "menu", "exit"]);
    await learner.press(learner.button("menu"));
    await learner.arrivesAt("Safe at Work");
    assert.deepEqual(await texts(page.getByRole("link")), ["Unit 1: Basics", "Unit 2: Watch and listen"]);
  });

  test("a section that was begun offers its bookmark; a finished one starts at page 1 without a question", async t => {
    const learner = await atMenu(t, {});
    async function comeBack() {
      await learner.press(learner.button("menu"));
      await learner.arrivesAt("Safe at Work");
      await learner.enter("Unit 1: Basics", "Welcome");
    }
    learner.agrees = false;
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.next("Rights");
    await comeBack();
    assert.match(learner.asked.pop(), /you reached page 2 of 7.*start again/s);
    for (const title of ["Rights", "The workshop", "Your own", "Compare", "Three kinds", "Find the signs"]) await learner.next(title);
    learner.agrees = true;
    await comeBack();
    assert.deepEqual(learner.asked, []);
  });

  test("the browser's Back leads from a page to the menu, and from there out of the course", async t => {
    const learner = await atMenu(t, {});
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await learner.tab.evaluate(() => history.back());
    await learner.arrivesAt("Safe at Work");
    await learner.tab.evaluate(() => { setTimeout(() => history.back()); });
    await learner.tab.waitForURL("about:blank");
  });

  test("a list stands in for the Flash menu, in every colour style", async t => {
    const learner = await atMenu(t, { iMenuStyle: 3 });
    await learner.page.getByRole("link", { name: "Unit 1: Basics" }).waitFor();
    await learner.tab.evaluate(() => KQ_NS.STYLER.setActiveStyleSheet("invert", true));
    await learner.page.locator("html.plain").waitFor();
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
  });

  test("from disk, the window takes only the calls that pages make, and lifts their locks", async t => {
    const learner = await Learner.start(t, browser);
    await learner.open(pathToFileURL(buildSample({ iLockMode: 1 }) + "/index.htm").href);
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    assert.deepEqual(await learner.buttons(), ["back", "menu", "exit"]);
    await learner.page.locator("html").evaluate(() => top.postMessage({ call: "alert", values: ["called"] }, "*"));
    await choose(learner, "Raise the alarm");
    await learner.next("Dressed for the job");
    assert.deepEqual(learner.asked, []);
    await learner.press(learner.button("back"));
    await learner.arrivesAt("Smoke in the store");
    assert.deepEqual(await learner.buttons(), ["back", "next", "menu", "exit"]);
  });
});

describe("an LMS", { concurrency: 3 }, () => {
  test("has the score when the tab is killed right after an answer, and none before it", async t => {
    const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO, PassMark: 2 }, { masteryScore: 1 });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await submit(learner);
    assert.deepEqual([lms.cmi.core.lesson_status, lms.cmi.core.score.raw], ["incomplete", ""]);
    await choose(learner, "Raise the alarm");
    const browserTab = await learner.context.newCDPSession(learner.tab);
    browserTab.send("Page.crash").catch(() => {});
    await learner.tab.waitForEvent("crash");
    assert.deepEqual([lms.finishes, lms.cmi.core.lesson_status, lms.cmi.core.score.raw, lms.cmi.core.exit], [0, "passed", "20", "suspend"]);
  });

  test("opens a section of a multi-SCO package at the page where it was left", async t => {
    const settings = { PublishType: MULTI_SCO, iBookmarking: 2, ExitButtonMode: 2, ShowLMSErrors: 1 };
    const { lms, learner } = await inLms(t, settings, { launch: "sections/section_3/sco_3.htm" });
    await learner.arrivesAt("Smoke in the store");
    assert.deepEqual(await learner.buttons(), ["next"]);
    await choose(learner, "Raise the alarm");
    await learner.next("Dressed for the job");
    await learner.leave();
    await eventually(() => lms.finishes, 1);

    await learner.open(lms.url);
    await learner.arrivesAt("Dressed for the job");
    for (const title of ["Safe or not", "When the alarm", "Lifting a load", "Your result"]) await learner.next(title);
    await learner.sees("You Scored 1 out of 5.");
    assert.deepEqual(await learner.buttons(), ["back", "exit"]);
    assert.deepEqual([lms.cmi.core.lesson_status, lms.cmi.core.score.raw, learner.asked], ["completed", "20", []]);
    await learner.press(learner.button("exit"));
    await learner.window.getByText("You have left this section.").waitFor();
    await eventually(() => lms.finishes, 2);

    await learner.open(lms.url);
    await learner.arrivesAt("Smoke in the store");  // a section that was left at its end starts anew
  });

  for (const [how, refusal] of [["throws", "throw new Error('offline')"], ["answers false", "return 'false'"]]) {
    test(`that ${how} is reported once until a save has worked, and the course goes on`, async t => {
      const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO, ShowLMSErrors: 1 });
      await learner.arrivesAt("Safe at Work");
      await learner.tab.evaluate(`for (const name of ["LMSSetValue", "LMSCommit"]) {
        const call = API[name].bind(API);
        API[name] = (...values) => { if (window.isDown) ${refusal}; return call(...values); };
      }`);
      await learner.tab.evaluate("isDown = true");
      await learner.enter("Unit 3: Quiz", "Smoke in the store");
      await choose(learner, "Raise the alarm");
      await learner.next("Dressed for the job");
      learner.agrees = false;
      await learner.press(learner.button("exit"));
      await eventually(() => learner.asked, [
        "The learning management system did not keep all of your results.",
        "The learning management system has not kept your last results yet.\n\nAre you sure you want to exit the Module?",
      ]);
      await learner.tab.evaluate("isDown = false");
      await learner.next("Safe or not");
      await eventually(() => lms.cmi.core.score.raw, "20");
      await learner.tab.evaluate("isDown = true");
      await learner.next("When the alarm");
      assert.equal(learner.asked.length, 3);
    });
  }

  test("that begins no second session is loaded anew when the browser takes the course out of its cache", async t => {
    const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO, PassMark: 1 }, { masteryScore: 20 });
    await learner.arrivesAt("Safe at Work");
    await Promise.all([learner.tab.waitForEvent("load"), learner.returnByBack()]);
    assert.match(learner.errors.splice(0).join(), /LMS is already finished/);
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await choose(learner, "Raise the alarm");
    await eventually(() => lms.cmi.core.score.raw, "20");
  });

  test("whose page Back takes out of the browser's cache undoes no pass", async t => {
    const headers = { "Cache-Control": "private, max-age=0" };
    const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO, PassMark: 1 }, { headers });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await choose(learner, "Raise the alarm");
    await learner.leave();
    await eventually(() => lms.finishes, 1);
    await learner.tab.goBack();
    await learner.isReloaded();
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.next("Rights and duties");
    await eventually(() => lms.cmi.core.lesson_location, "2");
    assert.deepEqual([lms.cmi.core.lesson_status, lms.cmi.core.score.raw], ["passed", "20"]);
  });

  test("has what was answered in a tunnel as soon as that ends", async t => {
    const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await eventually(() => lms.cmi.core.lesson_location, "1");
    await learner.context.setOffline(true);
    await choose(learner, "Raise the alarm");
    await eventually(() => learner.errors.join(), /DISCONNECTED.*lms\/commit/);
    const start = Date.now();
    await learner.context.setOffline(false);
    await eventually(() => lms.cmi.core.score.raw, "20");
    assert.ok(Date.now() - start < 40_000, "only the next try after a minute");
    learner.errors.length = 0;
  });

  test("is found in the opener of the window that opened the course", async t => {
    const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO }, { launch: "included_files/help.txt" });
    for (const address of ["/included_files/help.txt", "/index.htm"]) {
      [learner.tab] = await Promise.all([learner.tab.waitForEvent("popup"), learner.tab.evaluate(`void open("${address}")`)]);
      await learner.tab.waitForLoadState();
    }
    await eventually(() => lms.cmi.core.lesson_status, "incomplete");
  });

  test("that is not there is missed once, and the course runs without it", async t => {
    const learner = await atMenu(t, { PublishType: SINGLE_SCO, ShowLMSErrors: 1 });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await learner.press(learner.button("menu"));
    await learner.arrivesAt("Safe at Work");
    assert.match(learner.asked.join("|"), /^[^|]*cannot be reached[^|]*$/);
  });
});

describe("what a learner has typed", { concurrency: 2 }, () => {
  // Returns the text that the open input page comes with, and types another.
  async function replaceAnswer(learner, text) {
    await learner.arrivesAt("Safe at Work");
    await jumpTo(learner, 1, 4, "Your own workplace");
    const field = learner.page.getByRole("textbox"), found = await field.inputValue();
    await field.fill(text);
    return found;
  }

  test("is kept in an LMS for that learner alone", async t => {
    const { lms, learner } = await inLms(t, { PublishType: SINGLE_SCO });
    await replaceAnswer(learner, "My foreman");
    for (const [student, expected] of [["bob", ""], ["ann", "My foreman"]]) {
      await learner.tab.close();
      lms.student = student;
      await learner.open(lms.url);
      assert.equal(await replaceAnswer(learner, "Noise"), expected);
    }
  });

  test("is shown on the next page where the browser forbids storage, too", async t => {
    for (const refusal of ["throw new DOMException('Access is denied', 'SecurityError')", "return null"]) {
      const learner = await Learner.start(t, browser);
      await learner.context.addInitScript(`for (const name of ["localStorage", "sessionStorage"]) {
        Object.defineProperty(window, name, { get() { ${refusal}; } });
      }`);
      await openMenu(learner);
      await replaceAnswer(learner, "My foreman");
      await learner.next("Compare your answer");
      await learner.sees("My foreman");
    }
  });

  test("ends elsewhere with the session", async t => {
    const learner = await atMenu(t, {}), url = learner.tab.url();
    await replaceAnswer(learner, "My foreman");
    await learner.tab.goto(url);
    assert.equal(await replaceAnswer(learner, "My foreman"), "My foreman");
    await learner.tab.close();
    await learner.open(url);
    assert.equal(await replaceAnswer(learner, "Noise"), "");
  });
});
