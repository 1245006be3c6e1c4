// How long a learner on a slow phone network waits for the first question of the sample course, and what it weighs:
//   node bench/course-start.mjs        after ./test, which builds the program that writes the course
import { readFileSync, readdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { gzipSync } from "node:zlib";
import { PHONE, launch } from "../tests/course/support/browser.mjs";
import { buildSample } from "../tests/course/support/sample.mjs";
import { serve } from "../tests/course/support/server.mjs";

const NETWORK = { offline: false, latency: 150, downloadThroughput: 1.6e6 / 8, uploadThroughput: 750e3 / 8 };
const RUNS = 9;
const SCRIPTS = fileURLToPath(new URL("../installation/Resources/js", import.meta.url));

// Runs in every frame. The learner clicks the quiz as soon as the menu stands; the browser itself takes the times.
function hurry() {
  addEventListener("load", () => setTimeout(() => {
    const quiz = document.querySelector(".sections li:last-child a"), now = top.performance.now();
    if (quiz) top.clickedAt = now;
    quiz?.click();
    if (document.querySelector("#MCQ")) top.report({ menu: top.clickedAt, "after the click": now - top.clickedAt, whole: now });
  }));
}

async function open(browser, url, fetched) {
  const context = await browser.newContext(PHONE), tab = await context.newPage();
  const network = await context.newCDPSession(tab);
  await network.send("Network.enable");
  await network.send("Network.emulateNetworkConditions", NETWORK);
  tab.on("request", request => fetched.add(new URL(request.url()).pathname));
  let report;
  const times = new Promise(resolve => { report = resolve; });
  await tab.exposeFunction("report", report);
  await tab.addInitScript(hurry);
  await tab.goto(url);
  return times.finally(() => context.close());
}

function weigh(what, files) {
  const contents = files.map(file => readFileSync(join(SCRIPTS, file)));
  const kilobytes = parts => (parts.reduce((sum, part) => sum + part.length, 0) / 1000).toFixed(1);
  console.log(`${what}: ${files.length} files, ${kilobytes(contents)} KB, ${kilobytes(contents.map(text => gzipSync(text)))} KB compressed`);
}

const browser = await launch(), server = await serve(buildSample()), fetched = new Set(), runs = [];
while (runs.length < RUNS) runs.push(await open(browser, server.url + "index.htm", fetched));
await browser.close();
server.close();

for (const step of Object.keys(runs[0])) {
  const times = runs.map(run => Math.round(run[step])).sort((a, b) => a - b);
  console.log(`${step}: ${times[RUNS >> 1]} ms (${times[0]} to ${times.at(-1)})`);
}
const files = readdirSync(SCRIPTS, { recursive: true }).filter(file => statSync(join(SCRIPTS, file)).isFile());
weigh("all scripts and sheets", files);
weigh("fetched up to the first question", files.filter(file => fetched.has("/js/" + file)));
