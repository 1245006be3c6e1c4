// Rules for the scripts and sheets as they ship, which the minifier lets pass.
import assert from "node:assert/strict";
import { readFileSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { test } from "node:test";
import vm from "node:vm";
import { SCRIPTS } from "./support/sample.mjs";

const ALL_DESIGNS = join(SCRIPTS, "..");
const files = readdirSync(ALL_DESIGNS, { recursive: true }).filter(file => /\.(js|css)$/.test(file));
const textOf = file => readFileSync(join(ALL_DESIGNS, file), "latin1");

test("they hold ASCII only, since pages load them in different encodings", () => {
  assert.ok(files.includes("js/page_src.js") && files.includes("classic/cv_quiz.js"));
  assert.deepEqual(files.filter(file => /[^\0-\x7f]/.test(textOf(file))), []);
});

// The minifier rewrites only our syntax. The emulator of Flash films needs a newer browser anyway.
test("they make no call that the oldest browsers lack", () => {
  const TOO_NEW = /\.(at|findLast\w*|groupBy|hasOwn|replaceAll|to(Reversed|Sorted|Spliced)|withResolvers)\(|\bstructuredClone\(/;
  const calls = files.filter(file => !file.startsWith("ruffle")).map(file => TOO_NEW.exec(textOf(file))?.[0]);
  assert.deepEqual(calls.filter(Boolean), []);
});

// Such a name would stop the script of a page that has a `var` of that name. It also cannot be declared twice.
test("no script declares a let, const or class at its top level", () => {
  for (const file of files.filter(name => name.endsWith(".js"))) {
    assert.doesNotThrow(() => new vm.Script(`${textOf(file)}\n${textOf(file)}`), file);
  }
});
