#include "publish/styles/Rules.h"

#include <utility>

#include "platform/Text.h"

namespace {

constexpr std::pair<std::string_view, std::string_view> kShared[]{
    {"@emphasis@", R"(.italic{font-style:italic}
.underline{text-decoration:underline}
.bold{font-weight:bold})"},
    {"@timerAndReader@", R"(.timerHolderID{text-align:right;float:right;width:100px}
.screenReaderVisibleOnly{position:absolute;left:0;top:-500px;width:1px;height:1px;overflow:hidden})"},
    {"@titleBar@", R"(.titleBarID{height:96px;background-color:#00aeef}
.leftLogoID{background-image:url(../images/left_logo.gif);background-repeat:no-repeat;float:left;width:103px;height:74px;margin-top:12px;margin-left:12px})"},
    {"@rightLogo@",
     R"(.rightLogoID{background-image:url(../images/right_logo.gif);background-repeat:no-repeat;float:right;width:110px;height:75px;margin-top:18px;margin-right:12px})"},
    {"@linkPlaces@", R"(.prevLinkID{float:left;left:0;top:97px}
.nextLinkID{float:left;left:120px;top:97px}
.returnLinkID{float:right;left:400px;top:97px;display:none}
.menuLinkID{float:right;left:400px;top:97px}
.filingLinkID{float:right;left:485px;top:97px}
.exitLinkID{float:right;left:600px;top:97px})"},
    {"@pictures@", R"(.animationHolderID{width:320px}
.floatLeft{float:left;margin-right:10px}
.floatRight{float:right;margin-left:10px}
.blockImage{display:block;margin-bottom:10px})"},
    // the declarations of a small framed link
    {"@linkBox@",
     "border:#ccc solid 1px;display:inline;font-size:smaller;font-weight:bold;text-align:center;"
     "padding:3px 2px 3px 2px;margin:0"}};

}  // namespace

std::string rules::withShared(std::string_view rules) {
    std::string filled(rules);
    for (const auto& [hole, shared] : kShared) filled = text::replaceAll(filled, hole, shared);
    return filled;
}

Lines rules::compact(const Lines& rules) {
    Lines lines;
    std::string line;
    for (const std::string& rule : rules) {
        line += rule;
        if (rule.empty()) lines.add(std::exchange(line, {}));
    }
    if (!line.empty()) lines.add(line);
    return lines;
}

Lines rules::readable(const Lines& rules) {
    Lines lines;
    for (const std::string_view rule : rules) {
        if (!rule.ends_with('}')) {
            lines.add(rule);
            continue;
        }
        const std::size_t open = rule.find('{');
        lines.add(rule.substr(0, open));
        lines.add("{");
        for (const std::string& declaration : text::split(rule.substr(open + 1, rule.size() - open - 2), ";")) {
            if (!declaration.empty()) lines.add("    ", declaration, declaration.ends_with("*/") ? "" : ";");
        }
        lines.add("}");
        lines.add();
    }
    return lines;
}
