// Classic clickable graphic: an area of the picture shows its text. Areas go by twice their number.

function initialise() {
  KQ_NS.announceLayers();
}

function showText(number) {
  KQ_NS.showLayers("displayText" + number);
}
