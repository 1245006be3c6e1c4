#include "publish/accessible/StyleSwitch.h"

namespace {

constexpr std::string_view kScript = R"js(
function titledStyleSheets() {
  return Array.from(document.querySelectorAll("link[rel*=style][title]"));
}

function setActiveStyleSheet(title) {
  var isNew = title != getActiveStyleSheet();
  titledStyleSheets().forEach(function (link) {
    if (link.title != title) {
      link.disabled = true;
    } else if (isNew) {
      // A link that was switched off while it was loading never comes back; a fresh one does.
      var fresh = link.cloneNode();
      fresh.disabled = true;
      link.replaceWith(fresh);
      fresh.disabled = false;
    }
  });
}

function getActiveStyleSheet() {
  var active = titledStyleSheets().find(function (link) { return !link.disabled; });
  return active ? active.title : null;
}

function getPreferredStyleSheet() {
  var preferred = titledStyleSheets().find(function (link) { return !link.rel.includes("alt"); });
  return preferred ? preferred.title : null;
}

function createCookie(name,value,days) {
  var expiry = days ? "; expires=" + new Date(Date.now() + days*24*60*60*1000).toUTCString() : "";
  document.cookie = name + "=" + value + expiry + "; path=/";
}

function readCookie(name) {
  var parts = document.cookie.split(";").map(function (part) { return part.trimStart(); });
  var own = parts.find(function (part) { return part.startsWith(name + "="); });
  return own ? own.substring(name.length + 1) : null;
}

function restoreStyleSheet() {
  setActiveStyleSheet(readCookie("style") || getPreferredStyleSheet());
}

// As listeners, since the body of every page has handlers of its own; and "unload" may never come.
window.addEventListener("load", restoreStyleSheet);
window.addEventListener("pagehide", function () {
  createCookie("style", getActiveStyleSheet(), 365);
});

restoreStyleSheet();
)js";

}  // namespace

Lines modAccessFiles::gHTML_STYLE_SWITCH() {
    return filledLines(kScript);
}
