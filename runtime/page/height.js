// The frame is as high as its page, and follows when a text appears in it.

KQ_NS.reportHeight = () => {
  const height = Math.ceil(document.body.getBoundingClientRect().height);
  parent.KQ_NS?.fitFrame?.(height);
};

// Puts a text into a panel, and sees to it that the learner notices.
KQ_NS.reveal = (panel, html) => {
  panel.innerHTML = html;
  KQ_NS.pointOut(panel);
};

// A screen reader hears the verdict of a feedback first, unless the text is no more than that.
KQ_NS.pointOut = panel => {
  const verdict = KQ_NS.VERDICTS[panel.dataset.verdict];
  const text = panel.innerText;
  KQ_NS.say(verdict && verdict !== text ? `${verdict} ${text}` : text);
  KQ_NS.reportHeight();
  panel.scrollIntoView({ block: "nearest" });
  // A page takes its button away only after the feedback. The keyboard then goes on from here.
  queueMicrotask(() => {
    const { activeElement } = document;
    const isHotSpot = activeElement.matches("area");  // which has no box in Chromium
    const isFocusLost = !isHotSpot && !activeElement.getClientRects().length;
    if (isFocusLost) Object.assign(panel, { tabIndex: 0 }).focus({ preventScroll: true });  // from -1, Tab may go back
  });
};
