// A learner works through the accessible text version: the sample course with the pages that this version has.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { eventually, launch } from "./support/browser.mjs";
import { AWKWARD, AccessibleLearner, FramesetLearner } from "./support/older-designs.mjs";
import { MULTI_SCO, SINGLE_SCO } from "./support/sample.mjs";

const browser = await launch();
after(() => browser.close());

// Each page by its title, with words that it shows.
const SECTIONS = {
  "Unit 1": {
    "Welcome": "Most accidents", "Rights and duties": "You take care", "The workshop": "Know your way",
    "Your own workplace": "Which hazard", "Compare your answer": "Wet floors", "Three kinds of hazard": "Wipe up spills",
    "Find the signs": "A yellow triangle",
  },
  "Unit 2": {
    "A fire drill": "Watch how calmly", "Signs in motion": "Green shows", "From the notice board": "It changes every",
    "An old animation": "Page (4/4)",
  },
  "Unit 3": {
    "Smoke in the store": "Right: warn everybody", "Dressed for the job": "Yes, both", "Safe or not": "Running on stairs",
    "When the alarm sounds": "Stop your machine", "Your result": "Everything right",
  },
};

// Calls `onPage(title, words)` on every page, and ends in the menu.
async function walk(learner, onPage) {
  for (const [section, pages] of Object.entries(SECTIONS)) {
    for (const [i, [title, words]] of Object.entries(pages).entries()) {
      await (i ? learner.next(title) : learner.enter(section, title));
      await onPage?.(title, words);
    }
    await learner.toMenu();
  }
}

const groundOf = frame => frame.locator("body").evaluate(body => getComputedStyle(body).backgroundColor);
const hasGround = (learner, colour) => eventually(() => Promise.all([learner.window, learner.page].map(groundOf)), [colour, colour]);

// The texts that have nearly the brightness of what lies behind them.
const unreadableIn = frame => frame.locator("body").evaluate(body => {
  const brightness = colour => colour.match(/\d+/g).slice(0, 3).reduce((sum, part, i) => sum + part * [0.3, 0.59, 0.11][i], 0);
  const ground = element => {
    const colour = getComputedStyle(element).backgroundColor;
    return colour === "rgba(0, 0, 0, 0)" ? ground(element.parentElement) : colour;
  };
  const hasText = element => [...element.childNodes].some(node => node.nodeType === Node.TEXT_NODE && node.data.trim());
  return [body, ...body.querySelectorAll(":not(iframe)")].filter(element => hasText(element) && element.checkVisibility())
    .filter(element => Math.abs(brightness(getComputedStyle(element).color) - brightness(ground(element))) < 40)
    .map(element => element.textContent.trim());
});

describe("the accessible version", { concurrency: 3 }, () => {
  test("shows every page, help and glossary to the keyboard alone, with awkward texts as typed", async t => {
    const learner = await AccessibleLearner.visit(t, browser, { awkwardTexts: 1, IsPublish: 0 }, { hand: "keyboard" });
    await learner.sees("Safe at Work" + AWKWARD);
    await learner.hasButtons("exit");
    assert.equal(await learner.entries().first().innerText(), "Unit 1: Basics" + AWKWARD);
    await walk(learner, async (title, words) => {
      await learner.sees(title + AWKWARD);
      await learner.sees(words);
      if (title !== "Your own workplace") return;
      await learner.press(learner.page.locator("textarea"));
      await learner.tab.keyboard.type("Wet floors");
    });
    assert.equal(await learner.page.locator(".listItemComp").count(), 3);

    const help = await learner.opensWindow(learner.window.getByRole("link", { name: "Help" }));
    await help.waitForURL(/included_files\/help.txt$/);
    await help.close();
    const glossary = await learner.opensWindow(learner.window.getByRole("link", { name: "Glossary" }));
    for (const words of ["Assembly point" + AWKWARD, "The caf\u00e9 next door"]) await glossary.getByText(words).waitFor();
  });

  test("keeps each colour scheme from page to page, and until the next visit", async t => {
    const learner = await AccessibleLearner.visit(t, browser, {}, { hand: "keyboard" });
    const GROUNDS = {
      "Black/Yellow": "rgb(255, 255, 153)", "White/Black": "rgb(0, 0, 0)", "System Colours": "rgb(255, 255, 255)",
      "Red/Blue": "rgb(0, 0, 255)", "Yellow/Black": "rgb(0, 0, 0)", "Orange/Purple": "rgb(153, 0, 153)",
    };
    const titles = Object.keys(SECTIONS["Unit 1"]);
    await learner.enter("Unit 1", titles.shift());
    for (const [name, colour] of Object.entries(GROUNDS)) {
      await learner.press(learner.window.getByRole("link", { name }));
      await hasGround(learner, colour);
      await learner.next(titles.shift());
      await hasGround(learner, colour);
    }
    await learner.tab.reload();
    await learner.enter("Unit 2", "A fire drill");
    await hasGround(learner, GROUNDS["Orange/Purple"]);
  });

  test("can be read everywhere on a black ground", async t => {
    const learner = await AccessibleLearner.visit(t, browser);
    await learner.arrivesAt("Home Page");
    await learner.press(learner.window.getByRole("link", { name: "White/Black" }));
    async function isReadable() {
      await hasGround(learner, "rgb(0, 0, 0)");
      assert.deepEqual([...await unreadableIn(learner.window), ...await unreadableIn(learner.page)], []);
    }
    await walk(learner, isReadable);
    await isReadable();
  });

  test("as one SCO is incomplete, then completed", async t => {
    const learner = await AccessibleLearner.attend(t, browser, { PublishType: SINGLE_SCO, LMSOutput: 1, SectionAccess: 2 });
    await learner.arrivesAt("Home Page");
    assert.equal(await learner.entries().count(), 1);
    await walk(learner, title => learner.hasStatus(title === "Your result" ? "completed" : "incomplete"));
    await learner.comeBack();
    await eventually(() => learner.entries().count(), 3);
  });

  test("hears of a learner whom the browser's Back has brought again", async t => {
    const learner = await AccessibleLearner.attend(t, browser, { PublishType: SINGLE_SCO });
    await learner.arrivesAt("Home Page");
    await Promise.all([learner.tab.waitForEvent("load"), learner.returnByBack()]);
    await learner.enter("Unit 1", "Welcome");
    await learner.hasStatus("incomplete");
  });

  test("forgets nothing that was read when Back takes the LMS's page out of the browser's cache", async t => {
    const headers = { "Cache-Control": "private, max-age=0" };
    const learner = await AccessibleLearner.attend(t, browser, { PublishType: SINGLE_SCO }, { headers });
    await learner.arrivesAt("Home Page");
    await learner.enter("Unit 1", "Welcome");
    await learner.next("Rights and duties");
    await learner.leave();
    await eventually(() => learner.lms.finishes, 1);
    await learner.tab.goBack();
    await learner.press(learner.button("menu"));
    await learner.isReloaded();
    await learner.enter("Unit 1", "Welcome");
    await learner.leave();
    await eventually(() => learner.lms.finishes, 2);
    assert.match(learner.lms.cmi.suspend_data, /^2,/);
  });

  test("as several SCOs runs each section in a frameset", async t => {
    const settings = { design: AccessibleLearner.design, PublishType: MULTI_SCO };
    const learner = await FramesetLearner.attend(t, browser, settings, { launch: "sections/section_2/sco_2.htm" });
    const [first, ...others] = Object.keys(SECTIONS["Unit 2"]);
    await learner.arrivesAt(first);
    await learner.hasStatus("incomplete");
    for (const title of others) await learner.next(title);
    await learner.hasStatus("completed");
    const glossary = await learner.opensWindow(learner.bar.locator("a[href*=glossary]"));
    await glossary.getByText("Anything that can cause harm.").waitFor();
  });
});
