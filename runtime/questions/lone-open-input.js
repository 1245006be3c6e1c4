// The open input page of a classic or an accessible course links no script that would start it.
document.addEventListener("DOMContentLoaded", () => KQ_NS.all("#userInputField").forEach(KQ_NS.wireOpenInput));
