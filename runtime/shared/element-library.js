// The few calls that pages make of an element library. Plug-ins come in files of their own and join YUI.plugins.
function YUI() {
  "use strict";
  const nodes = new WeakMap();

  // Pages find a plug-in on its node under its name in small letters. The class cannot tell it: minifying renames it.
  function nameOf(Plugin) {
    return Object.keys(YUI.plugins).find(name => YUI.plugins[name] === Plugin).toLowerCase();
  }

  function wrap(element) {
    return {
      element,
      plug(Plugin, options) {
        this[nameOf(Plugin)] = new Plugin(element, options);
      },
      on(name, handler, context = this) {
        element.addEventListener(name, event => handler.call(context, { target: nodeOf(event.target) }));
      },
      addClass(name) {
        element.classList.add(name);
      },
      get(name) {
        const value = element[name];
        return value instanceof Element ? nodeOf(value) : value;
      },
      setStyle(name, value) {
        element.style[name] = value;
      },
    };
  }

  function nodeOf(element) {
    if (element && !nodes.has(element)) nodes.set(element, wrap(element));
    return nodes.get(element);
  }

  const Y = {
    one: selector => nodeOf(KQ_NS.find(selector)),
    Node: { create: html => nodeOf(KQ_NS.make("div", { innerHTML: html })) },
    Plugin: { Brisa: YUI.plugins },
    // Pages link their modules themselves, so there is nothing to wait for.
    use(...modulesAndCallback) {
      const callback = modulesAndCallback.pop();
      callback(Y);
      return Y;
    },
  };
  return Y;
}

YUI.plugins = {};
