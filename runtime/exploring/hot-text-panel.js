// Hot text: a click on a title shows its text in the panel beside the titles; if `moves`, the text glides there.
function showTextsInPanel(moves) {
  "use strict";
  const titles = KQ_NS.all(".ht_header");
  const panel = KQ_NS.find("#hottextcontent");

  function markChosen(chosen) {
    for (const title of titles) {
      title.classList.toggle("ht_selected", title === chosen);
      title.ariaExpanded = title === chosen;
    }
  }

  function glideFrom(title) {
    const from = title.getBoundingClientRect();
    const to = panel.getBoundingClientRect();
    const start = { transform: `translate(${from.x - to.x}px, ${from.y - to.y}px)`, opacity: 0 };
    panel.animate([start, {}], { duration: 450, easing: "ease-out" });
  }

  function choose(title) {
    markChosen(title);
    KQ_NS.reveal(panel, title.nextElementSibling.innerHTML);
    if (moves && !matchMedia("(prefers-reduced-motion)").matches) glideFrom(title);
  }

  for (const title of titles) KQ_NS.makeButton(title, () => choose(title));
  markChosen(null);
}
