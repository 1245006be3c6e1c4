// The course window: its frame, the two bars of buttons, the locks of question pages and the theme options.
var form_buttons = true;  // pages ask for it before they lift their locks

(function () {
  "use strict";
  const { find, all, make, STYLER } = KQ_NS;
  let frame, locks = {}, comingLocks = {};

  const address = (section, page) => new URL((_indxORsco ? `sections/section_${section}/` : "") + `page_${page}.htm`, location);

  // A frame without a past: Back must not lead to the loading page, and a frame takes its name only when it is new.
  function renewFrame() {
    const fresh = frame.cloneNode();
    fresh.removeAttribute("src");
    fresh.removeAttribute("loading");
    fresh.name = KQ_NS.disk?.frameName() ?? fresh.name;
    frame.replaceWith(fresh);
    frame = fresh;
    frame.onload = () => {
      frame.style.opacity = "";
      preload();
    };
  }

  function leavePage() {
    KQ_NS.SND?.new_audio("");
    // A page takes its colour style only once it is read whole; until then it would flash in the design's colours.
    if (STYLER.getCurrentStyleAccessible()) frame.style.opacity = 0;
  }

  function go(place) {
    if (!place) return;
    if (KQ_NS.disk) renewFrame();
    leavePage();
    frame.contentWindow.location.href = address(...place);
  }

  // The places that the buttons lead to, as [section, page]; none where there is no way.
  function ways() {
    const section = znThisSection, page = znThisPage, { movesOn } = course[0];
    if (!section) return {};
    const before = page > 1 ? [section, page - 1] : movesOn && section > 1 && [section - 1, course[section - 1].pages];
    const after = page < course[section].pages ? [section, page + 1]
      : movesOn && course[section + 1]?.open && [section + 1, 1];
    return { back: !locks.back && before, forward: !locks.forward && after, menu: !locks.menu && _indxORsco && [0, 0] };
  }

  function drawBars() {
    const { back, forward, menu } = ways(), pages = znThisSection && course[znThisSection].pages;
    const leavesSection = way => way && way[0] !== znThisSection;
    const shown = {
      "#prevLink": back, "#stdprevlink": back && !leavesSection(back), "#stdprevSlink": leavesSection(back),
      "#nextLink": forward, "#stdnextSlink": leavesSection(forward), "#stdnextlink": !leavesSection(forward),
      "#menuLink, #stdmenulink": menu,
      "#exitLink, #stdexitlink": [false, true, pages && znThisPage === pages, !pages][_iscormexit],
    };
    for (const [buttons, show] of Object.entries(shown)) all(buttons).forEach(b => b.classList.toggle("hidden", !show));
    find("#stdnextlink").classList.toggle("invisible", !forward);  // it keeps its room, so that the bar stands still
    for (const counter of all("#pageDiv, #stdpagediv")) {
      counter.classList.remove("invisible");
      counter.textContent = pages ? `Page ${znThisPage} of ${pages}` : "";
    }
  }

  window.cnav = {
    znThisPage: 1,
    NextPage: () => go(ways().forward),
    PreviousPage: () => go(ways().back),
    loadLowerPage: drawBars,
    NewSection(number) {
      if (!number) return go(ways().menu);
      const { open, bookmarks, reached, pages } = course[number];
      const offer = menuText[1].replace("[x]", reached).replace("[y]", pages) + menuText[9];
      if (open) go([number, bookmarks && reached > 1 && confirm(offer) ? reached : 1]);
    },
    butts_display_finish() {
      locks = {};
      drawBars();
    },
    course_close() {
      if (!confirm("Are you sure you want to exit the Module?")) return;
      leavePage();
      frame.remove();
      unload_events();
      top.close();  // which a browser refuses unless a script opened the window
      const word = make("p", { className: "farewell", tabIndex: -1 }, "You have left the course. You can close this window.");
      document.body.replaceChildren(word);
      word.focus();
    },
  };

  window.butts_config = (menu, back, forward, question = frame.contentWindow.iPage) => {
    if (!course[0].releasesLocks || !course[0].results[question]) comingLocks = { menu, back, forward };
  };

  window.SetThisPage = (section, page) => {
    const hasMoved = znThisSection || section;
    znThisSection = section;
    znThisPage = cnav.znThisPage = page;
    [locks, comingLocks] = [comingLocks, {}];
    course[0].visit(section, page);
    drawBars();
    scrollTo(0, 0);
    // The focus stays on the button that led here, unless that is gone.
    if (hasMoved && document.activeElement.matches("body, .hidden, :is(.hidden, .invisible) *")) frame.focus();
    KQ_NS.say(section ? `${KQ_NS.textOf(course[section].title)}, page ${page}` : "Menu");
  };

  window.LoadMenuPage = () => course[0].openSections();
  window.LeaveThisPage = () => {};  // results and time are saved as they change
  window.framePrint = () => frame.contentWindow.postMessage({ print: true }, "*");
  KQ_NS.fitFrame = height => { frame.style.height = height + "px"; };

  // What later pages need, and the hidden buttons, are fetched once the first page stands.
  function preload() {
    for (const picture of all("[loading=lazy]")) picture.loading = "eager";
    for (const { pth, type } of load_list.splice(0)) {
      const url = KQ_NS.root + pth;
      if (type === "img") find("#preload_footer").append(make("img", { src: url, alt: "" }));
      else if (location.protocol.startsWith("http")) document.head.append(make("link", { rel: "prefetch", href: url }));
    }
  }

  window.toggle_accessibility_view = () => {
    const isOpen = find("#acessLinkHolder").classList.toggle("open");
    find(isOpen ? "#accessLink0 a" : "[accesskey=w]").focus();
  };

  function resizeText(step) {
    const size = parseFloat(STYLER.look.fontSize || default_font_size) + step;
    STYLER.change({ fontSize: step ? Math.min(Math.max(size, 8), 32) + "pt" : "" });
  }

  function wireThemeOptions() {
    const actions = {
      "[accesskey=s]": () => frame.focus(),
      "[accesskey=w], .collapse_options, #setts_cont": toggle_accessibility_view,
      ".info_options": () => find("[accesskey='0']").click(),
      ".fnt_min": () => resizeText(-2), ".fnt_reset": () => resizeText(0), ".fnt_max": () => resizeText(2),
    };
    for (const [links, action] of Object.entries(actions)) {
      all(links).forEach(link => KQ_NS.makeButton(link, () => (action(), false)));
    }
    find(".fnt_reset").replaceChildren("Reset text size");  // its picture has no file

    // A browser may forbid storage; the choice then lasts as long as the window.
    try { STYLER.change(JSON.parse(localStorage.style)); } catch {}
    KQ_NS.attach_notify("after_style_switch", () => {
      frame.contentWindow.postMessage({ look: STYLER.look }, "*");
      try { localStorage.style = JSON.stringify(STYLER.look); } catch {}
    });
  }

  window.load_events = () => {
    frame = find("#mainFrame");
    frame.title = "Course page";
    wireThemeOptions();
    if (!_indxORsco) {
      LoadUpTheLMS();
      cnav.znThisPage = course[0].pageToResume();
    }
    course[0].openSections();
    drawBars();
    renewFrame();
    leavePage();
  };

  window.unload_events = () => UnLoadTheLMS();
  addEventListener("pagehide", unload_events);
  addEventListener("pageshow", event => event.persisted && location.reload());  // the LMS was told that we had left
})();
