// Hot text as an accordion: a click on a title opens its text below it and closes the others.
function showTextsInAccordion() {
  const heads = KQ_NS.all(".yui3-accordion-item-hd");
  const open = opened => heads.forEach(head => {
    head.ariaExpanded = head.parentNode.classList.toggle("yui3-accordion-item-active", head === opened);
  });
  heads.forEach(head => KQ_NS.makeButton(head, () => open(head.ariaExpanded === "true" ? null : head)));
  KQ_NS.find("#myaccordion")?.classList.remove("yui3-accordion-hidden");
  open(null);
}
