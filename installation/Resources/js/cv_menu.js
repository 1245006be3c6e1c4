// The interactive menu: the sections on the left, and on the right the text of the one that is pointed at.
function setup() {
  const list = KQ_NS.find("#leftside");
  new_ListOutSections(parent.course, list);
  KQ_NS.all("li", list).forEach((entry, i) => {
    // For screen readers, and for screens on which nothing can point.
    entry.append(KQ_NS.make("div", { className: "sectionText", id: "about" + i, innerHTML: parent.course[i + 1].text }));
    entry.firstChild.setAttribute("aria-describedby", "about" + i);
    entry.onmouseover = entry.firstChild.onfocus = () => describeSection(i + 1);
  });
  list.addEventListener("focusout", resetDesc);
  resetDesc();
}

function describeSection(number) {
  KQ_NS.find("#descarea").innerHTML = parent.course[number].text;
}

function resetDesc() {
  describeSection(0);
}
