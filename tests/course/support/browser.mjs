// Debian's Chromium, and a watch on everything that goes wrong in it.
import assert from "node:assert/strict";
import { existsSync } from "node:fs";
import { join } from "node:path";
import { isDeepStrictEqual } from "node:util";
import { setTimeout as pause } from "node:timers/promises";
import { chromium } from "playwright-core";

export const DESK = { viewport: { width: 1280, height: 800 } };
export const PHONE = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
export const PATIENCE = Number(process.env.BRISA_PATIENCE ?? 60_000);  // milliseconds; only a failing test waits so long

export function launch(...args) {
  const executablePath = process.env.PATH.split(":").map(folder => join(folder, "chromium")).find(existsSync);
  assert.ok(executablePath, "chromium is not installed");
  return chromium.launch({ executablePath, args });
}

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

// Waits until `read()` gives the expected value, or a text that the expected pattern matches.
export async function eventually(read, expected) {
  const isPattern = expected instanceof RegExp;
  for (const end = Date.now() + PATIENCE; ; await pause(20)) {
    const value = await read();
    if (isPattern ? expected.test(value) : isDeepStrictEqual(value, expected)) return;
    if (Date.now() > end) return isPattern ? assert.match(value, expected) : assert.deepEqual(value, expected);
  }
}
