// Plays a Flash film in Ruffle, the open emulator.
(function () {
  "use strict";
  const { make, root, loadScript } = KQ_NS;

  window.RufflePlayer = {
    config: {
      publicPath: root + "js/ruffle/",
      polyfills: false,
      autoplay: "on",
      splashScreen: false,
      contextMenu: "off",
      maxExecutionDuration: 5,  // seconds for which an endless loop may hold the page
      openUrlMode: "confirm",   // or a film could lead the learner away by itself
      upgradeToHttps: false,
      compatibilityRules: false,
    },
  };

  // The emulator never lets the focus go on to what follows the film. So it gets only the first Tab after it was entered,
  // clicked or given another key, for its next field or button; more of them lead out.
  let isInUse = false;
  let shift;  // its last press, which the film would take for held when it is let go elsewhere
  function followUse(event) {
    if (event.key === "Shift") shift = event;
    if (event.key === "Tab" && !isInUse) {
      event.stopImmediatePropagation();
      if (event.shiftKey) dispatchEvent(new KeyboardEvent("keyup", shift));
    }
    if (event.key !== "Shift") isInUse = event.key !== "Tab";
  }
  for (const type of ["pointerdown", "keydown", "focusin"]) addEventListener(type, followUse, true);

  const settingsOf = params => ({
    quality: params.quality,
    scale: params.scale,
    wmode: params.wmode,
    allowFullscreen: params.allowfullscreen === "true",
    allowScriptAccess: params.allowscriptaccess === "always",
  });

  // Adds the film to the place, whose width it takes. Fails where the browser or the server's policy allows no emulator.
  KQ_NS.players.film = async (place, { file, width, height, flashvars, params, id }) => {
    await loadScript(root + "js/ruffle/ruffle.js");
    const player = Object.assign(RufflePlayer.newest().createPlayer(), { id });
    player.style.cssText = `display: block; width: 100%; height: auto; aspect-ratio: ${width} / ${height}`;
    // Without a graphics card a notice would cover the film and take the first click.
    player.shadowRoot.append(make("style", {}, "#hardware-acceleration-modal { display: none !important }"));
    place.append(player);
    const url = new URL(file, location.href);
    await player.ruffle().load({ url: url.href, base: new URL(".", url).href, parameters: flashvars, ...settingsOf(params) });
    if (player.shadowRoot.querySelector("#panic")) throw new Error("The emulator has given up.");
  };
})();
