// What the two classic questions share: the marks of the options, the attempts, and the end of the question.
// The script of each sets KQ_NS.choiceKind: the `role` of an option, what a click makes of the chosen ones (`choose`),
// a `judge` of judging.js, and the ids of the texts that follow an attempt (`feedbackFor`).
var iQuiz = 0;  // not tried; 1 is wrong, 2 right

(function () {
  "use strict";
  const { find, all } = KQ_NS;
  const quiz = () => parent.course?.[0];  // none for a page that stands alone
  let chosen = [];  // numbers, as texts
  let attempts = 0;
  let isOver = false;

  const marks = () => all("#table3 img[id^=option]");
  const linkOf = mark => find(`#${mark.id}Text`).closest("a");

  // "radio_n.png" is the picture of an option that is not chosen, "radio_d.png" of one that is.
  function drawMarks() {
    for (const mark of marks()) {
      const isChosen = chosen.includes(mark.id.replace("option", ""));
      mark.src = mark.src.replace(/_.\.png$/, isChosen ? "_d.png" : "_n.png");
      linkOf(mark).ariaChecked = isChosen;
    }
  }

  // The page's links give the focus away as soon as they get it, which would shut the keyboard out.
  function admitKeyboard() {
    for (const mark of marks()) {
      mark.alt = "";
      mark.parentElement.tabIndex = -1;
      linkOf(mark).onfocus = null;
      linkOf(mark).setAttribute("role", KQ_NS.choiceKind.role);
    }
    KQ_NS.makeButton(find("#confirm"));
    find("#confirm").style.cursor = "pointer";
  }

  window.initialise = () => {
    quiz()?.beginVisit();
    admitKeyboard();
    drawMarks();
    KQ_NS.announceLayers();
  };

  window.optionClicked = number => {
    if (isOver) return;
    chosen = KQ_NS.choiceKind.choose(chosen, String(number));
    drawMarks();
  };

  // Where the designer left the feedback blank, it gives the bare verdict.
  function showFeedback(ids, isRight) {
    const layers = ids.map(id => find("#" + id));
    const isBlank = layers.every(layer => !layer.textContent.trim());
    if (isBlank) layers[0]?.append(KQ_NS.VERDICTS[isRight ? "right" : "wrong"]);
    KQ_NS.showLayers(...ids);
  }

  function end() {
    find("#confirm").style.visibility = "hidden";
    if (bHide_Forward) parent.showMenu?.(0);
  }

  window.checkAnswer = () => {
    const isDoubleClick = attempts && window.event?.detail > 1;
    if (isOver || isDoubleClick) return;
    const right = aString.match(/\d+/g) ?? [];
    if (!chosen.length && right.length) {
      alert("Please choose an answer first.");
      return;
    }
    const { judge, feedbackFor } = KQ_NS.choiceKind;
    const isRight = judge(chosen, right);
    attempts++;
    isOver = isRight || attempts >= maxAttempts;
    iQuiz = isRight ? 2 : 1;
    // The page would report its result when it is unloaded, which may never happen.
    if (iPage) quiz()?.set_score_individual(iPage, iQuiz);
    showFeedback(feedbackFor({ chosen, isRight, isOver, attempts }), isRight);
    if (isOver) end();
  };
})();
