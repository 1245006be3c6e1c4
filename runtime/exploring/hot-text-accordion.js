// Hot text as an accordion: a click on a title opens its text below it and closes the others.
function showTextsInAccordion() {
  "use strict";
  const titles = KQ_NS.all(".yui3-accordion-item-hd");

  function openOnly(opened) {
    for (const title of titles) {
      title.parentNode.classList.toggle("yui3-accordion-item-active", title === opened);
      title.ariaExpanded = title === opened;
    }
  }

  function toggle(title) {
    openOnly(title.ariaExpanded === "true" ? null : title);
  }

  for (const title of titles) KQ_NS.makeButton(title, () => toggle(title));
  KQ_NS.find("#myaccordion")?.classList.remove("yui3-accordion-hidden");
  openOnly(null);
}
