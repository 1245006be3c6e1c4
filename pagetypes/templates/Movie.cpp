// Movie: a video file with a text beside it, in the table layout of the classic design.
#include "output/Escapes.h"
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

namespace modPage_MOVIE {
namespace {

constexpr std::string_view kContent = R"html(
<table border="0" width="@width@" id="table1" cellspacing="0">
<tr>
<td width="@cellWidth@">
<table border="0" cellspacing="0" cellpadding="0" id="table2">
<tr>
<td width="0" valign="top" align="left">
    <table border="0" cellspacing="0" cellpadding="0" background="../../images/system/small_video.jpg" width="320" height="318" id="table3">
    <tr>
    <td height="5"></td>
    </tr>
    <tr>
    <td align="center" valign="middle">
        <object ID="ActiveVideo" width="320" height="250" classid="CLSID:22D6F312-B0F6-11D0-94AB-0080C74C7E95">
        <param name="ShowDisplay" value="0">
        <param name="ShowControls" value="0">
        <param name="ReadyState" value="4">
        <param name="AutoStart" value="0">
        <param name="AutoRewind" value="0">
        <param name="SelectionStart" value="">
        <param name="SelectionEnd" value="">
        <param name="ClipControls" value="false">
        <param name="TransparentAtStart" value="false">
        <param name="ClickToPlay" value="false">
        <param name="EnableContextMenu" value="false">
        <param name="AutoSize" value="false">
        <param name="FileName" value="">
        </object>
    </td>
    </tr>
    <tr height="13">
    <td></td>
    </tr>
    <tr height="49">
    <td align="left" valign="top">
        <img width="95" height="1" src="../../images/system/space.gif" alt="">
        <span onClick="javascript:videoRewind()"><img id="IMGstop" src="../../images/system/stopf1.jpg" alt="Stop" border="0" width="30"></span>
        <img width="13" height="1" src="../../images/system/space.gif" alt="">
        <span onClick="javascript:videoPause()"><img id="IMGpause" src="../../images/system/pausef1.jpg" alt="Pause" border="0" width="30"></span>
        <img width="6" height="1" src="../../images/system/space.gif" alt="">
        <span onClick="javascript:videoPlay()"><img id="IMGplay" src="../../images/system/playf1.jpg" alt="Play" border="0" width="30"></span>
    </td>
    </tr>
    </table>
</td><td width="30">
<br>
<img width="34" height="1" src="../../images/system/space.gif" alt=""></td><td width="*" valign="top" align="left">
<div class="mainText">
@text@
</div>
<br>
<img width="200" height="1" src="../../images/system/space.gif" alt=""></td>
</tr>
</table>
</td>
</tr>
</table>)html";

constexpr std::string_view kScripts = R"(
<script language="JavaScript" src="../../js/cv_video.js"></script>
<script>
        vidName = "@name@";
        vidPosition = "@position@";
</script>)";

}  // namespace

Lines gWriteHTML_MOVIE(const CoursePage& page, const MOVIERecord& record) {
    CurrentPage parts{.id = "MOVIE",
                      .onLoad = "initialise();",
                      .pageScripts = PageScripts::InHead,
                      .start = Start::ClassicWithMeta,
                      .isDescribed = false,
                      .sheet = "cv_movie.css"};
    const std::string position = page.settings().IsPublish ? "1" : text::replaceAll(page.course.source.Root, "\\", "/");
    parts.head.fill(kScripts, {{"name", escapes::fileAddress(page.nameOnDisk(record.stVideoFile))},
                               {"position", modRTF2HTML3::EscapeForJavaScript(position)}});
    const int width = page.course.backgrounds.iTopWidth;
    parts.content.fill(kContent,
                       {{"width", width - 60}, {"cellWidth", width - 100}, {"text", page.html(record.stText)}});
    return currentPage(page, parts);
}

Lines gWriteHTML_MOVIE2(const CoursePage& page, const MOVIERecord& record) {
    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .alternativeBreaks = FinalBreaks::Drop,
                         .description =
                             "This is a Movie template that contains a Movie and a block of accompanying text, "
                             "the movie has been replaced with a transcript of the movie.",
                         .content = accessibleColumn(1, "Movie", kNoVideo)};
    parts.content.addAll(accessibleColumn(2, "Text", page.html(record.stText), ColumnEnd::Page));
    return accessiblePage(page, parts);
}

}  // namespace modPage_MOVIE
