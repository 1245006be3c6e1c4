// The sound of a page, as far as the page itself must see to it. The player is players/sound.js.
(function () {
  "use strict";
  const { find } = KQ_NS;
  const PLAYER = "js/yui/build/soundmanager2/soundmanager2-nodebug-jsmin.js";

  async function playHere(link) {
    await KQ_NS.loadScript(KQ_NS.root + PLAYER);
    KQ_NS.SND.new_audio(link.href);
  }

  KQ_NS.startPageSound = () => {
    // The course window, whose player may be waiting for a click or a key, hears none of those in its frame.
    for (const name of ["click", "keydown"]) addEventListener(name, () => parent.KQ_NS?.SND?.resume());
    // No browser knows <bgsound> any more, and from disk a page cannot reach the player of the course window.
    const needsOwnPlayer = find("bgsound") || (KQ_NS.disk && find("#soundLink script"));
    if (needsOwnPlayer) playHere(find("#soundLink a"));
  };
})();
