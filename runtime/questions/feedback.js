// What every kind of question shows after an answer.

KQ_NS.VERDICTS = { right: "That is correct.", wrong: "That is not correct." };

// The verdict is "right", "wrong", or "hint" for a text that judges nothing.
KQ_NS.giveFeedback = (panel, verdict, html) => {
  panel.dataset.verdict = verdict;
  KQ_NS.reveal(panel, KQ_NS.textOf(html) ? html : KQ_NS.VERDICTS[verdict] ?? "Thank you for your answer.");
};

// Radio buttons and check boxes keep their state from now on. Disabled ones would be too faint to read.
KQ_NS.lockChoices = within => {
  for (const input of KQ_NS.all("input", within)) {
    input.ariaDisabled = true;
    input.onclick = () => false;
  }
};
