// What later pages need, and the hidden buttons, are fetched once the first page stands.
KQ_NS.preload = () => {
  const { find, all, make } = KQ_NS;
  for (const picture of all("[loading=lazy]")) picture.loading = "eager";
  for (const { pth: path, type } of load_list.splice(0)) {
    const address = KQ_NS.root + path;
    if (type === "img") {
      find("#preload_footer").append(make("img", { src: address, alt: "" }));
    } else if (location.protocol.startsWith("http")) {
      document.head.append(make("link", { rel: "prefetch", href: address }));
    }
  }
};
