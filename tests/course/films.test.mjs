// Videos, Flash films and odd sounds play through their web copies, from a server and from disk.
import assert from "node:assert/strict";
import { execFileSync } from "node:child_process";
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { after, test } from "node:test";
import { fileURLToPath, pathToFileURL } from "node:url";
import { inflateSync } from "node:zlib";
import { PHONE, eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { buildFilms } from "./support/sample.mjs";
import { serve } from "./support/server.mjs";

const RED_THEN_BLUE = "color=red:s=160x120:d=2[a];color=blue:s=160x120:d=2[b];[a][b]concat";
const MOVIES = ["a.mpg", "b.avi", "c.wmv", "caf\u00e9 #1.mov"];

function makeFiles(cwd) {
  execFileSync("ffmpeg", ["-v", "error", "-f", "lavfi", "-i", RED_THEN_BLUE, "-f", "lavfi", "-i", "sine=d=4:r=44100",
                          ...MOVIES, "jukebox.flv", "timeline.flv", "studio.avi", "-c:a", "adpcm_ms", "talk.wav",
                          "-an", "-frames:v", "1", "Game2.swf"], { cwd });
  const sources = fileURLToPath(new URL("films", import.meta.url));
  const header = "600:300:5:FFFFFF";  // few frames in a second: without a graphics card each is dear
  execFileSync("haxe", ["-cp", sources, "-main", "Game", "-swf", "game_skin.swf", "--swf-header", header], { cwd });
  writeFileSync(join(cwd, "junk.swf"), "This is no film, whatever its name says.");
}

const PAGES = [...MOVIES.map(name => `movie=${name}`), "jukebox=jukebox.flv", "timeline=timeline.flv", "podcast=talk.wav",
               "studio=studio.swf", "flash=game_skin.swf", "flash=junk.swf"];
const numberOf = file => PAGES.findIndex(page => page.endsWith("=" + file)) + 1;
const folder = buildFilms(makeFiles, PAGES);
const server = await serve(folder);
const browser = await launch();
after(() => browser.close());
const WAYS = { "from a server": server.url, "from disk": pathToFileURL(folder) + "/" };

// In every window: what a film tells, and how loud the loudest sound was that a script has played.
function listen(stranger) {
  Object.assign(window, { told: [], tell: news => told.push(news), addressOfStranger: () => stranger, loudest: 0 });
  const { start } = AudioBufferSourceNode.prototype;
  AudioBufferSourceNode.prototype.start = function (...values) {
    loudest = Math.max(loudest, ...this.buffer.getChannelData(0));
    return start.apply(this, values);
  };
}

// `learner.goTo(file)` goes to the page of a file; `learner.fetched` has the addresses of all requests.
async function inCourse(t, url, { stranger, screen } = {}) {
  const learner = await Learner.start(t, browser, { screen });
  await learner.context.addInitScript(listen, stranger);
  learner.fetched = [];
  learner.context.on("request", request => learner.fetched.push(request.url()));
  await learner.open(url + "index.htm");
  await learner.enter("Films", MOVIES[0]);
  learner.goTo = async file => {
    if (file !== MOVIES[0]) await learner.jump(1, numberOf(file));
    await learner.arrivesAt(file);
  };
  return learner;
}

// A PNG file is a row of chunks: length, name, content, checksum. Its picture starts with the byte of a filter.
function firstPixelOf(png) {
  const packed = [];
  for (let at = 8; at < png.length; at += 12 + png.readUInt32BE(at)) {
    if (png.toString("latin1", at + 4, at + 8) === "IDAT") packed.push(png.subarray(at + 8, at + 8 + png.readUInt32BE(at)));
  }
  return inflateSync(Buffer.concat(packed)).subarray(1, 4);
}

// Of the upper middle of an element, as the screen shows it.
async function colourOf(element) {
  const { x, y, width, height } = await element.boundingBox();
  const clip = { x: x + width / 2, y: y + height / 4, width: 1, height: 1 };
  const pixel = firstPixelOf(await element.page().screenshot({ clip }));
  return ["red", "green", "blue"].filter((name, i) => pixel[i] > 127).join("+");
}

// Pictures of the screen would only slow the emulator's start.
async function hasLoaded(learner) {
  await learner.page.locator("#flashid").waitFor();
  await learner.page.getByText("Loading").waitFor({ state: "detached" });
}

async function playsWithSound(player) {
  await player.evaluate(medium => medium.play());
  await eventually(() => player.evaluate(medium => medium.currentTime > 0.3 && medium.webkitAudioDecodedByteCount > 0), true);
  await player.evaluate(medium => medium.pause());
}

async function showsAt(video, second, colour) {
  await video.evaluate((medium, time) => { medium.currentTime = time; }, second);
  await eventually(() => colourOf(video), colour);
}

for (const [way, url] of Object.entries(WAYS)) {
  test(`videos and an ADPCM sound play ${way}, and fetch no emulator`, async t => {
    const learner = await inCourse(t, url), video = learner.page.locator("video");
    for (const file of [...MOVIES, "jukebox.flv", "timeline.flv"]) {
      await learner.goTo(file);
      await playsWithSound(video);
      await showsAt(video, 3, "blue");
      if (file === "jukebox.flv") await learner.readsSubtitle("Second");
      await showsAt(video, 1, "red");
      if (file === "jukebox.flv") await learner.readsSubtitle("First");
    }
    await learner.goTo("talk.wav");
    await playsWithSound(learner.page.locator(".stage audio"));
    await learner.sees("First");
    assert.deepEqual(learner.fetched.filter(address => address.includes("ruffle")), []);
  });

  test(`Flash films run ${way}, and reach no other server`, async t => {
    let visits = 0;
    const stranger = await serve(folder, { routes: { "/spy": () => `${++visits}` }, headers: { "Access-Control-Allow-Origin": "*" } });
    const learner = await inCourse(t, url, { stranger: stranger.url + "spy" }), film = learner.page.locator("#flashid");
    await learner.goTo("studio.swf");
    await hasLoaded(learner);
    await eventually(() => colourOf(film), /red|blue/);
    await film.click();  // from disk, a page makes no sound before a click of its own
    await eventually(() => film.evaluate(() => loudest > 0.05), true);
    for (const colour of ["blue", "red"]) await eventually(() => colourOf(film), colour);

    await learner.goTo("game_skin.swf");
    await hasLoaded(learner);
    const told = () => film.evaluate(() => told.toSorted());
    await eventually(told, ["companion loaded", "stranger refused"]);
    await eventually(() => film.evaluate(({ offsetWidth, offsetHeight }) => [offsetWidth, offsetHeight]), [600, 300]);
    await eventually(() => colourOf(film), "green");
    await film.click();
    await eventually(told, ["clicked", "companion loaded", "stranger refused"]);
    await eventually(() => colourOf(film), "blue");
    // The film may have a next field, so the first Tab is its own; more of them lead out.
    const hasFocus = () => film.evaluate(player => player.matches(":focus"));
    await learner.tab.keyboard.press("Tab");
    await eventually(told, ["clicked", "companion loaded", "key", "stranger refused"]);
    assert.ok(await hasFocus());
    await eventually(() => learner.tab.keyboard.press("Tab").then(hasFocus), false);
    assert.equal(visits, 0);
    // So a server may refuse these.
    assert.deepEqual(learner.fetched.filter(address => /\.(swf|wasm)$/.test(address)), []);
    learner.errors = learner.errors.filter(error => !error.includes(stranger.url));

    await learner.goTo("junk.swf");
    await learner.sees("This browser cannot play Flash films.");
    assert.equal(await learner.page.locator("#flashcontent a").count(), 0);
  });
}

test("a Flash film says that it loads, and fits a phone", async t => {
  const learner = await inCourse(t, server.url, { screen: PHONE, stranger: "../../blank.htm" }), film = learner.page.locator("#flashid");
  let deliver;
  const held = new Promise(resolve => { deliver = resolve; });
  await learner.context.route("**/*.wasm.js", route => held.then(() => route.continue()));
  await learner.jump(1, numberOf("game_skin.swf"));
  await learner.sees("Loading the film");
  deliver();
  await hasLoaded(learner);
  await eventually(() => colourOf(film), "green");
  const { x, width, height } = await film.boundingBox();
  assert.ok(x >= 0 && x + width <= PHONE.viewport.width && width > 300, `${width} wide at ${x}`);
  assert.ok(Math.abs(width / height - 2) < 0.02);
  // A file of the course is in its reach.
  await eventually(() => film.evaluate(() => told.includes("stranger answered")), true);
});

test("where a server's policy forbids the emulator, the learner is told", async t => {
  const strict = await serve(folder, { headers: { "Content-Security-Policy": "script-src 'self' 'unsafe-inline'" } });
  const learner = await inCourse(t, strict.url);
  await learner.goTo("studio.swf");
  await learner.sees("This browser cannot play Flash films.");
  learner.errors = [];
});
