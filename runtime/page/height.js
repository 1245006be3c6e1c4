// The frame is as high as its page, and follows when a text appears in it.

KQ_NS.reportHeight = () => {
  const height = Math.ceil(document.body.getBoundingClientRect().height);
  parent.KQ_NS?.fitFrame?.(height);
};

// Puts a text into a panel, and sees to it that the learner notices.
KQ_NS.reveal = (panel, html) => {
  panel.innerHTML = html;
  KQ_NS.say(panel.innerText);
  KQ_NS.reportHeight();
  panel.scrollIntoView({ block: "nearest" });
};
