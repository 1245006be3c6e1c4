// Questions with dragging, as learners meet them.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { submit } from "./support/answers.mjs";
import { launch } from "./support/browser.mjs";
import { jumpTo, startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

// Moves items to places, which come in pairs of selectors, and presses OK.
async function place(learner, ...pairs) {
  for (const [item, target] of pairs) await learner.move(learner.page.locator(item), learner.page.locator(target));
  await submit(learner);
}

describe("what reads alike", { concurrency: 2 }, () => {
  test("is right in either place, and counts", async t => {
    const learner = await startAtMenu(t, browser, { lookAlikes: 1 }), { page } = learner;
    const answers = page.locator("#options input");
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await answers.first().check();
    await submit(learner);
    await learner.isTold("Right: warn everybody.");
    await learner.next("Dressed for the job");
    for (const answer of [1, 2]) await answers.nth(answer).check();
    await submit(learner);
    await learner.isTold("Yes, both protect you.");
    await learner.next("Safe or not");
    await place(learner, ["#list1", "#bucket1"], ["#list2", "#bucket2"], ["#list3", "#bucket1"], ["#list4", "#bucket2"]);
    await learner.isTold("All in the right place.");
    await learner.next("When the alarm sounds");
    await place(learner, ["text=Dog", "#target2Div"], ["text=Cat", "#target1Div"], ["text=Eagle", "#target3Div"]);
    await learner.isTold("That is the order.");
    await learner.next("Lifting a load");
    await place(learner, [".wordlist .dragger >> nth=0", ".fig >> nth=1"], [".wordlist .dragger", ".fig >> nth=0"]);
    await learner.isTold("Well lifted.");
    await learner.next("Your result");
    await learner.sees("You Scored 5 out of 5.");
  });

  test("has one verdict in the learner's answer and in the model", async t => {
    const learner = await startAtMenu(t, browser, { lookAlikes: 1 }), { page } = learner;
    const showModel = () => learner.press(page.getByRole("button", { name: "view model answer" }));
    const labels = () => page.locator(".dragger").evaluateAll(items => items.map(item => item.ariaLabel).sort());
    async function failTwice(...pairs) {
      await place(learner, ...pairs);
      await learner.press(page.getByRole("button", { name: "reset" }));
      await place(learner, ...pairs);
    }

    await jumpTo(learner, 3, 3, "Safe or not");
    await failTwice(...[1, 2, 3, 4].map(n => [`#list${n}`, "#bucket1"]));
    const marksOn = board => page.locator(`#bucket${board} li`).evaluateAll(items => items.map(item => item.className.match(/dd_.ans/)[0]).sort());
    assert.deepEqual(await marksOn(1), ["dd_cans", "dd_cans", "dd_wans", "dd_wans"]);
    await showModel();
    assert.deepEqual([await marksOn(1), await marksOn(2)], [["dd_cans", "dd_cans"], ["dd_cans", "dd_cans"]]);

    await jumpTo(learner, 3, 4, "When the alarm sounds");
    await failTwice(["text=Dog", "#target2Div"], ["text=Cat", "#target3Div"], ["text=Eagle", "#target1Div"]);
    assert.deepEqual(await labels(), ["Cat, place 3 of 3 Bird wrong", "Dog, place 2 of 3 Mammal right", "Eagle, place 1 of 3 Mammal wrong"]);
    await showModel();
    assert.deepEqual(await labels(), ["Cat, place 1 of 3 Mammal right", "Dog, place 2 of 3 Mammal right", "Eagle, place 3 of 3 Bird right"]);
  });
});
