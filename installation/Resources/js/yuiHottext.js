// Starts a hot text page in its style: 0 standard, 1 the text moves into position, 2 accordion.
function page_load() {
  if (htext_type === 2) showTextsInAccordion();
  else showTextsInPanel(htext_type === 1);
}
