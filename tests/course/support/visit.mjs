// Short ways to a page of the sample course.
import { Learner } from "./learner.mjs";
import { buildSample } from "./sample.mjs";
import { serve } from "./server.mjs";

// Takes the learner to the menu of the sample course, built with these settings.
export async function openMenu(learner, settings) {
  const server = await serve(buildSample(settings));
  await learner.open(server.url + "index.htm");
  await learner.arrivesAt("Safe at Work");
}

// The same for a new learner. `options` are those of Learner.start.
export async function startAtMenu(t, browser, settings, options) {
  const learner = await Learner.start(t, browser, options);
  await openMenu(learner, settings);
  return learner;
}

export async function jumpTo(learner, section, page, title) {
  await learner.jump(section, page);
  await learner.arrivesAt(title);
}
