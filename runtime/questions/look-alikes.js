// Things that read alike stand for each other, since no learner can tell them apart.
(function () {
  "use strict";

  // What an element shows: its words and the files of its pictures. Markup counts: "2<sup>3</sup>" is not "23", and an
  // exercise may be about bold letters.
  KQ_NS.lookOf = element => {
    const copy = element.cloneNode(true);
    for (const picture of KQ_NS.all("img", copy)) picture.replaceWith(picture.src);
    return copy.innerHTML.replace(/<!--.*?-->/gs, "").replace(/(\s|&nbsp;)+/g, " ").trim();
  };

  const isSame = (a, b) => a === b;

  // The right answer that keeps the most of the given one. Both are lists with a value for each part of an exercise,
  // and so is `model`. Parts of the same look may exchange their values; without `looks`, no two are alike.
  KQ_NS.solutionFor = (answer, { model, looks = [...model.keys()], isAlike = isSame }) => {
    const open = model.map((value, i) => ({ value, look: looks[i] }));

    function take(i, isWanted) {
      const index = open.findIndex(({ value, look }) => look === looks[i] && isWanted(value));
      return open.splice(index, index < 0 ? 0 : 1)[0]?.value;
    }

    const kept = answer.map((given, i) => take(i, value => isAlike(value, given)) && given);
    return kept.map((value, i) => value ?? take(i, () => true));
  };
})();
