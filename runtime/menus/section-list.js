// The list of sections that every kind of menu shows: title, length, and how far the learner has come.
function new_ListOutSections(course, holder) {
  "use strict";
  const { make } = KQ_NS;
  const pagesText = parent.menuText[7];
  const closedText = parent.menuText[8];

  function progressOf({ reached, pages }) {
    if (!reached) return { className: "listItemEmpty", words: "" };
    if (reached < pages) return { className: "listItemHalf", words: ", started" };
    return { className: "listItemComp", words: ", completed" };
  }

  function entryOf(section, number) {
    const title = make("a", { innerHTML: section.title });
    if (section.open && !window.disableMenu) title.href = `javascript:parent.cnav.NewSection(${number})`;
    const progress = progressOf(section);
    const length = section.pages === 1 ? "1 page" : pagesText.replace("[x]", section.pages);
    const note = make("small", {}, section.open ? length + progress.words : `${length}. ${closedText}`);
    return make("li", { className: `listItemDefault ${progress.className}` }, title, note);
  }

  const entries = course.slice(1).map((section, i) => entryOf(section, i + 1));
  holder.replaceChildren(make("ul", { className: "sections" }, ...entries));
}
