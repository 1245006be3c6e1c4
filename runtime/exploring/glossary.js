// The glossary page: letters that have words are buttons, and each word opens its description.
var glossary = [];

// The page links a style sheet for a wide screen only.
document.write('<link rel="stylesheet" href="js/cv_glossary.css">');

// An accented letter is found under its plain one; a word that starts with no letter, under A.
function glossaryLetterOf(title) {
  const initial = KQ_NS.textOf(title).normalize("NFD").charAt(0).toLowerCase();
  return /[a-z]/.test(initial) ? initial : "a";
}

async function readGlossary() {
  const list = await KQ_NS.readList("glossary.xml");
  const words = KQ_NS.all("item", list).map(item => {
    const title = item.querySelector("title").textContent.trim();
    const information = item.querySelector("information").textContent.trim();
    return { title, information, letter: glossaryLetterOf(title) };
  });
  return words.sort((a, b) => a.title.localeCompare(b.title));
}

async function showAlphabet() {
  glossary = await readGlossary();
  const hasWords = button => glossary.some(word => word.letter === button.id);
  const buttons = KQ_NS.all("#alphabet div").filter(hasWords);
  for (const button of buttons) {
    button.className = "inf";
    KQ_NS.makeButton(button);
  }
  KQ_NS.find("#results").ariaLive = "polite";
  buttons[0]?.click();
}

// Shows the words of a letter.
function getResults(letter) {
  const { make, find, all } = KQ_NS;

  function entryOf({ title, information }) {
    const summary = make("summary", { className: "inf", innerHTML: title });
    return make("details", {}, summary, make("div", { innerHTML: information }));
  }

  for (const button of all("#alphabet .inf")) button.ariaPressed = button.id === letter;
  const entries = glossary.filter(word => word.letter === letter).map(entryOf);
  if (entries.length) find("#results").replaceChildren(...entries);
  else find("#results").replaceChildren(`No words begin with ${letter.toUpperCase()}.`);
}
