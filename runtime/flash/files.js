// The emulator gets everything through `fetch`, which reads nothing from disk, and a server may refuse its kinds of
// file. So a Flash page has a `fetch` of its own, which also keeps a film from reaching beyond the course.
(function () {
  "use strict";
  const { all, root, loadScript, readList } = KQ_NS;
  const EMULATOR = root + "js/ruffle/";
  const FILMS = root + "images/user/";
  const filmList = readList(EMULATOR + "films.xml");

  // The script gives the file, packed by gzip and written in base64.
  async function unpacked(script, name) {
    await loadScript(script);
    const text = atob(courseFiles[name]);
    const bytes = new Uint8Array(text.length);
    for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
    return new Response(new Blob([bytes]).stream().pipeThrough(new DecompressionStream("gzip"))).arrayBuffer();
  }

  // Films were made where the letter case of a name did not count.
  async function listedFilm(name) {
    const films = all("film", await filmList).map(film => ({
      name: decodeURIComponent(film.getAttribute("name")),
      script: FILMS + film.getAttribute("copy"),
    }));
    return films.find(film => film.name === name) ?? films.find(film => film.name.toLowerCase() === name.toLowerCase());
  }

  // Fails from disk.
  const requested = url => new Promise((resolve, reject) => {
    const request = Object.assign(new XMLHttpRequest(), { responseType: "arraybuffer" });
    request.onloadend = () => {
      if (request.status >= 400 || !request.response) return reject(new TypeError(`The course has no file ${url}`));
      resolve([request.response, request.getResponseHeader("Content-Type") ?? ""]);
    };
    request.open("GET", url);
    request.send();
  });

  // The bytes and their type.
  async function contentOf(url) {
    const [, folder, encodedName] = /^([^?#]*\/)([^?#]*)/.exec(url);
    const name = decodeURIComponent(encodedName);
    if (folder === EMULATOR && name.endsWith(".wasm")) return [await unpacked(url + ".js", name), "application/wasm"];
    const film = folder === FILMS && await listedFilm(name);
    return film ? [await unpacked(film.script, film.name), "application/x-shockwave-flash"] : requested(url);
  }

  window.fetch = async resource => {
    const url = new URL(resource.url ?? resource, location.href).href;
    // A server may take an encoded slash for a step out of the course.
    const isInCourse = url.startsWith(root) && !/^[^?#]*%(2f|5c)/i.test(url.slice(root.length));
    if (!isInCourse) throw new TypeError(`A film loads nothing from outside the course: ${url}`);
    const [bytes, type] = await contentOf(url);
    const response = new Response(bytes, { headers: { "Content-Type": type, "Content-Length": bytes.byteLength } });
    return Object.defineProperty(response, "url", { value: url });
  };
})();
