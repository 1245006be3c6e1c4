// The interactive menu of a classic course: the sections on the left, and on the right the text of the one that is
// pointed at. It reads the arrays of the frameset's controller.

function setup() {
  "use strict";
  const { find, make } = KQ_NS;
  const STATES = [["empty", "Not started"], ["half", "Started"], ["full", "Completed"]];

  function entryOf(number) {
    const [picture, alt] = STATES[parent.znPagesDisplay[number]];
    const isOpen = number <= parent.znComplete;
    const state = make("img", { className: "trans", src: `../../images/system/front_${picture}.gif`, alt });
    const title = make("span", { innerHTML: parent.znPagesTitle[number] });
    const entry = make("div", { className: isOpen ? "menuitem" : "disabledmenuitem" }, state, title);
    if (isOpen && !disableMenu) KQ_NS.makeButton(entry, () => parent.NewSection(number));
    entry.onmouseover = () => describeSection(number);
    entry.onfocus = entry.onmouseover;
    entry.onblur = resetDesc;
    return make("div", { className: "sectionhold" }, entry);
  }

  find("#leftside").replaceChildren(...parent.znPagesTitle.slice(1).map((title, i) => entryOf(i + 1)));
  resetDesc();
}

// A section without a text leaves that of the course itself in view.
function describeSection(number) {
  KQ_NS.find("#descarea").innerHTML = parent.znPagesDesc[number] || parent.znPagesDesc[0];
}

// Shows the text of the course itself.
function resetDesc() {
  describeSection(0);
}
