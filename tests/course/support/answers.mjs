// How a learner answers the five questions of the sample course.
export const OK = "#confirm:not(:has(a)), #confirm a, #btn_submit";

export const submit = learner => learner.press(learner.page.locator(OK));

// Ticks the answers, or takes their ticks away.
export async function choose(learner, ...answers) {
  for (const answer of answers) await learner.tick(learner.page.getByLabel(answer));
  await submit(learner);
}

// `places` maps the text of each item to the selector of its place.
async function place(learner, items, places) {
  for (const [hasText, selector] of Object.entries(places)) {
    await learner.move(learner.page.locator(items, { hasText }), learner.page.locator(selector));
  }
  await submit(learner);
}

export const sortHabits = (learner, isRight) => place(learner, "li[id^=list]",
  { "Running on stairs": isRight ? "#bucket2" : "#bucket1", "Wearing a helmet": "#bucket1", "Blocking an exit": "#bucket2" });

export const orderSteps = (learner, isRight) => place(learner, ".dragger",
  { "Stop your": isRight ? "#target1Div" : "#target2Div", Leave: isRight ? "#target2Div" : "#target1Div", Report: "#target3Div" });

export const fillGaps = (learner, isRight) => place(learner, ".dragger",
  { knees: `.fig >> nth=${isRight ? 0 : 1}`, back: `.fig >> nth=${isRight ? 1 : 0}` });
