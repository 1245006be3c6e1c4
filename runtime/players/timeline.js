// The timeline: events along a line, each with a text, a picture or video, and a sound.
(function () {
  "use strict";
  const { make, all } = KQ_NS;
  const { fieldOf, fileOf, picture, medium, wireChoice } = KQ_NS.players;

  function mediaOf(item) {
    const file = fileOf(item, "image");
    const sound = fileOf(item, "audio");
    if (!file && !sound) return null;
    const media = make("div", { className: "eventMedia" });
    if (file) media.append(item.querySelector("[type=video]") ? medium("video", file) : picture(file));
    if (sound) media.append(medium("audio", sound));
    return media;
  }

  function contentOf(item) {
    const title = make("h3", {}, fieldOf(item, "label"));
    return [mediaOf(item), title, make("div", { innerHTML: fieldOf(item, "description") })];
  }

  function buttonOf(item, i) {
    const button = make("button", { title: fieldOf(item, "short_description") }, fieldOf(item, "label") || i + 1);
    button.style.setProperty("--mark", item.getAttribute("colour").replace("0x", "#"));
    return button;
  }

  // A linear timeline sets its events at their positions, as far as they have room; an ordered one spaces them evenly.
  function lineOf(items, buttons, isLinear) {
    const gap = (from, to) => make("span", { style: `flex-grow: ${isLinear ? to - from : 1}` });
    const line = make("div", { className: "timeline" });
    let lastPercent = 0;
    items.forEach((item, i) => {
      const percent = item.getAttribute("percent");
      line.append(gap(lastPercent, percent), buttons[i]);
      lastPercent = percent;
    });
    line.append(gap(lastPercent, 100));
    return line;
  }

  // Returns the elements of the player.
  KQ_NS.players.timeline = (list, isLinear) => {
    const items = all("item", list);
    const buttons = items.map(buttonOf);
    const stage = make("div", { className: "stage" });
    wireChoice(buttons, stage, i => contentOf(items[i]));
    return [lineOf(items, buttons, isLinear), stage];
  };
})();
