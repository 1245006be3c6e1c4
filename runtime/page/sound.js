// The sound of a page, as far as the page itself must see to it: its link stops the sound and starts it again. The
// player is players/sound.js.
(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const PLAYER = "js/yui/build/soundmanager2/soundmanager2-nodebug-jsmin.js";

  // No browser knows <bgsound> any more, and from disk a page cannot reach the player of the course window.
  async function playerFor(link) {
    if (!find("bgsound") && !KQ_NS.disk) return parent.KQ_NS.SND;
    await KQ_NS.loadScript(KQ_NS.root + PLAYER);
    KQ_NS.SND.new_audio(link.href);
    return KQ_NS.SND;
  }

  // What the browser cannot play, the learner gets as a file.
  function makePlainLink(link) {
    for (const name of ["role", "aria-pressed", "title"]) link.removeAttribute(name);
    link.onclick = null;
  }

  // The whole sentence is one control, not just the words in its middle.
  function takeSentence(link) {
    link.prepend(link.previousSibling);
    link.append(link.nextSibling);
  }

  function wireLink(link, player) {
    const isPlaying = () => player.current()?.paused === false;

    function show() {
      if (player.current()?.error) {
        makePlainLink(link);
      } else {
        link.ariaPressed = isPlaying();
        link.title = isPlaying() ? "Stop the sound" : "Play the sound";
      }
    }

    function follow() {
      for (const change of ["play", "pause", "error"]) player.current()?.addEventListener(change, show);
      show();
    }

    KQ_NS.makeButton(link, event => {
      event.preventDefault();
      for (const other of all("audio, video")) other.pause();
      player.new_audio(isPlaying() ? "" : link.href);
      follow();
    });
    // The learner hears one voice at a time.
    addEventListener("play", ({ target }) => target.muted || player.new_audio(""), true);
    follow();
  }

  KQ_NS.startPageSound = async () => {
    const link = find("#soundLink a");
    if (!link) return;
    const player = await playerFor(link);
    // A player that waits for a click or a key in the course window hears none of those in its frame.
    for (const name of ["click", "keydown"]) addEventListener(name, player.resume);
    takeSentence(link);
    wireLink(link, player);
  };
})();
