// The movie page, the jukebox and the timeline: what a browser can play, it plays; for the rest it offers the file.
import assert from "node:assert/strict";
import { copyFileSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { after, test } from "node:test";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { buildSample } from "./support/sample.mjs";
import { serve } from "./support/server.mjs";

const browser = await launch();
after(() => browser.close());

// `change` gets a function from the name of a media file to its path in the course.
async function atMovie(t, change = () => {}) {
  const folder = buildSample();
  change(name => join(folder, "images/user", name));
  const server = await serve(folder);
  const learner = await Learner.start(t, browser);
  await learner.open(server.url + "index.htm");
  await learner.arrivesAt("Safe at Work");
  await learner.enter("Unit 2: Watch and listen", "A fire drill");
  return learner;
}

async function onToJukebox(learner) {
  for (const title of ["Signs in motion", "From the notice board", "An old animation", "Talks and films"]) await learner.next(title);
}

const choose = (learner, name) => learner.press(learner.page.getByRole("button", { name }));
const playsToItsEnd = (learner, kind) => eventually(() => learner.page.locator(kind).evaluate(player => player.ended), true);

test("sounds and videos play, with their pictures and captions", async t => {
  const learner = await atMovie(t);
  await learner.press(learner.page.locator("video"));
  await playsToItsEnd(learner, "video");
  await onToJukebox(learner);
  await choose(learner, "The safety officer");
  await playsToItsEnd(learner, "audio");
  assert.match(await learner.page.locator(".stage > img").getAttribute("src"), /extinguisher/);
  await choose(learner, "The drill");
  await learner.readsSubtitle("All walk out.");
});

test("a tall picture of an event has the size that its dialog names", async t => {
  const blackBitmap = (width, height) => {
    const file = Buffer.alloc(54 + width * height * 4);
    file.write("BM");
    for (const [at, value] of [[10, 54], [14, 40], [18, width], [22, height], [26, 32 << 16 | 1]]) file.writeInt32LE(value, at);
    return file;
  };
  const learner = await atMovie(t, path => writeFileSync(path("extinguisher.png"), blackBitmap(300, 600)));
  await onToJukebox(learner);
  await learner.next("Our safety record");
  await choose(learner, "2006");
  await eventually(() => learner.page.locator(".stage img").evaluate(picture => [picture.width, picture.height]), [140, 280]);
});

test("the dots of a linear timeline stand at their percent, and their labels beside each other", async t => {
  const percents = { 0: "The first rules", 4: "Every room", 8: "A safety officer", 100: "Drills" };
  const learner = await atMovie(t, path => {
    const [page, list] = ["htm", "xml.js"].map(ending => path(`../../sections/section_2/page_6.${ending}`));
    writeFileSync(page, readFileSync(page, "latin1").replace("timeline2.swf", "timeline1.swf"), "latin1");
    writeFileSync(list, readFileSync(list, "latin1").replace("32.5", "4").replace('70', "8"), "latin1");
  });
  await onToJukebox(learner);
  await learner.next("Our safety record");
  const line = learner.page.locator(".timeline > div"), { width } = await line.boundingBox();
  for (const [percent, text] of Object.entries(percents)) {
    await line.click({ position: { x: width * percent / 100, y: 7 } });
    await learner.sees(text);
  }
  const boxes = await line.locator("button").evaluateAll(buttons => buttons.map(button => button.getBoundingClientRect().toJSON()));
  for (const [i, { left }] of boxes.slice(1).entries()) assert.ok(boxes[i].right < left);
});

const UNPLAYABLE = {
  "of an unknown kind": path => writeFileSync(path("drill.webm"), "FLV\x01\x05\0\0\0\x09".padEnd(500, "\0")),
  "of which the browser knows only the sound": path => copyFileSync(path("talk.mp3"), path("drill.webm")),
};
for (const [kind, change] of Object.entries(UNPLAYABLE)) {
  test(`a video ${kind} is offered as a file`, async t => {
    const learner = await atMovie(t, change);
    async function getsTheFile() {
      const [download] = await Promise.all([
        learner.tab.waitForEvent("download"), learner.press(learner.page.getByRole("link", { name: "cannot play" }))]);
      assert.equal(download.suggestedFilename(), "drill.webm");
      assert.equal(await learner.page.locator("video, .caption").filter({ visible: true }).count(), 0);
    }
    await getsTheFile();
    await onToJukebox(learner);
    await choose(learner, "The drill");
    await getsTheFile();
    await learner.next("Our safety record");
    await choose(learner, "2024");
    await getsTheFile();
  });
}

test("each effect that the editor offers looks different halfway, and ends with the whole picture", async t => {
  const table = readFileSync(new URL("../../catalogue/PageStyles.h", import.meta.url), "utf8").split("garrImageEffects")[1];
  const codes = [...table.matchAll(/, "([\w-]+)"}/g)].map(match => match[1]);
  const server = await serve(buildSample()), learner = await Learner.start(t, browser);
  await learner.open(server.url + "index.htm");
  await learner.enter("Unit 1: Basics", "Welcome");
  for (const title of ["Rights and duties", "The workshop"]) await learner.next(title);

  const holder = learner.page.locator("#slider1");
  async function lookAt(effects, part) {
    await holder.evaluate(({ firstChild: picture }, [effects, part]) => {
      picture.getAnimations().forEach(running => running.cancel());
      if (effects) Sliderman.slider({ container: "slider1", width: picture.width, height: picture.height, effects });
      for (const running of picture.getAnimations()) {
        running.pause();
        running.currentTime = running.effect.getTiming().duration * part;
      }
    }, [effects, part]);
    return (await holder.screenshot()).toString("base64");
  }
  const whole = await lookAt(""), looks = new Set([whole]);
  for (const code of codes) {
    looks.add(await lookAt(code, 0.5));
    assert.ok(await lookAt(code, 1) === whole, code);
  }
  assert.equal(looks.size, 1 + 10);
});
