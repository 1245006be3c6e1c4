// Hot text: a click on a title shows its text in the panel beside the titles; if `moves`, the text glides there.
function showTextsInPanel(moves) {
  "use strict";
  const titles = KQ_NS.all(".ht_header"), panel = KQ_NS.find("#hottextcontent");

  function choose(chosen) {
    for (const title of titles) title.ariaExpanded = title.classList.toggle("ht_selected", title === chosen);
    if (!chosen) return;
    KQ_NS.reveal(panel, chosen.nextElementSibling.innerHTML);
    if (!moves || matchMedia("(prefers-reduced-motion)").matches) return;
    const from = chosen.getBoundingClientRect(), to = panel.getBoundingClientRect();
    const start = { transform: `translate(${from.x - to.x}px, ${from.y - to.y}px)`, opacity: 0 };
    panel.animate([start, {}], { duration: 450, easing: "ease-out" });
  }

  titles.forEach(title => KQ_NS.makeButton(title, () => choose(title)));
  choose(null);
}
