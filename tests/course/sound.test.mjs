// The sound of a page: it plays on every template, and the learner has it in hand.
import assert from "node:assert/strict";
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { after, describe, test } from "node:test";
import { pathToFileURL } from "node:url";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { startLms } from "./support/lms.mjs";
import { MULTI_SCO, buildSample } from "./support/sample.mjs";
import { serve } from "./support/server.mjs";
import { jumpTo } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

// The sample has one page of each template.
const TITLES = [
  "Welcome", "Rights and duties", "The workshop", "Your own workplace", "Compare your answer", "Three kinds of hazard", "Find the signs",
  "A fire drill", "Signs in motion", "From the notice board", "An old animation", "Talks and films", "Our safety record",
  "Smoke in the store", "Dressed for the job", "Safe or not", "When the alarm sounds", "Lifting a load", "Your result",
];

async function served(folder) {
  const server = await serve(folder);
  return server.url + "index.htm";
}

// Returns a learner on the first page, whose `hears()` gives the names of the files that the window and its page play.
async function listener(t, url, hand) {
  const learner = await Learner.start(t, browser, { hand });
  await learner.context.addInitScript(() => {
    const { play } = Audio.prototype;
    window.sounds = new Set();
    Audio.prototype.play = function () {
      this.loop = true;  // however slow the test is
      sounds.add(this);
      return play.call(this);
    };
  });
  const playing = () => [...sounds].filter(sound => !sound.paused && sound.currentTime > 0)
    .map(sound => decodeURIComponent(sound.src.split("/").pop()));
  learner.hears = async () => [...await learner.tab.evaluate(playing), ...await learner.page.locator("html").evaluate(playing)];
  await learner.open(url);
  await learner.enter("Unit 1: Basics", "Welcome");
  return learner;
}

async function onEveryPage(learner, check) {
  for (const title of TITLES) {
    if (title !== TITLES[0]) await learner.next(title);
    await check(title, learner.page.getByText("link to an audio file"));
  }
}

describe("the sound of a page", { concurrency: 3 }, () => {
  for (const [where, addressOf, settings] of [
    ["from a web server", served],
    ["from disk", folder => pathToFileURL(folder + "/index.htm").href],
    ["in a preview", served, { IsPublish: 0 }],
  ]) {
    test(`plays on every template ${where}, whatever its name, and its link stops it and starts it again`, async t => {
      const learner = await listener(t, await addressOf(buildSample({ soundsEverywhere: 1, ...settings })));
      await onEveryPage(learner, async (title, link) => {
        const own = [`${title} caf\u00e9 it's Q&A #1 100%.mp3`];
        const state = async () => [await learner.hears(), await link.getAttribute("aria-pressed")];
        await eventually(state, [own, "true"]);
        await learner.press(link);
        await eventually(state, [[], "false"]);
        await learner.press(link);
        await eventually(state, [own, "true"]);
      });
      // From disk a page calls the player of its course window in vain, and then plays the sound itself.
      if (where === "from disk") learner.errors = learner.errors.filter(error => !/'KQ_NS' from 'Window'|'new_audio'/.test(error));
    });
  }

  test("plays on none where the project allows no sounds", async t => {
    const learner = await listener(t, await served(buildSample({ soundsEverywhere: 1, bAudio: 0 })));
    const fetched = [];
    learner.context.on("request", request => request.url().includes("Q%26A") && fetched.push(request.url()));
    await onEveryPage(learner, async (title, link) => {
      assert.deepEqual([await link.count(), await learner.hears(), fetched], [0, [], []], title);
    });
  });

  test("gives way to a podcast and a film, and they to it", async t => {
    const learner = await listener(t, await served(buildSample({ soundsEverywhere: 1 })));
    const own = ["Talks and films caf\u00e9 it's Q&A #1 100%.mp3"], button = name => learner.page.getByRole("button", { name });
    await jumpTo(learner, 2, 5, "Talks and films");
    await eventually(learner.hears, own);
    for (const [item, sounds] of [["The safety officer", ["talk.mp3"]], ["The drill", []]]) {
      await learner.press(button(item));
      await eventually(learner.hears, sounds);
      await learner.press(button("link to an audio file"));
      await eventually(learner.hears, own);
      assert.equal(await learner.page.locator("audio, video").evaluate(player => player.paused), true);
    }
  });

  test("that was stopped by keyboard is not started again by the next key", async t => {
    const learner = await listener(t, await served(buildSample()), "keyboard");
    await eventually(learner.hears, ["talk.mp3"]);
    await learner.press(learner.page.getByRole("button", { name: "link to an audio file", pressed: true }));
    await learner.tab.keyboard.press("Shift");
    await learner.page.getByRole("button", { name: "link to an audio file", pressed: false }).waitFor();
    assert.deepEqual(await learner.hears(), []);
  });

  test("that the browser cannot play is offered as a file", async t => {
    const folder = buildSample();
    writeFileSync(join(folder, "images/user/talk.mp3"), "MThd".padEnd(500, "\0"));
    const learner = await listener(t, await served(folder));
    const opened = await learner.opensWindow(learner.page.getByRole("link", { name: "link to an audio file" }));
    await opened.waitForURL(/talk\.mp3$/, { waitUntil: "commit" });
  });

  for (const pressed of ["#titleHolder1", "#soundLink a"]) {
    test(`that the browser refuses starts with the first click, on ${pressed}, and ends with its page`, async t => {
      const lms = await startLms(buildSample({ PublishType: MULTI_SCO }), { launch: "sections/section_1/sco_1.htm" });
      const learner = await Learner.start(t, browser), heard = [];
      // A browser that is driven takes every look at a page for an act of the learner, so the refusal is played here.
      learner.context.on("console", message => message.type() === "info" && heard.push(message.text()));
      await learner.context.addInitScript(() => {
        const { play, pause } = Audio.prototype;
        Audio.prototype.play = function () {
          if (!top.mayPlay) return console.info("refused"), Promise.reject(new DOMException("", "NotAllowedError"));
          this.pause = () => { console.info("ends"), pause.call(this); };
          return play.call(this).then(() => console.info("plays"));
        };
        addEventListener("pointerdown", () => { top.mayPlay = true; });
      });
      await learner.open(lms.url);
      await learner.arrivesAt("Welcome");
      await learner.press(learner.page.locator(pressed));
      await eventually(() => heard, ["refused", "plays"]);
      await learner.next("Rights and duties");
      assert.deepEqual(heard, ["refused", "plays", "ends"]);
    });
  }
});
