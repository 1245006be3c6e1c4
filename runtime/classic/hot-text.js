// Classic hot text: a title shows its text, and is marked while it does.

function initialise() {
  for (const title of KQ_NS.all(".hotText")) KQ_NS.makeButton(title);
  KQ_NS.announceLayers();
}

function showText(number) {
  for (const title of KQ_NS.all(".hotText")) {
    const isChosen = title.id === "h" + number;
    title.ariaPressed = isChosen;
    title.style.background = isChosen ? colHighlight : colNormal;
    title.style.color = isChosen ? colNormal : "";
  }
  KQ_NS.showLayers("displayText" + number);
}
