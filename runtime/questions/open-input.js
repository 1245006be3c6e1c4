// The text area of an open input page gets a name and its place in the order of Tab. The page saves its text when it is
// unloaded, which may never happen; so it is saved as it is typed.
KQ_NS.wireOpenInput = field => {
  field.removeAttribute("tabindex");
  field.ariaLabel = KQ_NS.find("#ldiv")?.innerText.trim() || "Your answer";
  if (openInputType !== "statement0") field.addEventListener("input", () => save());
};
