// Pages ask a Flash player for jukebox, timelines and films. Our own players take its place.
var swfobject = {};

(function () {
  "use strict";
  const { make, readList, players } = KQ_NS;

  async function fill(place, film, { xmlpath: playlist, xml_path: events }) {
    const isFlashOrMissing = /(\.swf|\/)$/i.test(film);
    if (playlist) {
      place.replaceChildren(...players.jukebox(await readList(playlist)));
    } else if (events) {
      const isLinear = film.endsWith("1.swf");
      place.replaceChildren(...players.timeline(await readList(events), isLinear));
    } else if (isFlashOrMissing) {
      place.prepend(make("p", {}, "This browser cannot play Flash films."));
    } else {
      place.replaceChildren(players.medium("video", film));
    }
  }

  swfobject.embedSWF = (film, id, width, height, version, installer, flashvars) => {
    document.addEventListener("DOMContentLoaded", () => {
      const place = document.getElementById(id);
      place.style.width = width + "px";
      place.className = "player";
      fill(place, film, flashvars);
    });
  };
})();
