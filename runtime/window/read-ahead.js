// While the learner reads a page, the files of the next one come into the browser's cache: on a phone network a
// photograph takes seconds.
(function () {
  "use strict";
  const MOST = 300_000;  // bytes a page
  const CALM = 1000;     // milliseconds after a page's arrival, in which the LMS is told of it
  const FILES = "link[rel=stylesheet], script[src], img[src]";
  let reading = new AbortController();

  // What may not be kept would have to come again. A server that forbids it for one file does so for all.
  const mayKeep = ({ headers }) => !/no-store/.test(headers.get("Cache-Control"));
  // A file of unknown size may be of any.
  const sizeOf = ({ headers }) => Number(headers.get("Content-Length") ?? Infinity);

  async function fetchFilesOf(page, { signal }) {
    const get = address => fetch(address, { signal, priority: "low" });
    const text = await (await get(page)).text();
    const files = [...new DOMParser().parseFromString(text, "text/html").querySelectorAll(FILES)];
    const addresses = files.map(file => new URL(file.getAttribute("src") ?? file.getAttribute("href"), page));
    let room = MOST;
    for (const { href, origin } of addresses) {
      if (origin !== page.origin) continue;
      const file = await get(href);
      if (sizeOf(file) <= room) room -= (await file.arrayBuffer()).byteLength;
      else await file.body.cancel();
      if (room < 0 || !mayKeep(file)) return;
    }
  }

  // Leaves off the page before. Without an address, that is all.
  KQ_NS.readAhead = page => {
    reading.abort();
    if (!page || KQ_NS.disk || navigator.connection?.saveData) return;
    reading = new AbortController();
    const present = reading;
    setTimeout(() => present.signal.aborted || fetchFilesOf(page, present).catch(() => {}), CALM);
  };
})();
