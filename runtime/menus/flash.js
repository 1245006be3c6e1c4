// No browser plays a Flash menu: the page's plain menu stands in. The script of a menu package may replace this
// function.
function updateMenuInfo() {
  KQ_NS.find("#flashItem").hidden = true;
  new_ListOutSections(parent.course, KQ_NS.find("#listDiv1"));
}
