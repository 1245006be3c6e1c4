// Hot text pages link cv_styleswitcher.js, so it must exist. What they call, setActiveStyleSheet, is in styler.js.
