// Starts a hot text page in its style.
function page_load() {
  const TEXT_MOVES = 1;
  const ACCORDION = 2;
  if (htext_type === ACCORDION) showTextsInAccordion();
  else showTextsInPanel(htext_type === TEXT_MOVES);
}
