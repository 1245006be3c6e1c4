// Plays the sound of a page. Browsers refuse that until the learner has clicked or typed; it then starts late.
(function () {
  "use strict";
  let sound = null;
  let wasRefused = false;

  function play() {
    wasRefused = false;
    sound?.play().catch(error => {
      if (error.name === "NotAllowedError") wasRefused = true;
    });
  }

  KQ_NS.SND = {
    // The address counts from the root of the course. An empty one only stops the sound that is playing.
    new_audio(address) {
      sound?.pause();
      sound = address ? new Audio(new URL(address, KQ_NS.root)) : null;
      play();
    },
    current: () => sound,
    resume() {
      if (wasRefused) play();
    },
  };

  for (const name of ["click", "keydown"]) addEventListener(name, KQ_NS.SND.resume);
})();
