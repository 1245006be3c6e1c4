// Somebody who works through a course with the mouse, a finger or the keyboard alone.
import assert from "node:assert/strict";
import { setTimeout as pause } from "node:timers/promises";
import { DESK, PATIENCE, PHONE, eventually, watchErrors } from "./browser.mjs";

async function centre(element) {
  const { x, y, width, height } = await element.boundingBox();
  return { x: x + width / 2, y: y + height / 2 };
}

// Carries a held item to its place. The page scrolls while the item is near an edge, until the place is in view.
// Returns whether the item has come there: a browser that is too busy may lose the finger.
async function carry(tab, item, place, moveTo) {
  const { height } = tab.viewportSize();
  for (let round = 0; round < 60; round++) {
    const target = await centre(place);
    await moveTo(target.x, Math.min(Math.max(target.y, 1), height - 1));
    await pause(50);
    const held = await centre(item), now = await centre(place);
    if (now.y === target.y && Math.hypot(held.x - now.x, held.y - now.y) < 3) return true;
  }
  return false;
}

const hasFocus = element => element.evaluate(e => document.hasFocus() && (e.closest("a") ?? e).matches(":focus"));

// Tab alone must lead to the element, and the focus must show there.
async function tabTo(tab, element) {
  await element.waitFor({ state: "attached" });
  for (let presses = 0; !await hasFocus(element); presses++) {
    assert.ok(presses < 80, `Tab does not lead to ${element}`);
    await tab.keyboard.press("Tab");
  }
  assert.notEqual(await element.evaluate(() => getComputedStyle(document.activeElement).outlineStyle), "none");
}

// Each hand can press an element, tick a radio button or check box, and move an item to a place.
const HANDS = {
  mouse: {
    press: (tab, element) => element.click(),
    tick: (tab, input) => input.click(),
    async move(tab, item, place) {
      await item.hover();
      await tab.mouse.down();
      await carry(tab, item, place, (x, y) => tab.mouse.move(x, y, { steps: 4 }));
      await tab.mouse.up();
    },
  },
  touch: {
    async press(tab, element) {
      await pause(350);  // two quicker taps would be one double tap
      await element.tap();
    },
    tick: (tab, input) => input.tap(),
    async move(tab, item, place, tries = 3) {
      await item.scrollIntoViewIfNeeded();
      const screen = await tab.context().newCDPSession(tab);
      const touch = (type, ...touchPoints) => screen.send("Input.dispatchTouchEvent", { type, touchPoints });
      await touch("touchStart", await centre(item));
      const isHeld = await item.and(place.page().locator(".held")).waitFor({ timeout: 5000 }).then(() => true, () => false);
      const hasArrived = isHeld && await carry(tab, item, place, (x, y) => touch("touchMove", { x, y }));
      await touch("touchEnd");
      if (!hasArrived && tries > 1) await this.move(tab, item, place, tries - 1);
    },
  },
  keyboard: {
    async press(tab, element) {
      await tabTo(tab, element);
      await tab.keyboard.press("Enter");
    },
    async tick(tab, input) {
      // Tab stops at one radio button of a group; the arrow keys lead to the others.
      const name = await input.getAttribute("name"), isRadio = await input.getAttribute("type") === "radio";
      const body = input.locator("xpath=ancestor::body");
      const group = body.locator(`[name=${name}]`), ticked = body.locator(`[name=${name}]:checked`);
      await tabTo(tab, !isRadio ? input : await ticked.count() ? ticked : group.first());
      while (!await hasFocus(input)) await tab.keyboard.press("ArrowDown");
      await tab.keyboard.press("Space");
    },
    async move(tab, item, place) {
      await tabTo(tab, item);
      const target = await place.elementHandle();
      const isThere = (e, p) => p.contains(e) || (p.matches(".target") && e.offsetLeft === p.offsetLeft && e.offsetTop === p.offsetTop);
      for (let presses = 0; !await item.evaluate(isThere, target); presses++) {
        assert.ok(presses < 10, `no key takes ${item} to ${place}`);
        const [here, there] = [await centre(item), await centre(place)];
        const isInOrder = presses && await place.evaluate(p => p.matches(".target"));
        await tab.keyboard.press(!isInOrder ? "Enter" : here.y < there.y ? "ArrowDown" : "ArrowUp");
      }
    },
  },
};

export class Learner {
  asked = [];     // the texts of the browser's own question boxes
  agrees = true;  // and the answer to them

  // A learner has a browser profile of their own, which is closed after the test `t`; an error in it fails that test.
  static async start(t, browser, { hand = "mouse", screen = hand === "touch" ? PHONE : DESK } = {}) {
    const context = await browser.newContext(screen), errors = watchErrors(context);
    context.setDefaultTimeout(PATIENCE);
    const learner = Object.assign(new this(), { context, errors, hand });
    t.after(async () => {
      await context.close();
      assert.deepEqual(learner.errors, []);
    });
    return learner;
  }

  // The tab stays: Chromium gives a closing one half a second for its last words, too little on a busy machine.
  async leave() {
    await this.tab.goto("about:blank");
  }

  // As by the browser's Back, where that has kept the course window. The driver's browsers keep none.
  returnByBack() {
    return this.window.locator("html").evaluate(() => {
      for (const type of ["pagehide", "pageshow"]) dispatchEvent(new PageTransitionEvent(type, { persisted: true }));
    });
  }

  // Waits until the tab's page, or that of the LMS, has been loaded anew.
  async isReloaded() {
    await this.tab.waitForFunction(() => performance.getEntriesByType("navigation")[0].type === "reload");
  }

  async newTab() {
    this.tab = await this.context.newPage();
    this.tab.on("dialog", dialog => {
      this.asked.push(dialog.message());
      return this.agrees ? dialog.accept() : dialog.dismiss();
    });
  }

  // Opens a course, or an LMS page that shows one, in a new tab or the one that was left: `window` is the course
  // window, `page` its frame.
  async open(url) {
    if (this.tab?.url() !== "about:blank") await this.newTab();
    await this.tab.goto(url);
    this.window = await this.tab.locator("#sco").count() ? this.tab.frameLocator("#sco") : this.tab;
    this.page = this.window.frameLocator("#mainFrame");
  }

  press(element) { return HANDS[this.hand].press(this.tab, element); }
  tick(input) { return HANDS[this.hand].tick(this.tab, input); }
  move(item, place) { return HANDS[this.hand].move(this.tab, item, place); }

  // With the modifier keys of the browser. The driver sends no character with those, but Chromium goes by that.
  async pressAccessKey(key) {
    if (this.context.browser().browserType().name() === "firefox") return this.tab.keyboard.press(`Alt+Shift+${key}`);
    const keyboard = await this.context.newCDPSession(this.tab);
    for (const type of ["keyDown", "keyUp"]) {
      await keyboard.send("Input.dispatchKeyEvent", { type, modifiers: 1, key, unmodifiedText: key });
    }
  }

  // An area of a clickable graphic: by its name, or where it lies, in parts of the picture's width and height.
  async pressArea(name, x, y) {
    if (this.hand === "keyboard") return this.press(this.page.locator(`area[alt="${name}"]`));
    const picture = this.page.locator("[usemap]"), { width, height } = await picture.boundingBox();
    await picture[this.hand === "touch" ? "tap" : "click"]({ position: { x: x * width, y: y * height }, force: true });
  }

  // The button "back", "next", "menu" or "exit" of the bar that is shown.
  button(name) {
    const call = { back: "PreviousPage", next: "NextPage", menu: "NewSection", exit: "course_close" }[name];
    return this.window.locator(`a[href*=${call}]`).filter({ visible: true });
  }

  async buttons() {
    const names = ["back", "next", "menu", "exit"], counts = await Promise.all(names.map(name => this.button(name).count()));
    return names.filter((name, i) => counts[i]);
  }

  // Waits until the page with this title is loaded and the course window knows of it.
  async arrivesAt(title) {
    const heading = this.page.locator("#titleHolder1", { hasText: title });
    const number = await heading.evaluate(async () => {
      if (document.readyState !== "complete") await new Promise(loaded => addEventListener("load", loaded));
      return /page_(\d+)/.exec(location.pathname)[1];
    });
    await eventually(() => this.window.locator("#stdpagediv").textContent(), number === "0" ? "" : RegExp(`^Page ${number} `));
  }

  async next(title) {
    await this.press(this.button("next"));
    await this.arrivesAt(title);
  }

  // Straight to a page, past the buttons; the frame must show one already.
  jump(section, page) {
    return this.page.locator("html").evaluate((root, address) => { location = address; }, `../section_${section}/page_${page}.htm`);
  }

  async enter(section, firstTitle) {
    await this.press(this.page.getByRole("link", { name: section }));
    await this.arrivesAt(firstTitle);
  }

  sees(text) {
    return this.page.locator(".pageDivWrapper").getByText(text).filter({ visible: true }).first().waitFor();
  }

  // The text is seen, and a screen reader is told of it.
  async isTold(text) {
    await this.sees(text);
    await this.page.locator("[aria-live]", { hasText: text }).waitFor({ state: "attached" });
  }

  // A film shows its subtitles itself: no element of the page holds them.
  // The latest counts: where a busy Chromium jumps to the end of a film, it leaves those before it standing.
  readsSubtitle(text) {
    const shown = ({ textTracks: [track] }) => track?.mode === "showing" && [...track.activeCues].at(-1)?.text;
    return eventually(() => this.page.locator("video").evaluate(shown), text);
  }

  // Returns the window that a press of the element opens.
  async opensWindow(element) {
    const [popup] = await Promise.all([this.context.waitForEvent("page"), this.press(element)]);
    return popup;
  }
}
