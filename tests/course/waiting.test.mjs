// A file that is slow, or never comes, keeps no learner from going on.
import assert from "node:assert/strict";
import { appendFile, readFile } from "node:fs/promises";
import { join } from "node:path";
import { after, describe, test } from "node:test";
import { setTimeout as pause } from "node:timers/promises";
import { choose } from "./support/answers.mjs";
import { eventually, launch, launchFirefox } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { buildSample } from "./support/sample.mjs";
import { serve } from "./support/server.mjs";
import { startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

// Opens a page while the files of the pattern `held` do not come. Returns the learner, and a function that lets them.
async function atPageWithout(t, held, { section, page, settings, style }) {
  const server = await serve(buildSample(settings)), learner = await Learner.start(t, browser);
  let release;
  const released = new Promise(resolve => { release = resolve; });
  await learner.context.route(held, route => released.then(() => route.continue()));
  await learner.open(server.url + "index.htm");
  await learner.arrivesAt("Safe at Work");
  if (style) await learner.tab.evaluate(title => KQ_NS.STYLER.setActiveStyleSheet(title), style);
  await learner.tab.evaluate(place => KQ_NS.frame.goTo(place), { section, page });
  await eventually(() => learner.window.locator("#pageDiv").textContent(), RegExp(`^Page ${page} `));
  return { learner, release };
}

describe("a page that still waits", { concurrency: 3 }, () => {
  const embeds = ["for an embedded site", "for an embedded script", "with embed code that takes its onload", "for an embedded sheet"];
  for (const [embedCode, what] of embeds.entries()) {
    test(`${what} leads on`, async t => {
      const { learner } = await atPageWithout(t, "**/elsewhere/*", { section: 2, page: 3, settings: { embedCode } });
      await learner.sees("This notice comes from");
      await learner.next("An old animation");
    });
  }

  test("for its picture is locked, and stays open once it is answered", async t => {
    const settings = { iLockMode: 3, ReleaseLocking: 0 };
    const { learner, release } = await atPageWithout(t, "**/extinguisher.png", { section: 3, page: 1, settings });
    assert.deepEqual(await learner.buttons(), ["exit"]);
    await choose(learner, "Raise the alarm");
    release();
    await learner.arrivesAt("Smoke in the store");
    assert.deepEqual(await learner.buttons(), ["back", "next", "menu", "exit"]);
  });

  test("for its picture is seen in another colour style", async t => {
    const { learner } = await atPageWithout(t, "**/extinguisher.png", { section: 3, page: 1, style: "invert" });
    assert.equal(await learner.tab.locator("#mainFrame").evaluate(frame => getComputedStyle(frame).opacity), "1");
    assert.equal(await learner.page.locator("html.plain").count(), 1);
  });

  test("plays the effect of its picture when that has come", async t => {
    const { learner, release } = await atPageWithout(t, "**/workshop.png", { section: 1, page: 3 });
    const picture = learner.page.locator(".slider_image");
    await picture.evaluate(image => { image.animate = () => { image.dataset.playedAt = image.naturalWidth; }; });
    release();
    await eventually(() => picture.getAttribute("data-played-at"), "400");
    assert.ok(await picture.isVisible());
  });
});

test("while a page is read, the next one's picture comes, unless it is heavy or the learner saves data", async t => {
  for (const [heavier, saveData, expected, tellsSizes] of [[0, false, 1], [300_000, false, 0], [3e6, false, 0, false], [0, true, 0]]) {
    const folder = buildSample(), picture = join(folder, "images/user/workshop.png");
    await appendFile(picture, Buffer.alloc(heavier));
    let sent = 0;
    const server = await serve(folder, { tellsSizes }), learner = await Learner.start(t, browser);
    await learner.context.addInitScript(value => { navigator.connection.__defineGetter__("saveData", () => value); }, saveData);
    learner.context.on("requestfinished", request => { sent += request.url().endsWith("/workshop.png"); });
    await learner.open(server.url + "index.htm");
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.next("Rights and duties");
    if (expected) await eventually(() => sent, expected);
    else await pause(2500);
    assert.equal(sent, expected);
    await learner.next("The workshop");
  }
});

describe("the menu's button is there again", { concurrency: 3 }, () => {
  for (const [when, answer, start] of [
    ["when a section was lost on its way", null, launch], ["also in Firefox", null, launchFirefox],
    ["when a server's error page came in its place", "Bad gateway", launch],
  ]) {
    test(when, async t => {
      const own = await start(), server = await serve(buildSample(), { routes: { "/sections/section_3/page_1.htm": () => answer } });
      t.after(() => own.close());
      const learner = await Learner.start(t, own);
      await learner.open(server.url + "index.htm");
      await learner.arrivesAt("Safe at Work");
      await learner.press(learner.page.getByRole("link", { name: "Unit 3: Quiz" }));
      await learner.page.locator("#titleHolder1").waitFor({ state: "detached" });
      await learner.button("exit").hover();
      await learner.press(learner.button("menu"));
      await learner.arrivesAt("Safe at Work");
      assert.deepEqual(await learner.buttons(), ["exit"]);
      assert.equal(await learner.tab.evaluate(() => document.activeElement.id), "mainFrame");
      learner.errors.length = 0;  // the lost page
    });
  }
});

test("a page that was lost on its way is asked for again at the next press, also in Firefox, which tells nobody", async t => {
  const firefox = await launchFirefox(), folder = buildSample(), page = "/sections/section_1/page_2.htm";
  t.after(() => firefox.close());
  let isLost = true;
  const server = await serve(folder, { routes: { [page]: () => isLost ? null : readFile(join(folder, page)) } });
  const learner = await Learner.start(t, firefox);
  await learner.open(server.url + "index.htm");
  await learner.enter("Unit 1: Basics", "Welcome");
  await learner.press(learner.button("next"));
  await learner.page.locator("#titleHolder1").waitFor({ state: "detached" });
  isLost = false;
  await learner.next("Rights and duties");
});

test("without an LMS, who comes back to a course that the browser has kept goes on there, but begins anew after Exit", async t => {
  const learner = await startAtMenu(t, browser);
  await learner.enter("Unit 3: Quiz", "Smoke in the store");
  await learner.returnByBack();
  await pause(500);
  await learner.next("Dressed for the job");
  await learner.press(learner.button("exit"));
  await learner.tab.getByText("You have left the course.").waitFor();
  await learner.returnByBack();
  await learner.arrivesAt("Safe at Work");
});
