// Where the learner can go from the present page, and the locks with which a question page bars the way.
var form_buttons = true;  // pages ask for it before they lift their locks

(function () {
  "use strict";
  const MENU = { section: 0, page: 0 };
  let locks = {};
  let comingLocks = {};

  function placeBefore(section, page) {
    if (page > 1) return { section, page: page - 1 };
    if (course[0].movesOn && section > 1) return { section: section - 1, page: course[section - 1].pages };
    return null;
  }

  function placeAfter(section, page) {
    if (page < course[section].pages) return { section, page: page + 1 };
    if (course[0].movesOn && course[section + 1]?.open) return { section: section + 1, page: 1 };
    return null;
  }

  // Whatever bars the way there now.
  KQ_NS.nextPlace = () => znThisSection ? placeAfter(znThisSection, znThisPage) : null;

  // The places that the buttons lead to; none where there is no way. A SCO of one section has no menu.
  KQ_NS.ways = () => {
    if (!znThisSection) return _indxORsco && KQ_NS.frame.isLost() ? { menu: MENU } : {};
    return {
      back: locks.back ? null : placeBefore(znThisSection, znThisPage),
      forward: locks.forward ? null : placeAfter(znThisSection, znThisPage),
      menu: locks.menu || !_indxORsco ? null : MENU,
    };
  };

  // A page asks for its locks just before it calls SetThisPage, which takes them.
  window.butts_config = (menu, back, forward, question = KQ_NS.frame.element().contentWindow.iPage) => {
    const isReleased = course[0].releasesLocks && course[0].results[question];
    if (!isReleased) comingLocks = { menu, back, forward };
  };

  KQ_NS.takeLocks = () => {
    locks = comingLocks;
    comingLocks = {};
  };

  KQ_NS.liftLocks = () => {
    locks = {};
  };
})();
