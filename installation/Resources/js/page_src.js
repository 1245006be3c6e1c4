// What the course window and its pages share, and what every page needs to work inside that window.
var KQ_NS = {}, kq_ns = KQ_NS, courseFiles = {};
var opu_help = "width=800,height=494,scrollbars=yes,resizable=yes", opu_gloss = opu_help, opu_print = opu_help;

function courseFile(name, text) {
  courseFiles[name] = text;
}

function decodeAnswer(codes) {
  return codes ? String.fromCharCode(...codes.split(" ")) : "";
}

function show_popup(link, features) {
  KQ_NS.show_popup(link, features);
}

function setActiveStyleSheet(title) {
  KQ_NS.STYLER.setActiveStyleSheet(title);
}

function new_ListOutSections(course, holder) {
  const { make } = KQ_NS, texts = parent.menuText;
  const entries = course.slice(1).map((section, i) => {
    const [mark, state] = !section.reached ? ["Empty", ""]
      : section.reached < section.pages ? ["Half", ", started"] : ["Comp", ", completed"];
    const title = make("a", { innerHTML: section.title });
    if (section.open && !window.disableMenu) title.href = `javascript:parent.cnav.NewSection(${i + 1})`;
    const pages = section.pages === 1 ? "1 page" : texts[7].replace("[x]", section.pages);
    const note = make("small", {}, section.open ? pages + state : `${pages}. ${texts[8]}`);
    return make("li", { className: `listItemDefault listItem${mark}` }, title, note);
  });
  holder.replaceChildren(make("ul", { className: "sections" }, ...entries));
}

(function () {
  "use strict";
  const isWindow = "_indxORsco" in window, isPage = !isWindow && parent !== window;
  const courseWindow = parent;  // from disk, cv_disk.js puts a stand-in under the name "parent"
  const root = KQ_NS.root = new URL("..", document.currentScript.src).href;
  const find = KQ_NS.find = selector => document.querySelector(selector);
  const all = KQ_NS.all = (selector, within = document) => [...within.querySelectorAll(selector)];

  const make = KQ_NS.make = (tag, properties, ...children) => {
    const element = Object.assign(document.createElement(tag), properties);
    element.append(...children);
    return element;
  };

  const textOf = KQ_NS.textOf = innerHTML => make("div", { innerHTML }).textContent.trim();
  const load = src => new Promise((onload, onerror) => document.head.append(make("script", { src, onload, onerror })));

  // Browsers read no XML from disk, so each list lies beside its page as a script too.
  KQ_NS.readList = async name => {
    await load(name + ".js");
    return new DOMParser().parseFromString(courseFiles[name.split("/").pop()], "text/xml");
  };

  KQ_NS.show_popup = (link, features) => open(link.href, "", features)?.focus();
  KQ_NS.attachAnEvent = (target, name, handler) => target.addEventListener(name, handler);
  KQ_NS.log = text => console.debug(text);

  // Notifications: one can be attached only once its name is known.
  const known = ["after_register_notify"], handlers = new Map();
  let lastId = 0;
  KQ_NS.attach_notify = (name, run) => known.includes(name) && (handlers.set(++lastId, { name, run }), lastId);
  KQ_NS.dettach_notify = id => handlers.delete(id);
  const notify = name => [...handlers.values()].forEach(handler => handler.name === name && handler.run());

  function switchOn(sheet) {
    const fresh = sheet.cloneNode();  // older browsers tell of a link's loading only once
    sheet.replaceWith(fresh);
    return new Promise(onload => Object.assign(fresh, { onload, disabled: false }));
  }

  // Colour style and text size. The course window remembers them, and its pages follow it.
  const styler = KQ_NS.STYLER = {
    look: { style: "default", fontSize: "" },
    getCurrentStyleAccessible: () => styler.look.style !== "default",
    setActiveStyleSheet: style => styler.change({ style }),
    async change(look) {
      Object.assign(styler.look, look);
      document.body.style.fontSize = styler.look.fontSize;
      notify("after_style_switch");
      // A sheet is fetched when it is switched on. The old ones stay until then, or the page would flash without any.
      const isWanted = sheet => sheet.title === styler.look.style;
      await Promise.all(all("link[disabled]").filter(isWanted).map(switchOn));
      for (const sheet of all("link[title]")) sheet.disabled = !isWanted(sheet);
      document.documentElement.classList.toggle("plain", styler.getCurrentStyleAccessible());
    },
  };

  KQ_NS.makeButton = (element, onclick = element.onclick) => {
    element.setAttribute("role", "button");
    Object.assign(element, { tabIndex: 0, onclick });
  };

  // Radio buttons and check boxes keep their state from now on. Disabled ones would be too faint to read.
  KQ_NS.lockChoices = within => all("input", within).forEach(input => {
    Object.assign(input, { ariaDisabled: true, onclick: () => false });
  });

  addEventListener("keydown", event => {
    if (!["Enter", " "].includes(event.key) || !event.target.matches("[role=button]")) return;
    event.preventDefault();
    event.target.click();
  });

  addEventListener("mouseover", ({ target }) => {
    if (!target.matches?.("img.roll_over")) return;
    const src = target.src.replace(/(\/[^/.]*)([^/]*)$/, "$1_rollover$2");
    make("img", { src, onload: () => { if (target.matches(":hover")) target.srcset = src; } });
    target.onmouseout = () => { target.srcset = ""; };
  });

  // Tells a screen reader what the eye sees happen.
  const voice = make("div", { className: "screenReaderVisibleOnly", ariaLive: "polite" });
  KQ_NS.say = text => { voice.textContent = text; };

  const fit = () => parent.KQ_NS?.fitFrame?.(Math.ceil(document.body.getBoundingClientRect().height));

  KQ_NS.reveal = (panel, html) => {
    panel.innerHTML = html;
    KQ_NS.say(panel.innerText);
    fit();
    panel.scrollIntoView({ block: "nearest" });
  };

  // The verdict is "right", "wrong", or "hint" for a remark that judges nothing.
  KQ_NS.giveFeedback = (panel, verdict, html) => {
    panel.dataset.verdict = verdict;
    KQ_NS.reveal(panel, textOf(html) ? html : verdict === "right" ? "That is correct." : "That is not correct.");
  };

  // A page reports its result when it is unloaded, which may never happen. So every change of iQuiz is reported at once,
  // but after the running handler: a right answer sets 1 first, then 2.
  function watchResult() {
    let result = 0;
    const report = () => result && window.iPage && parent.course[0].set_score_individual(iPage, result);
    const set = value => {
      result = value;
      queueMicrotask(report);
    };
    Object.defineProperty(window, "iQuiz", { get: () => result, set });
  }

  function wireOpenInput(field) {
    field.removeAttribute("tabindex");
    field.ariaLabel = find("#ldiv")?.innerText.trim() || "Your answer";
    if (openInputType !== "statement0") field.addEventListener("input", () => save());
  }

  // No browser knows <bgsound> any more, and from disk a page cannot reach the player of the course window.
  async function playOwnSound(link) {
    await load(root + "js/yui/build/soundmanager2/soundmanager2-nodebug-jsmin.js");
    KQ_NS.SND.new_audio(link.href);
  }

  function startPage() {
    styler.change(parent.KQ_NS?.STYLER.look ?? {});
    addEventListener("message", ({ source, data }) => {
      if (source === courseWindow && data.look) styler.change(data.look);
      if (source === courseWindow && data.print) print();
    });
    for (const name of ["click", "keydown"]) addEventListener(name, () => parent.KQ_NS?.SND?.resume());
    new ResizeObserver(() => requestAnimationFrame(fit)).observe(document.body);
    all("img#confirm, .button").forEach(button => KQ_NS.makeButton(button));
    all("#userInputField").forEach(wireOpenInput);
    if (find("#SINGLE_COL")) load(root + "js/cv_singlecolumn.js");
    if (find("bgsound") || (KQ_NS.disk && find("#soundLink script"))) playOwnSound(find("#soundLink a"));
  }

  // The course window and the menu need none of their pictures to start, so their onload does not wait for them.
  function startEarly() {
    const start = document.body.onload;
    document.body.removeAttribute("onload");
    start();
  }

  document.head.append(make("meta", { name: "viewport", content: "width=device-width, initial-scale=1" }));
  if (isPage) watchResult();
  if (location.protocol === "file:" && (isPage || isWindow)) document.write(`<script src="${root}js/cv_disk.js"></script>`);
  document.addEventListener("DOMContentLoaded", () => {
    document.body.append(voice);
    if (isPage) startPage();
    known.push("after_style_switch");
    notify("after_register_notify");
    if (isWindow || find("#Menu")) startEarly();
  });
})();
