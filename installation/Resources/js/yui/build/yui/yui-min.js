// The few calls that pages make of an element library. Plug-ins come in files of their own and join YUI.plugins.
function YUI() {
  "use strict";
  const nodes = new WeakMap();

  function node(element) {
    if (element && !nodes.has(element)) nodes.set(element, {
      element,
      plug(Plugin, options) { this[Plugin.name.toLowerCase()] = new Plugin(element, options); },
      on(name, handler, context = this) {
        element.addEventListener(name, event => handler.call(context, { target: node(event.target) }));
      },
      addClass: name => element.classList.add(name),
      get: name => element[name] instanceof Element ? node(element[name]) : element[name],
      setStyle(name, value) { element.style[name] = value; },
    });
    return nodes.get(element);
  }

  const Y = {
    one: selector => node(KQ_NS.find(selector)),
    Node: { create: innerHTML => node(KQ_NS.make("div", { innerHTML })) },
    Plugin: { Brisa: YUI.plugins },
    use(...modulesAndCallback) {
      modulesAndCallback.pop()(Y);
      return Y;
    },
  };
  return Y;
}
YUI.plugins = {};
