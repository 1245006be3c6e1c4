// Named values that outlast a page, as properties of a Cookie: open input pages keep their texts in one. Local storage
// takes any text and works from disk too.
function Cookie(document, name) {
  // Returns whether there was anything to load.
  this.load = () => {
    try {
      Object.assign(this, JSON.parse(localStorage[name]));
      return true;
    } catch {
      return false;
    }
  };

  this.store = () => {
    try {
      localStorage[name] = JSON.stringify(this);
    } catch {
      // The browser forbids storage: nothing is kept.
    }
  };
}
