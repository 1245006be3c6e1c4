// The jukebox: a playlist of sounds and videos, with slides, subtitles and transcripts.
(function () {
  "use strict";
  const { make, all } = KQ_NS;
  const { fieldOf, fileOf, picture, medium, wireChoice } = KQ_NS.players;
  const SOUND_SIGN = "\u266A";
  const VIDEO_SIGN = "\u25BA";
  const LAST_SECOND = 1e6;  // later than the end of any film

  const soundOf = item => fieldOf(item, "audio_path");
  const coverOf = item => fileOf(item, "thumbpath, image_path");

  // In seconds, from "hours:minutes:seconds" or the end of that.
  function beginningOf(element) {
    const parts = element.getAttribute("begin").split(":");
    return parts.reduce((seconds, part) => seconds * 60 + Number(part), 0);
  }

  // Shows the last of the timed elements that has begun.
  function follow(player, timedElements, show) {
    player.addEventListener("timeupdate", () => {
      const begun = timedElements.filter(element => beginningOf(element) <= player.currentTime);
      show(begun.pop());
    });
  }

  function slidesOf(item, player) {
    const cover = coverOf(item);
    const slide = picture(cover);
    follow(player, all("[begin]", item), present => slide.setAttribute("src", present?.textContent ?? cover));
    return slide;
  }

  // Each caption stands until the next one.
  function addTrack(video, captions) {
    const track = video.addTextTrack("subtitles", "Subtitles");
    captions.forEach((caption, i) => {
      const end = i + 1 < captions.length ? beginningOf(captions[i + 1]) : LAST_SECOND;
      track.addCue(new VTTCue(beginningOf(caption), end, caption.innerHTML.trim()));
    });
    track.mode = "showing";
  }

  // A video shows its subtitles itself, also in full screen. For a sound, this returns the line that does.
  function subtitlesOf(item, player) {
    const path = fieldOf(item, "caption_path");
    if (!path) return null;
    const line = player.matches("video") ? null : make("p", { className: "caption" });
    KQ_NS.readList(path).then(list => {
      const captions = all("p", list);
      if (!line) return addTrack(player, captions);
      follow(player, captions, present => {
        line.textContent = present?.textContent;
      });
    });
    return line;
  }

  function transcriptOf(item) {
    const html = fieldOf(item, "transcript");
    if (!html) return null;
    return make("details", {}, make("summary", {}, "Transcript"), make("div", { innerHTML: html }));
  }

  function contentOf(item) {
    const sound = soundOf(item);
    const cover = coverOf(item);
    const player = sound ? medium("audio", sound) : medium("video", fieldOf(item, "path"));
    if (cover && !sound) player.poster = cover;
    const slides = cover && sound ? slidesOf(item, player) : null;
    return [slides, player, subtitlesOf(item, player), transcriptOf(item)];
  }

  function buttonOf(item, i) {
    const cover = coverOf(item);
    const sign = make("span", { ariaHidden: true }, soundOf(item) ? SOUND_SIGN : VIDEO_SIGN);
    return make("button", {}, cover ? picture(cover) : sign, fieldOf(item, "tip") || `Item ${i + 1}`);
  }

  // Returns the elements of the player.
  KQ_NS.players.jukebox = list => {
    const items = all("media_item", list);
    const buttons = items.map(buttonOf);
    const stage = make("div", { className: "stage" });
    wireChoice(buttons, stage, i => contentOf(items[i]));
    return [stage, make("div", { className: "playlist", hidden: items.length < 2 }, ...buttons)];
  };
})();
