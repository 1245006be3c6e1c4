// Paints the design's pictures on the radio buttons or check boxes of a list. They stay real ones, for the keyboard.
YUI.plugins.Stylise = class {
  constructor(list, { input_images: pictures, inputType }) {
    list.setAttribute("role", inputType === "radio" ? "radiogroup" : "group");
    list.setAttribute("aria-labelledby", "bodyText2");
    for (const item of list.children) item.setAttribute("role", "none");
    KQ_NS.all("label", list).forEach(KQ_NS.wrapText);

    if (pictures.checked.src.endsWith("/")) return;  // a design without such pictures
    list.classList.add("stylised");
    for (const [state, { src }] of Object.entries(pictures)) {
      list.style.setProperty("--" + state, `url("${new URL(src, location)}")`);
    }
  }
};
