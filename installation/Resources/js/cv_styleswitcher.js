// Hot text pages link this file. What they call, setActiveStyleSheet, is in page_src.js.
