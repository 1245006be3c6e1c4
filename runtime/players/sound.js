// Plays the sound of a page. Browsers refuse that until the learner has clicked or typed; it then starts late.
(function () {
  "use strict";
  let sound = null;
  let wasRefused = false;

  // A path that starts with "./" is a file's plain name, counted from the root of the course.
  function addressOf(path) {
    if (!path.startsWith("./")) return path;
    return KQ_NS.root + path.slice("./".length).replace(/[%#?]/g, escape);
  }

  function play() {
    wasRefused = false;
    sound?.play().catch(error => {
      if (error.name === "NotAllowedError") wasRefused = true;
    });
  }

  KQ_NS.SND = {
    // An empty path only stops the sound that is playing.
    new_audio(path) {
      sound?.pause();
      sound = path ? new Audio(addressOf(path)) : null;
      play();
    },
    resume() {
      if (wasRefused) play();
    },
  };

  for (const name of ["click", "keydown"]) addEventListener(name, KQ_NS.SND.resume);
})();
