// Named values that outlast a page, as properties of a Cookie. Local storage takes any text and works from disk too;
// where a browser forbids it, nothing is kept.
function Cookie(document, name) {
  this.load = () => {
    try {
      return Boolean(Object.assign(this, JSON.parse(localStorage[name])));
    } catch {
      return false;
    }
  };
  this.store = () => {
    try { localStorage[name] = JSON.stringify(this); } catch {}
  };
}
