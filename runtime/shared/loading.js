// Fetching further files of the course: scripts, and the XML lists of glossary, jukebox and timeline.

// The address of the course's folder. The published script that holds this file lies in its "js".
KQ_NS.root = new URL("..", document.currentScript.src).href;

KQ_NS.loadScript = src => new Promise((onload, onerror) => {
  document.head.append(KQ_NS.make("script", { src, onload, onerror }));
});

// Browsers read no XML from disk, so each list lies beside its page as a script too, which calls courseFile.
var courseFiles = {};

function courseFile(name, text) {
  courseFiles[name] = text;
}

KQ_NS.readList = async path => {
  await KQ_NS.loadScript(path + ".js");
  const name = path.split("/").pop();
  return new DOMParser().parseFromString(courseFiles[name], "text/xml");
};
