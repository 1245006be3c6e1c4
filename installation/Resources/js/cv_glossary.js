// The glossary page: letters that have words are buttons, and each word opens its description.
var glossary = [];

// The page links no other script, and a style sheet for a wide screen only.
document.write('<script src="js/page_src.js"></script><link rel="stylesheet" href="js/cv_glossary.css">');

async function showAlphabet() {
  const list = await KQ_NS.readList("glossary.xml");
  glossary = KQ_NS.all("item", list).map(item => {
    const [title, information] = ["title", "information"].map(name => item.querySelector(name).textContent.trim());
    // An accented letter is found under its plain one; a word that starts with no letter, under A.
    const initial = KQ_NS.textOf(title).normalize("NFD").charAt(0).toLowerCase();
    return { title, information, letter: /[a-z]/.test(initial) ? initial : "a" };
  }).sort((a, b) => a.title.localeCompare(b.title));
  const letters = KQ_NS.all("#alphabet div").filter(({ id }) => glossary.some(word => word.letter === id));
  for (const letter of letters) {
    letter.className = "inf";
    KQ_NS.makeButton(letter);
  }
  KQ_NS.find("#results").ariaLive = "polite";
  letters[0]?.click();
}

function getResults(letter) {
  const { make, find, all } = KQ_NS;
  all("#alphabet .inf").forEach(button => { button.ariaPressed = button.id === letter; });
  const words = glossary.filter(word => word.letter === letter).map(({ title, information }) =>
    make("details", {}, make("summary", { className: "inf", innerHTML: title }), make("div", { innerHTML: information })));
  find("#results").replaceChildren(...(words.length ? words : [`No words begin with ${letter.toUpperCase()}.`]));
}
