// Pictures and divisions as buttons: Tab reaches them, Enter and Space press them, and they light up under the mouse.
(function () {
  "use strict";

  KQ_NS.makeButton = (element, onclick = element.onclick) => {
    element.setAttribute("role", "button");
    element.tabIndex = 0;
    element.onclick = onclick;
  };

  function pressByKey(event) {
    const presses = event.key === "Enter" || event.key === " ";
    if (!presses || !event.target.matches("[role=button]")) return;
    event.preventDefault();
    event.target.click();
  }

  // A button lights up as its namesake with "_rollover", once that has come, and only if the design has it.
  function rollOver({ target: picture }) {
    if (!picture.matches?.("img.roll_over")) return;
    const { src } = picture;
    const lit = new Image();
    const address = src.replace(/(\/[^/.]*)([^/]*)$/, "$1_rollover$2");
    lit.onload = () => {
      const isStillItself = picture.src === src;  // a press may give the button another picture
      if (isStillItself && picture.matches(":hover")) picture.srcset = address;
    };
    lit.src = address;
    picture.onmouseout = () => {
      picture.srcset = "";
    };
  }

  addEventListener("keydown", pressByKey);
  addEventListener("mouseover", rollOver);
})();
