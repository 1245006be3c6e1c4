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

}  // namespace

void new_gWriteHTML_HeadMeta(Lines& lines) {
    modWrite::gArray_AddText(lines, R"(<META http-equiv="Content-Style-Type" content="text/css">
<meta http-equiv="content-script-type" content="text/javascript">
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
<META HTTP-EQUIV="Cache-Control" CONTENT="max-age=604800">
)");
}

void new_gWriteHTML_HeadStyles(Lines& lines, LinkingPage page) {
    constexpr std::string_view kStyles =
        R"(      <link rel="stylesheet" type="text/css" href="@root@js/yui/build/cssreset/reset-min.css">
      <link rel="stylesheet" type="text/css" href="@root@structure.css" >
      <link rel="stylesheet" type="text/css" href="@root@standard.css" title="default">
      <link rel="stylesheet" type="text/css" href="@root@extra.css" title="default">
      <link rel="stylesheet" type="text/css" href="@root@standard-colours.css" title="default">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic.css" title="system">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-yellow.css" title="yellow">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-redBlue.css" title="redBlue">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-invert.css" title="invert">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-yellowBlack.css" title="blackY">
      <link rel="alternate stylesheet" type="text/css" href="@root@generic-orangePurple.css" title="orangePurple">
      <link rel="stylesheet" type="text/css" href="@root@sizes.css" >
)";
    modWrite::gArray_AddText(lines, text::replaceAll(kStyles, "@root@", rootFrom(page)));
}

void new_gWriteHTML_HeadScripts(Lines& lines, LinkingPage page, bool sound) {
    const auto link = [&](std::string_view script) {
        modWrite::gArray_AddLine(lines, R"(      <script type="text/javascript" src=")", rootFrom(page), "js/", script,
                                 R"("></script>)");
    };
    link("page_src.js");
    link("yui/build/yui/yui-min.js");
    if (page == LinkingPage::InSection) return;
    link("yui/build/kq-index/KQ-Index-min.js");
    if (sound) link("yui/build/soundmanager2/soundmanager2-nodebug-jsmin.js");
    link("index_src.js");
}

}  // namespace modPage_new
