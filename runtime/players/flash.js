// Pages ask a Flash player for jukebox, timelines and films. Our own players take its place, and for a film an emulator,
// which only a course with such a film holds.
var swfobject = {};

(function () {
  "use strict";
  const { make, readList, players } = KQ_NS;
  const noFlash = () => make("p", {}, "This browser cannot play Flash films.");

  async function emulate(place, film) {
    const word = make("p", { ariaLive: "polite", style: "position: absolute; padding: 10px" }, "Loading the film\u2026");
    place.style.padding = 0;
    place.style.aspectRatio = `${film.width} / ${film.height}`;
    place.append(word);
    try {
      await KQ_NS.loadScript(KQ_NS.root + "js/ruffle/cv_film.js");
      await players.film(place, film);
      word.remove();
    } catch {
      place.style.padding = place.style.aspectRatio = "";
      place.replaceChildren(noFlash());
    }
  }

  async function fill(place, film) {
    const { file, hasCopy, flashvars: { xmlpath: playlist, xml_path: events } } = film;
    const isFlashOrMissing = /(\.swf|\/)$/i.test(file);
    if (playlist) {
      place.replaceChildren(...players.jukebox(await readList(playlist)));
    } else if (events) {
      const isLinear = file.endsWith("1.swf");
      place.replaceChildren(...players.timeline(await readList(events), isLinear));
    } else if (!isFlashOrMissing) {
      place.replaceChildren(players.medium("video", file));
    } else if (hasCopy) {
      emulate(place, film);
    } else {
      place.replaceChildren(noFlash());
    }
  }

  swfobject.embedSWF = (file, id, width, height, version, installer, flashvars, params, attributes) => {
    document.addEventListener("DOMContentLoaded", () => {
      const place = document.getElementById(id);
      place.style.width = width + "px";
      place.className = "player";
      fill(place, { file, width, height, flashvars, params, ...attributes });
    });
  };
})();
