// Plays the jukebox and the timelines, which pages ask a Flash player for, with the browser's own audio and video.
var swfobject = {};

(function () {
  "use strict";
  const { make, all, readList } = KQ_NS;
  const textOf = (item, name) => item.querySelector(name)?.textContent.trim() ?? "";
  const fileOf = (item, name) => textOf(item, name).replace(/.*\/$/, "");  // a folder alone names no file
  const picture = src => make("img", { src, alt: "" });
  const seconds = element => element.getAttribute("begin").split(":").reduce((sum, part) => sum * 60 + +part, 0);

  function medium(kind, src) {
    const player = make(kind, { src, controls: true, preload: "metadata" });
    const link = make("a", { href: src, target: "_blank", download: "" }, "This browser cannot play the recording. Download it.");
    player.onerror = () => player.replaceWith(link);
    // Of a video in a format that it lacks, a browser may play just the sound.
    player.onloadedmetadata = () => player.videoWidth === 0 && player.onerror();
    return player;
  }

  // Shows the last of the timed elements that has begun.
  function follow(player, timed, show) {
    player.addEventListener("timeupdate", () => show(timed.filter(each => seconds(each) <= player.currentTime).pop()));
  }

  // Marks the chosen button, and shows what belongs to it.
  function choose(buttons, stage, show) {
    buttons.forEach((button, i) => {
      button.onclick = event => {
        for (const other of buttons) other.ariaPressed = other === button;
        stage.replaceChildren(...show(i).filter(Boolean));
        if (event.isTrusted) stage.querySelector("audio, video")?.play().catch(() => {});  // a failure shows its link
      };
    });
    buttons[0]?.click();
  }

  function playlistItem(item) {
    const sound = textOf(item, "audio_path"), cover = fileOf(item, "thumbpath, image_path");
    const player = sound ? medium("audio", sound) : medium("video", textOf(item, "path"));
    const slide = sound && cover && picture(cover), caption = make("p", { className: "caption" });
    if (slide) follow(player, all("[begin]", item), now => slide.setAttribute("src", now?.textContent ?? cover));
    else if (cover) player.poster = cover;
    const captions = textOf(item, "caption_path"), transcript = textOf(item, "transcript");
    if (captions) readList(captions).then(list => follow(player, all("p", list), now => { caption.textContent = now?.textContent; }));
    return [slide, player, captions && caption,
      transcript && make("details", {}, make("summary", {}, "Transcript"), make("div", { innerHTML: transcript }))];
  }

  function jukebox(list, stage) {
    const items = all("media_item", list);
    const buttons = items.map((item, i) => {
      const thumbnail = fileOf(item, "thumbpath, image_path");
      const sign = make("span", { ariaHidden: true }, textOf(item, "audio_path") ? "\u266A" : "\u25BA");
      return make("button", {}, thumbnail ? picture(thumbnail) : sign, textOf(item, "tip") || `Item ${i + 1}`);
    });
    choose(buttons, stage, i => playlistItem(items[i]));
    return [stage, make("div", { className: "playlist", hidden: items.length < 2 }, ...buttons)];
  }

  function timelineEvent(item) {
    const file = fileOf(item, "image"), sound = fileOf(item, "audio");
    const shown = file && (item.querySelector("[type=video]") ? medium("video", file) : picture(file));
    return [file + sound && make("div", { className: "eventMedia" }, shown, sound && medium("audio", sound)),
      make("h3", {}, textOf(item, "label")), make("div", { innerHTML: textOf(item, "description") })];
  }

  // A linear timeline sets its events at their positions, as far as they have room; an ordered one spaces them evenly.
  function timeline(list, stage, isLinear) {
    const items = all("item", list), line = make("div", { className: "timeline" });
    const gap = (from, to) => make("span", { style: `flex-grow: ${isLinear ? to - from : 1}` });
    let last = 0;
    const buttons = items.map((item, i) => {
      const button = make("button", { title: textOf(item, "short_description") }, textOf(item, "label") || i + 1);
      button.style.setProperty("--mark", item.getAttribute("colour").replace("0x", "#"));
      line.append(gap(last, last = item.getAttribute("percent")), button);
      return button;
    });
    line.append(gap(last, 100));
    choose(buttons, stage, i => timelineEvent(items[i]));
    return [line, stage];
  }

  swfobject.embedSWF = (film, id, width, height, version, installer, { xmlpath, xml_path }) => {
    document.addEventListener("DOMContentLoaded", async () => {
      const place = document.getElementById(id), stage = make("div", { className: "stage" });
      place.style.width = width + "px";
      place.className = "player";
      if (xmlpath) place.replaceChildren(...jukebox(await readList(xmlpath), stage));
      else if (xml_path) place.replaceChildren(...timeline(await readList(xml_path), stage, film.endsWith("1.swf")));
      else if (/(\.swf|\/)$/i.test(film)) place.prepend(make("p", {}, "This browser cannot play Flash films."));
      else place.replaceChildren(medium("video", film));
    });
  };
})();
