#include "output/PageHead.h"

#include "common/ProgramSettings.h"
#include "output/Escapes.h"
#include "platform/Text.h"

namespace modPage {

void gWriteHTML_WriteOutTitleCode(Lines& lines, std::string_view title) {
    const ProgramSettings& settings = program();
    lines.add("<!-- Corvane ", text::trim(settings.gstAppTitle), text::trim(settings.gstVersionMinor),
              text::trim(settings.gstVersionBuild), " -->");
    lines.add();
    lines.add("<title>", escapes::windowTitle(title), "</title>");
}

void gWriteHTML_DoWindowsFade(Lines& lines, Integer duration) {
    if (duration <= 0) return;
    lines.add("<meta http-equiv=\"Page-Enter\" content=\"progid:DXImageTransform.Microsoft.Fade(Duration=", duration,
              ")\">");
}

void gWriteHTML_WriteOutFocusCode(Lines& lines, std::string_view elementId) {
    if (text::isBlank(elementId)) return;
    constexpr std::string_view kScript = R"(<script type="text/javascript">
function setfocus() {
  document.getElementById("@id@").focus();
}
</script>

)";
    lines.addText(text::replaceAll(kScript, "@id@", elementId));
}

void gWriteHTML_DoPagePrintRoutine(Lines& lines) {
    lines.addText(R"(function framePrint(whichFrame){
  //parent[whichFrame].focus();
  //parent[whichFrame].print();
  window.frames[whichFrame].focus();
  window.frames[whichFrame].print();
}

)");
}

void gWriteHTML_DoTransparenceCode(Lines& lines) {
    lines.addText(R"(
<style type="text/css">
<!--
.trans { behavior: url(iepngfix.htc); }
-->
</style>

)");
}

}  // namespace modPage

namespace modPage_new {
namespace {

std::string_view rootFrom(LinkingPage page) {
    return page == LinkingPage::CourseIndex ? "" : "../../";
}

std::vector<std::string_view> scriptsOf(LinkingPage page, bool sound) {
    std::vector<std::string_view> scripts{"page_src.js", "yui/build/yui/yui-min.js"};
    if (page == LinkingPage::InSection) return scripts;
    scripts.push_back("yui/build/kq-index/KQ-Index-min.js");
    if (sound) scripts.push_back("yui/build/soundmanager2/soundmanager2-nodebug-jsmin.js");
    scripts.push_back("index_src.js");
    return scripts;
}

}  // namespace

void new_gWriteHTML_HeadMeta(Lines& lines) {
    modWrite::gArray_AddText(lines, R"(<META http-equiv="Content-Style-Type" content="text/css">
<meta http-equiv="content-script-type" content="text/javascript">
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
<META HTTP-EQUIV="Cache-Control" CONTENT="max-age=604800">
)");
}

// A browser would fetch all six other colour styles for every page; a disabled one is fetched when it is chosen.
void new_gWriteHTML_HeadStyles(Lines& lines, LinkingPage page) {
    constexpr std::string_view kStyles =
        R"(      <link rel="stylesheet" type="text/css" href="@root@js/yui/build/cssreset/reset-min.css">
      <link rel="stylesheet" type="text/css" href="@root@structure.css" >
      <link rel="stylesheet" type="text/css" href="@root@standard.css" title="default">
      <link rel="stylesheet" type="text/css" href="@root@extra.css" title="default">
      <link rel="stylesheet" type="text/css" href="@root@standard-colours.css" title="default">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic.css" title="system" disabled>
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-yellow.css" title="yellow" disabled>
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-redBlue.css" title="redBlue" disabled>
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-invert.css" title="invert" disabled>
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-yellowBlack.css" title="blackY" disabled>
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-orangePurple.css" title="orangePurple" disabled>
      <link rel="stylesheet" type="text/css" href="@root@sizes.css" >
)";
    modWrite::gArray_AddText(lines, text::replaceAll(kStyles, "@root@", rootFrom(page)));
}

void new_gWriteHTML_HeadScripts(Lines& lines, LinkingPage page, bool sound) {
    for (const std::string_view script : scriptsOf(page, sound)) {
        modWrite::gArray_AddLine(lines, R"(      <script type="text/javascript" src=")", rootFrom(page), "js/", script,
                                 R"("></script>)");
    }
}

void preloadScripts(Lines& lines, LinkingPage page, bool sound) {
    for (const std::string_view script : scriptsOf(page, sound)) {
        lines.add(R"(      <link rel="preload" as="script" href=")", rootFrom(page), "js/", script, R"(">)");
    }
}

}  // namespace modPage_new
