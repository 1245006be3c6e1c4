// Short ways to a page of the sample course.
import { Learner } from "./learner.mjs";
import { buildSample } from "./sample.mjs";
import { serve } from "./server.mjs";

// A learner before the menu of the sample course, built with these settings. `options` are those of Learner.start.
export async function startAtMenu(t, browser, settings, options) {
  const server = await serve(buildSample(settings)), learner = await Learner.start(t, browser, options);
  t.after(server.close);
  await learner.open(server.url + "index.htm");
  await learner.arrivesAt("Safe at Work");
  return learner;
}

export async function jumpTo(learner, section, page, title) {
  await learner.jump(section, page);
  await learner.arrivesAt(title);
}
