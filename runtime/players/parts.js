// What jukebox and timeline are made of: the fields of their XML lists, the browser's own players, and a row of buttons
// that chooses what a stage shows.
(function () {
  "use strict";
  const { make } = KQ_NS;

  const fieldOf = (item, name) => item.querySelector(name)?.textContent.trim() ?? "";

  function fileOf(item, name) {
    const path = fieldOf(item, name);
    return path.endsWith("/") ? "" : path;  // a folder alone names no file
  }

  const picture = src => make("img", { src, alt: "" });

  // The kind is "audio" or "video". What the browser cannot play becomes a link.
  function medium(kind, src) {
    // The editor's preview does not wait for a file's web copy.
    if (src.endsWith(".converting")) return make("p", {}, "The recording is being converted.");
    // From disk, Firefox often never starts a video of which it has only the metadata.
    const preload = location.protocol === "file:" ? "auto" : "metadata";
    const player = make(kind, { src, preload, controls: true, playsInline: true });

    function offerDownload() {
      const text = "This browser cannot play the recording. Download it.";
      player.replaceWith(make("a", { href: src, target: "_blank", download: "" }, text));
    }

    player.onerror = offerDownload;
    // Of a video in a format that it lacks, a browser may play just the sound.
    player.onloadedmetadata = () => {
      if (player.videoWidth === 0) offerDownload();
    };
    return player;
  }

  // A button is marked when it is pressed, and puts `contentOf(its index)` on the stage. The first one starts pressed.
  function wireChoice(buttons, stage, contentOf) {
    buttons.forEach((button, i) => {
      button.onclick = event => {
        for (const other of buttons) other.ariaPressed = other === button;
        stage.replaceChildren(...contentOf(i).filter(Boolean));
        const isByLearner = event.isTrusted;
        if (isByLearner) stage.querySelector("audio, video")?.play().catch(() => {});  // a failure shows its link
      };
    });
    buttons[0]?.click();
  }

  KQ_NS.players = { fieldOf, fileOf, picture, medium, wireChoice };
})();
