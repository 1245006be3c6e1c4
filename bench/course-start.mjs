// How long a learner on a slow phone network waits for the first question of the sample course and for a later page with
// a photograph, and what the course weighs:
//   node bench/course-start.mjs        after ./test, which builds the program that writes the course
import { execSync } from "node:child_process";
import { createHash, createPublicKey, randomBytes } from "node:crypto";
import { appendFileSync, readFileSync, readdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { PHONE, launch } from "../tests/course/support/browser.mjs";
import { SCRIPTS, buildSample } from "../tests/course/support/sample.mjs";
import { serve } from "../tests/course/support/server.mjs";

const NETWORK = { offline: false, latency: 150, downloadThroughput: 1.6e6 / 8, uploadThroughput: 750e3 / 8 };
const RUNS = 9;

// Runs in every frame. The learner clicks the quiz as soon as the menu stands; the browser itself takes the times.
function hurry() {
  requestAnimationFrame(function look() {
    const quiz = document.querySelector(".sections li:last-child a"), now = top.performance.now();
    if (quiz) {
      top.clickedAt = now;
      quiz.click();
    } else if (document.querySelector("#MCQ") && document.readyState === "complete") {
      top.report({ menu: top.clickedAt, "after the click": now - top.clickedAt, whole: now });
    } else {
      requestAnimationFrame(look);
    }
  });
}

// Reads the second page of the first section for a while, then goes on to the third.
async function turnPage() {
  const frame = document.querySelector("#mainFrame");
  const page = number => new Promise(arrived => requestAnimationFrame(function look() {
    const { contentDocument: { readyState }, contentWindow: { location } } = frame;
    if (location.pathname.endsWith(`section_1/page_${number}.htm`) && readyState !== "loading") arrived(performance.now());
    else requestAnimationFrame(look);
  }));
  KQ_NS.frame.goTo({ section: 1, page: 2 });
  await page(2);
  await new Promise(read => setTimeout(read, 5000));
  const start = performance.now();
  cnav.NextPage();
  const text = await page(3), picture = frame.contentDocument.querySelector("img.slider_image");
  await picture.decode();
  return { "a page turn, to the text": text - start, "a page turn, to the picture": performance.now() - start };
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
  await tab.goto(url, { waitUntil: "commit" });
  const start = await times;
  tab.removeAllListeners("request");
  const turn = await tab.evaluate(turnPage);
  await context.close();
  return { ...start, ...turn };
}

function weigh(what, files) {
  const contents = files.map(file => readFileSync(join(SCRIPTS, file)));
  const kilobytes = parts => (parts.reduce((sum, part) => sum + part.length, 0) / 1000).toFixed(1);
  console.log(`${what}: ${files.length} files, ${kilobytes(contents)} KB, ${kilobytes(contents.map(text => gzipSync(text)))} KB compressed`);
}

// A browser keeps nothing in its cache from a server whose certificate it doubts, so it is told the key.
const pem = execSync("openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=course -keyout - -out -", { stdio: "pipe" });
const key = createHash("sha256").update(createPublicKey(pem).export({ type: "spki", format: "der" })).digest("base64");
const browser = await launch(["--ignore-certificate-errors-spki-list=" + key]), course = buildSample(), fetched = new Set();
appendFileSync(join(course, "images/user/workshop.png"), randomBytes(200_000));  // as heavy as a photograph

// Over HTTP/1.1 a browser asks for six files at a time, and the first question needs more than thirty.
for (const [protocol, tls] of [["HTTP/2", { key: pem, cert: pem }], ["HTTP/1.1"]]) {
  const server = await serve(course, { tls }), runs = [];
  while (runs.length < RUNS) runs.push(await open(browser, server.url + "index.htm", fetched));
  for (const step of Object.keys(runs[0])) {
    const times = runs.map(run => Math.round(run[step])).sort((a, b) => a - b);
    console.log(`${protocol}, ${step}: ${times[RUNS >> 1]} ms (${times[0]} to ${times.at(-1)})`);
  }
}
await browser.close();

const files = readdirSync(SCRIPTS, { recursive: true }).filter(file => statSync(join(SCRIPTS, file)).isFile());
weigh("all scripts and sheets", files);
weigh("the scripts and the base sheet", files.filter(file => /\.js$|reset-min\.css$/.test(file)));
weigh("fetched up to the first question", files.filter(file => fetched.has("/js/" + file)));
