// Takes of the Audio Studio are heard in the published course. Each is a tone of one second.
import { after, test } from "node:test";
import { eventually, launch } from "./support/browser.mjs";
import { Learner } from "./support/learner.mjs";
import { buildSample } from "./support/sample.mjs";
import { serve } from "./support/server.mjs";

const browser = await launch();
after(() => browser.close());

// Positions in the format chooser.
const PCM_8000_MONO = 0, PCM_44100_STEREO = 7, MP3_128_STEREO = 10, MP3_32_MONO = 12;

// `heard` gets the name and the seconds of every sound that has played to its end, whoever made its player.
async function listening(t, narration) {
  const server = await serve(buildSample({ narration }));
  const learner = await Learner.start(t, browser), heard = [];
  await learner.context.exposeFunction("hasHeard", sound => heard.push(sound));
  await learner.context.addInitScript(() => {
    const ended = ({ target }) => hasHeard(`${decodeURIComponent(target.currentSrc.split("/").pop())} ${Math.round(target.duration)}`);
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      this.addEventListener("ended", ended);
      return play.call(this);
    };
    addEventListener("ended", ended, true);
  });
  await learner.open(server.url + "index.htm");
  await learner.arrivesAt("Safe at Work");
  return { learner, hears: sound => eventually(() => heard.includes(sound), true) };
}

for (const [format, name] of [[PCM_8000_MONO, "take 1.WAV"], [PCM_44100_STEREO, "take 1.WAV"], [MP3_32_MONO, "take 1.MP3"]]) {
  test(`a page plays its take in format ${format}`, async t => {
    const { learner, hears } = await listening(t, format);
    await learner.enter("Unit 1: Basics", "Welcome");
    await hears(`${name} 1`);
  });
}

test("an MP3 take plays as a podcast", async t => {
  const { learner, hears } = await listening(t, MP3_128_STEREO);
  await learner.enter("Unit 2: Watch and listen", "A fire drill");
  for (const title of ["Signs in motion", "From the notice board", "An old animation", "Talks and films"]) await learner.next(title);
  await learner.press(learner.page.getByRole("button", { name: "The safety officer" }));
  await hears("take 1.MP3 1");
});
