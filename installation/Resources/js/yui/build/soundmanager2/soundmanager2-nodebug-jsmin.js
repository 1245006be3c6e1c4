// Plays the sound of a page. Browsers refuse that until the learner has clicked or typed; it then starts late.
(function () {
  "use strict";
  let sound = null, refused = false;

  function play() {
    refused = false;
    sound?.play().catch(error => { refused ||= error.name === "NotAllowedError"; });
  }

  KQ_NS.SND = {
    // A path that starts with "./" is a file's plain name, counted from the root of the course.
    new_audio(path) {
      sound?.pause();
      sound = path ? new Audio(path.replace(/^\.\/(.*)/, (all, file) => KQ_NS.root + file.replace(/[%#?]/g, escape))) : null;
      play();
    },
    resume: () => refused && play(),
  };
  for (const name of ["click", "keydown"]) addEventListener(name, KQ_NS.SND.resume);
})();
