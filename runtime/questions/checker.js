// The buttons that check, reset and show the answer of drag and drop and of missing words.
//
// An answer is a list with one value for each part of the exercise, "" where none is given. An exercise has:
//   read(), write(answer)  the answer as the page shows it
//   lock()                 ends the answering
//   model, looks, isAlike  the right answer, as look-alikes.js takes it
//   parts(i)               the elements that are marked as right or wrong for part i
//   pictures               { model, mine }: those of the button that switches between the two answers
KQ_NS.Checker = class {
  tries = 0;
  hasErrors = false;
  solution = [];       // the right answer that is nearest to the learner's
  finalAnswer = null;  // the learner's, once the exercise is over
  showsModel = false;

  constructor(exercise) {
    this.exercise = exercise;
    this.panel = KQ_NS.find("#feedback");
    this.panel.classList.remove("hidden");
    this.offer("#btn_reset", false);
  }

  offer(button, isOffered) {
    KQ_NS.find(button).classList.toggle("hid_btn", !isOffered);
  }

  // A press of the main button. `judge` is told whether the answer has errors.
  press(judge) {
    if (this.finalAnswer) this.showView(!this.showsModel);
    else this.check(judge);
  }

  check(judge) {
    const answer = this.exercise.read();
    if (answer.includes("")) {
      KQ_NS.giveFeedback(this.panel, "hint", "Please complete the exercise first.");
      return;
    }
    this.tries++;
    this.solution = KQ_NS.solutionFor(answer, this.exercise);
    this.hasErrors = answer.some((value, i) => value !== this.solution[i]);
    judge(this.hasErrors);
  }

  tell(html) {
    KQ_NS.giveFeedback(this.panel, this.hasErrors ? "wrong" : "right", html);
  }

  reset() {
    const isByKeyboard = !event.detail;
    this.exercise.write(this.exercise.model.map(() => ""));
    this.panel.replaceChildren();
    this.offer("#btn_reset", false);
    // The keyboard was on the button that has gone, and starts again, too. A finger would open a list by that.
    const isShown = part => part.getClientRects().length;
    if (isByKeyboard) KQ_NS.all(".movable, .fig select, .dd-table input").find(isShown)?.focus();
  }

  finish() {
    this.finalAnswer = this.exercise.read();
    this.exercise.lock();
    KQ_NS.find(".touch-hint")?.remove();
    this.offer("#btn_reset", false);
    this.offer("#btn_submit", this.hasErrors);
    KQ_NS.find("#confirmImg").classList.add("hidden");
    KQ_NS.find("#vmans").classList.remove("hidden");
    this.showView(false);
  }

  // Shows the model answer or the learner's.
  showView(showsModel) {
    const answer = showsModel ? this.solution : this.finalAnswer;
    if (showsModel) KQ_NS.say("The model answer is shown.");
    else if (this.showsModel) KQ_NS.say("Your answer is shown.");
    this.showsModel = showsModel;
    this.exercise.write(answer);
    this.mark(answer);
    this.offerOtherView();
  }

  mark(answer) {
    answer.forEach((value, i) => {
      const isRight = value === this.solution[i];
      for (const part of this.exercise.parts(i)) {
        part.classList.toggle("dd_cans", isRight);
        part.classList.toggle("dd_wans", !isRight);
      }
    });
  }

  offerOtherView() {
    const { pictures } = this.exercise;
    const button = KQ_NS.find("#vmans");
    button.src = this.showsModel ? pictures.mine : pictures.model;
    button.alt = this.showsModel ? "view my answer" : "view model answer";
    button.srcset = "";  // the former picture, lit by the mouse
  }
};
