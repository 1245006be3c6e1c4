// Named events that a page can listen to. A handler can be attached only once the name is registered.
(function () {
  "use strict";
  const registered = ["after_register_notify"];
  const handlers = new Map();
  let lastId = 0;

  // Returns the id of the handler, or false for a name that is not registered yet.
  KQ_NS.attach_notify = (name, run) => {
    if (!registered.includes(name)) return false;
    lastId++;
    handlers.set(lastId, { name, run });
    return lastId;
  };

  KQ_NS.dettach_notify = id => handlers.delete(id);

  KQ_NS.notify = name => {
    for (const handler of [...handlers.values()]) {
      if (handler.name === name) handler.run();
    }
  };

  KQ_NS.registerNotification = name => {
    registered.push(name);
    KQ_NS.notify("after_register_notify");
  };

  KQ_NS.log = text => console.debug(text);
})();
