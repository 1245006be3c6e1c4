// Debian's Chromium and Firefox, and a watch on everything that goes wrong in them.
import assert from "node:assert/strict";
import { existsSync } from "node:fs";
import { join } from "node:path";
import { isDeepStrictEqual } from "node:util";
import { setTimeout as pause } from "node:timers/promises";
import { chromium, firefox } from "playwright-core";

export const DESK = { viewport: { width: 1280, height: 800 } };
export const PHONE = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
export const PATIENCE = Number(process.env.BRISA_PATIENCE ?? 60_000);  // milliseconds; only a failing test waits so long

// A profile would start processes for an address bar that nobody sees, and a spare one. This list takes the place of
// the driver's own, so all but its first line repeats that.
const FEATURES_OFF = [
  "WebUIOmniboxPopup", "WebUIOmniboxAimPopup", "PreloadTopChromeWebUI", "SpareRendererForSitePerProcess",
  "AvoidUnnecessaryBeforeUnloadCheckSync", "BoundaryEventDispatchTracksNodeRemoval", "DestroyProfileOnBrowserClose",
  "HttpsUpgrades", "PaintHolding", "RenderDocument", "ThirdPartyStoragePartitioning", "GlobalMediaControls",
  "LensOverlay", "MediaRouter", "OptimizationHints", "Translate",
];
// No toolbars to paint, no graphics card to imitate, and few processes: pages behave the same for much less work.
const THRIFTY = [
  "--kiosk", "--animation-duration-scale=0", "--disable-gpu", "--in-process-gpu", "--num-raster-threads=1",
  "--enable-features=NetworkServiceInProcess2", "--disable-features=" + FEATURES_OFF,
];

function pathOf(program) {
  const path = process.env.PATH.split(":").map(folder => join(folder, program)).find(existsSync);
  assert.ok(path, `${program} is not installed`);
  return path;
}

// With a display that leads nowhere, a click would wait for it.
const { DISPLAY, ...env } = process.env;

export const launch = (args = THRIFTY) => chromium.launch({ executablePath: pathOf("chromium"), args, env });

// The driver would let files on a disk see each other, which no learner's Firefox does.
export const launchFirefox = () => firefox.launch({
  channel: "moz-firefox", executablePath: pathOf("firefox-esr"), firefoxUserPrefs: { "security.fileuri.strict_origin_policy": true },
});

// Returns a list that takes every console error, uncaught error and missing file of the context's windows.
export function watchErrors(context) {
  const errors = [];
  context.on("weberror", error => errors.push(`${error.error().stack || error.error()}`));
  context.on("console", message => {
    if (message.type() === "error") errors.push(`${message.text()} (${message.location().url})`);
  });
  context.on("response", response => response.status() >= 400 && errors.push(`missing: ${response.url()}`));
  return errors;
}

// Waits until `read()` gives the expected value, or a text that the expected pattern matches. It asks ever more
// seldom, so as not to take the processor from what it waits for.
export async function eventually(read, expected) {
  const isPattern = expected instanceof RegExp;
  const start = Date.now(), end = start + PATIENCE;
  for (; ; await pause(Math.min(30 + (Date.now() - start) / 2, 500))) {
    const value = await read();
    if (isPattern ? expected.test(value) : isDeepStrictEqual(value, expected)) return;
    if (Date.now() > end) return isPattern ? assert.match(value, expected) : assert.deepEqual(value, expected);
  }
}
