// Finding and making the elements of a page.

KQ_NS.find = selector => document.querySelector(selector);

KQ_NS.all = (selector, within = document) => [...within.querySelectorAll(selector)];

KQ_NS.make = (tag, properties, ...children) => {
  const element = Object.assign(document.createElement(tag), properties);
  element.append(...children);
  return element;
};

// Makes one block of an element's text. In a flex box, each tag in the text would be a column of its own.
KQ_NS.wrapText = element => element.replaceChildren(KQ_NS.make("div", {}, ...element.childNodes));

// The words of a piece of markup, with single blanks between them.
KQ_NS.textOf = html => KQ_NS.make("div", { innerHTML: html }).textContent.replace(/\s+/g, " ").trim();

// The title of a page, below that of its section.
KQ_NS.titleOf = page => page.querySelector("#titleHolder1")?.textContent.trim();

KQ_NS.attachAnEvent = (target, name, handler) => target.addEventListener(name, handler);

// What browsers lack that get no updates any more. The build rewrites only our syntax for them.
(function () {
  "use strict";
  const elements = Element.prototype;

  elements.replaceChildren ??= function (...nodes) {
    this.textContent = "";
    this.append(...nodes);
  };

  // Without these, Firefox 115 tells a screen reader nothing.
  for (const name of ["Checked", "Current", "Disabled", "Expanded", "Hidden", "Label", "Live", "Pressed"]) {
    const attribute = "aria-" + name.toLowerCase();
    if ("aria" + name in elements) continue;
    Object.defineProperty(elements, "aria" + name, {
      get() { return this.getAttribute(attribute); },
      set(value) { this.setAttribute(attribute, value); },
    });
  }

  window.ResizeObserver ??= class {
    constructor(run) {
      this.run = run;
    }

    observe(element) {
      let known = "";
      setInterval(() => {
        const size = `${element.offsetWidth} ${element.offsetHeight}`;
        if (size !== known) this.run();
        known = size;
      }, 200);
    }
  };
})();
