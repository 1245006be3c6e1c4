// A browser looks for an access key only where the keyboard is. So every page has those of the course window, which the
// course's help lists, as hidden links: each browser then goes by its own modifier keys.
KQ_NS.passOnAccessKeys = () => {
  for (const accessKey of "sw0pn1g6") {
    const onclick = () => parent.KQ_NS?.pressAccessKey(accessKey);
    document.body.append(KQ_NS.make("a", { accessKey, onclick, hidden: true }));
  }
};
