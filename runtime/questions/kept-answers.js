// Named values that outlast a page, as properties of a Cookie: open input pages keep their texts in one. The browser's
// storage takes any text and works from disk too.
function Cookie(document, name) {
  // A browser may serve many learners. Only one whom an LMS names gets a place that outlasts the session.
  const learner = location.protocol === "file:" ? "" : parent.KQ_NS?.learnerId;  // from disk, asking would throw
  const key = learner ? `${name}_${learner}` : name;

  // A browser may forbid storage, as in a frame of another site: it throws, or gives none. The course window then keeps
  // the values while it is open.
  function storage() {
    let allowed = null;
    try {
      allowed = learner ? localStorage : sessionStorage;
    } catch {}
    return allowed ?? (parent.KQ_NS.keptAnswers ??= {});
  }

  // Returns whether there was anything to load.
  this.load = () => {
    try {
      Object.assign(this, JSON.parse(storage()[key]));
      return true;
    } catch {
      return false;
    }
  };

  this.store = () => {
    try {
      storage()[key] = JSON.stringify(this);
    } catch {
      // The storage is full, or there is none: nothing is kept.
    }
  };
}
