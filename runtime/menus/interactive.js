// The interactive menu: the sections on the left, and on the right the text of the one that is pointed at.

function setup() {
  const list = KQ_NS.find("#leftside");
  new_ListOutSections(parent.course, list);
  KQ_NS.all("li", list).forEach((entry, i) => {
    const number = i + 1;
    const link = entry.firstChild;
    const id = "about" + i;
    // For screen readers, and for screens on which nothing can point.
    entry.append(KQ_NS.make("div", { className: "sectionText", id, innerHTML: parent.course[number].text }));
    link.setAttribute("aria-describedby", id);
    entry.onmouseover = () => describeSection(number);
    link.onfocus = () => describeSection(number);
  });
  list.addEventListener("focusout", resetDesc);
  resetDesc();
}

// A section without a text leaves that of the course itself in view.
function describeSection(number) {
  KQ_NS.find("#descarea").innerHTML = parent.course[number].text || parent.course[0].text;
}

// Shows the text of the course itself.
function resetDesc() {
  describeSection(0);
}
