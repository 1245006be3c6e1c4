// Learners who know their way around the classic frameset and the accessible text version.
import { eventually } from "./browser.mjs";
import { Learner } from "./learner.mjs";
import { startLms } from "./lms.mjs";
import { buildSample } from "./sample.mjs";
import { serve } from "./server.mjs";

// What `awkwardTexts` adds to every text of the sample course.
export const AWKWARD = " R&D ?id=5&copy=1 \u00dcber \"uns\" it's a\\b </script>";

class OlderLearner extends Learner {
  // Opens the sample course from a web server.
  static async visit(t, browser, settings, options) {
    const server = await serve(buildSample({ design: this.design, ...settings }), options);
    const learner = await this.start(t, browser, options);
    await learner.open(server.url + "index.htm");
    return learner;
  }

  // Opens it in an LMS, which is `learner.lms`.
  static async attend(t, browser, settings, options) {
    const lms = await startLms(buildSample({ design: this.design, ...settings }), options);
    const learner = Object.assign(await this.start(t, browser, options), { lms });
    await learner.open(lms.url);
    return learner;
  }

  hasStatus(status, score = "") {
    return eventually(() => [this.lms.cmi.core.lesson_status, this.lms.cmi.core.score.raw], [status, score]);
  }

  // Closes the tab, waits until the LMS has heard of it, and starts the course again.
  async comeBack() {
    const finishes = this.lms.finishes;
    await this.leave();
    await eventually(() => this.lms.finishes, finishes + 1);
    await this.open(this.lms.url);
  }

  button(name) {
    const call = { back: "PreviousPage", next: "NextPage", menu: "NewSection", exit: "course_close" }[name];
    return this.bar.locator(`a[href*=${call}]`).filter({ visible: true });
  }

  hasButtons(...names) {
    return eventually(() => this.buttons(), names);
  }

  // Waits until the page with this title is loaded and the bar shows its number.
  async arrivesAt(title) {
    const number = await this.page.locator("#pageTitle, #titleHolder1").filter({ hasText: title }).evaluate(async () => {
      if (document.readyState !== "complete") await new Promise(loaded => addEventListener("load", loaded));
      return /page_(\d+)/.exec(location.pathname)[1];
    });
    await eventually(() => this.bar.locator("#LowerMenu5, #pageDiv").textContent(), number === "0" ? "" : RegExp(`^Page ${number} `));
  }

  async enter(section, firstTitle) {
    await this.press(this.entries().filter({ hasText: section }));
    await this.arrivesAt(firstTitle);
  }

  async toMenu() {
    await this.press(this.button("menu"));
    await this.arrivesAt(this.constructor.homeTitle);
  }

  // Those of the menu that lead to a section.
  entries() {
    return this.page.locator(".link, .menuitem, #listDiv1 a");
  }

  text(words) {
    return this.page.getByText(words).filter({ visible: true }).first();
  }

  sees(words) {
    return this.text(words).waitFor();
  }
}

export class FramesetLearner extends OlderLearner {
  static design = 2;
  static homeTitle = "Safe at Work";

  async open(url) {
    await super.open(url);
    this.page = this.window.frameLocator("[name=mainFrame1]");
    this.bar = this.window.frameLocator("[name=mainFrame2]");
  }

  // Clicks these options, then OK.
  async answer(...options) {
    for (const option of options) await this.press(this.page.locator(".option a", { hasText: option }));
    await this.press(this.page.locator("#confirm"));
  }
}

export class AccessibleLearner extends OlderLearner {
  static design = 1;
  static homeTitle = "Home Page";

  async open(url) {
    await super.open(url);
    this.bar = this.window;
  }
}
