// Every page can be read, in each of its layouts, on every screen and with pictures of every size.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { jumpTo, openMenu, startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

const SCREENS = [1280, 800, 390];
const PICTURES = [300, 740, 1600];
const SECTIONS = [
  ["Welcome", "Rights and duties", "The workshop", "Your own workplace", "Compare your answer", "Three kinds of hazard", "Find the signs"],
  ["A fire drill", "Signs in motion", "From the notice board", "An old animation", "Talks and films", "Our safety record"],
  ["Smoke in the store", "Dressed for the job", "Safe or not", "When the alarm sounds", "Lifting a load", "Your result"],
];
// The designer's choices, and the pages that they change.
const LAYOUTS = [
  [{ iMenuStyle: 2 }, SECTIONS.flat()],
  [{ iOrientation: 1, jukeboxOrientation: 1, graphicStyle: 1, iMenuStyle: 1, iInputType: 1 },
    ["The workshop", "Talks and films", "Find the signs", "Lifting a load"]],
  [{ iOrientation: 2, jukeboxOrientation: 2, graphicStyle: 2, iMenuStyle: 3 }, ["The workshop", "Talks and films", "Find the signs"]],
  [{ iOrientation: 3, jukeboxOrientation: 3, hotTextStyle: 2 }, ["The workshop", "Talks and films", "Three kinds of hazard"]],
  ...[4, 5].map(wrap => [{ iOrientation: wrap, jukeboxOrientation: wrap }, ["The workshop", "Talks and films"]]),
  ...[6, 7, 8].map(overlay => [{ iOrientation: overlay }, ["The workshop"]]),
];
// The pages that the width of the pictures changes. One round is enough for the others.
const WITH_PICTURE = ["The workshop", "Find the signs", "Signs in motion", "From the notice board", "Smoke in the store", "Your result"];
// What brings the long text of a page into view.
const OPENERS = { "Three kinds of hazard": "[aria-expanded]", "Find the signs": "area" };
const WITH_LONG_TEXT = ["Rights and duties", "The workshop", ...Object.keys(OPENERS), "A fire drill", "Signs in motion",
  "From the notice board", "Talks and films", "Our safety record", "Smoke in the store", "Your result"];

// Runs in the page, and returns what is wrong with it.
function faultsOf(root, hasLongText) {
  const faults = [], all = selector => [...root.querySelectorAll(selector)];
  const isShown = element => element.checkVisibility({ visibilityProperty: true }) && !element.closest("[aria-live]");
  function linesOf(node) {
    const range = new Range();
    range.selectNode(node);
    return [...range.getClientRects()];
  }
  function liesIn(line, element) {
    const box = element.getBoundingClientRect();
    return line.left > box.left - 1 && line.right < box.right + 1 && line.top > box.top - 1 && line.bottom < box.bottom + 1;
  }
  // Justified, a line is as wide as the room that it has.
  function roomOf(text) {
    const style = document.head.appendChild(document.createElement("style"));
    style.textContent = "* { text-align: justify !important }";
    const { width } = linesOf(text)[0];
    style.remove();
    return width;
  }

  for (const each of [root, top.document.documentElement]) {
    if (each.scrollWidth > each.clientWidth) faults.push("it scrolls sideways");
  }
  if (root.scrollHeight > innerHeight) faults.push("it is higher than its frame");

  const texts = all("body *").filter(isShown).flatMap(element => [...element.childNodes]).filter(node => node.data?.trim() && node instanceof Text);
  for (const text of texts) {
    for (let box = text.parentElement; box !== root; box = box.parentElement) {
      const { overflow, backgroundColor, backgroundImage } = getComputedStyle(box);
      const holdsItsText = overflow === "hidden" || backgroundColor !== "rgba(0, 0, 0, 0)" || backgroundImage !== "none" || box.matches("body, .img_overlay");
      if (holdsItsText && !linesOf(text).every(line => liesIn(line, box))) faults.push(`"${text.data.trim()}" leaves its box`);
    }
  }
  const longTexts = texts.filter(text => text.length > 200);
  if (hasLongText && !longTexts.length) faults.push("its long text is not shown");
  for (const room of longTexts.map(roomOf)) if (room < 200) faults.push(`a text has ${room} pixels`);

  for (const item of all("ul:not([class], [id]) > li").filter(isShown)) {
    const indent = item.getBoundingClientRect().left - item.parentNode.getBoundingClientRect().left;
    if (indent < 16 || getComputedStyle(item).listStylePosition !== "outside") faults.push("a bullet has no indent");
  }
  for (const picture of all("img:not([alt])")) faults.push(`${picture.src} has no alternative text`);
  return faults;
}

// It begins on the screen that the page came on, which is thus now the widest and now the narrowest.
async function lookAt(learner, title) {
  const isNarrow = learner.tab.viewportSize().width === SCREENS.at(-1);
  for (const width of isNarrow ? [...SCREENS].reverse() : SCREENS) {
    await learner.tab.setViewportSize({ width, height: 800 });
    const faults = () => learner.page.locator("html").evaluate(faultsOf, WITH_LONG_TEXT.includes(title));
    await eventually(async () => ({ title, width, faults: await faults() }), { title, width, faults: [] });
  }
}

async function lookAtPages(learner, titles) {
  for (const title of titles) {
    const section = SECTIONS.findIndex(pages => pages.includes(title));
    await jumpTo(learner, section + 1, SECTIONS[section].indexOf(title) + 1, title);
    if (OPENERS[title]) await learner.page.locator(OPENERS[title]).first().press("Enter");
    if (title === "The workshop") await learner.page.getByAltText("The workshop with its signs").waitFor();
    await lookAt(learner, title);
  }
}

describe("no page scrolls sideways, cuts a text off or squeezes it", { concurrency: 3 }, () => {
  for (const pictureWidth of PICTURES) {
    test(`with pictures of ${pictureWidth} pixels`, { concurrency: 1 }, async t => {
      const learner = await Learner.start(t, browser), isFirstRound = pictureWidth === PICTURES[0];
      for (const [layout, allTitles] of LAYOUTS) {
        const titles = allTitles.filter(title => isFirstRound || WITH_PICTURE.includes(title));
        await t.test(JSON.stringify(layout), async () => {
          if (learner.tab) await learner.leave();
          await openMenu(learner, { ...layout, pictureWidth, longTexts: 1 });
          if (isFirstRound && layout.iMenuStyle) await lookAt(learner, "Menu");
          await lookAtPages(learner, titles);
        });
      }
    });
  }
});

test("a long word stays in its button, answer, item or gap", async t => {
  const learner = await startAtMenu(t, browser, { longWords: 1, longTexts: 1 });
  await lookAtPages(learner, ["Talks and films", "Dressed for the job", "Safe or not", "When the alarm sounds", "Lifting a load"]);
  // The words that its gaps want are short.
  await learner.page.locator(".wordlist .dragger").first().evaluate(word => {
    word.textContent = "Donau".repeat(12);
    word.click();
  });
  await lookAt(learner, "Lifting a load");
});

test("on a phone, a picture that the text ran around has a line of its own", async t => {
  for (const iOrientation of [4, 5]) {
    const learner = await startAtMenu(t, browser, { iOrientation, iEffect: 0, pictureWidth: 200 }, { hand: "touch" });
    await jumpTo(learner, 1, 3, "The workshop");
    const startOf = element => element.evaluate(e => e.getClientRects()[0].left);
    const text = await startOf(learner.page.getByText("Know your way around"));
    assert.equal(text, await startOf(learner.page.getByAltText("The workshop with its signs")));
  }
});

test("a picture that slides in from the right does not widen its page", async t => {
  const learner = await startAtMenu(t, browser, {}, { hand: "touch" });
  await jumpTo(learner, 1, 3, "The workshop");
  const overflow = await learner.page.locator("html").evaluate(root => {
    Sliderman.slider({ container: "slider1", effects: "move-right" });
    return root.scrollWidth - root.clientWidth;
  });
  assert.equal(overflow, 0);
});
