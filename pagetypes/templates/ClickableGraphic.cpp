// Clickable graphic: the areas of a picture reveal their texts, in a panel beside it or in a box over it.
#include "catalogue/PageStyles.h"
#include "document/pages/AreaString.h"
#include "output/Escapes.h"
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

using modPage::gWriteOutTagText;

namespace modPage_CLICKGRAPH {
namespace {

constexpr int kPanelRight = 0, kOverlay = 2;  // rows of garrClickGraphicStyles

constexpr std::string_view kHead = R"(
@sharedScripts@
<script type="text/javascript" src="../../js/yui/build/kq-widget/KQ-Widget-min.js"></script>)";

constexpr std::string_view kContent = R"(
<div class="bodyTextID textContent">
        @text@
</div>
<div class="click_graph">
@graphic@
</div>
<div class="textContent display_holder">
@texts@
</div>)";
constexpr std::string_view kText = R"(
<div class="dis_item" id="displayText@n@" name="displayText@twice@">
    <span class="assoc_title">Image Area @n@: </span>
    <span class="mainText">
        @text@
    </span>
</div>)";

constexpr std::string_view kWithPanel = R"(
<div class="click_graph max_width img_@side@">
    <div class="@side@_part">
@picture@
    </div>
    <div class="@otherSide@_part">
        <div id="desc_panel" class="textContent"></div>
    </div>
<div class="clear_all"></div></div>)";

constexpr std::string_view kWithOverlay = R"(
@picture@
<style type="text/css">
/* Hide overlay markup while loading, if js is enabled */
.yui3-js-enabled .yui3-overlay-loading {
    top:-1000em;
    left:-1000em;
    position:absolute;
}

/* Overlay Look/Feel */
.yui3-overlay-content {
    padding:3px;
    border:1px solid #000;
    background-color:#fff;
    -webkit-border-radius: 15px;
    -moz-border-radius: 15px;
    border-radius: 15px;
    -webkit-box-shadow: 20px 20px 10px -10px #919191;
    -moz-box-shadow: 20px 20px 10px -10px #919191;
    box-shadow: 20px 20px 10px -10px #919191;*/
}

.yui3-overlay-content .yui3-widget-hd {
    /*border:2px solid black;
    background-color:#243356;
    -webkit-border-radius: 15px;
    -moz-border-radius: 15px;
    border-radius: 15px;*/
   padding: 1px 0;
   text-align: right;
}

.yui3-overlay-content .yui3-widget-bd {
    padding:5px;
    border: medium none;
    background-color:#fff;
    -webkit-border-radius: 15px;
    -moz-border-radius: 15px;
    border-radius: 15px;
}

.yui3-overlay-content .yui3-widget-ft {
    padding:5px;
    border:2px solid #00aa00;
    background-color:#fff;
}
.yui3-overlay-content .yui3-widget-close{
    background-color: #819FF7;
    /*border-color: grey;
    border-style: solid;
    border-width: 1px 3px 2px 1px;*/
    display: inline;
    font-weight: bolder;
    padding: 0 3px;
    text-align: right;
    -webkit-border-radius: 40px;
    -moz-border-radius: 40px;
    border-radius: 40px;
    cursor: pointer;
    color:white;
}
/* Example Layout CSS */
.overlay-example {
    border:1px solid #000;
    background-color:#eee;
    padding:5px;
    margin:10px 0;
    height:15em;
}

.overlay-example button, .overlay-example label, .overlay-example select, .overlay-example input {
    margin-right:1px;
}

.overlay-example select.needs-shim {
    width:100%;
}

.overlay-example .filler {
    color:#999;
}

.sel_area{
    border: 5px solid blue;
    background-color: #EE8811;
    color: #00AA00;
}

#show {
    margin-left:15px;
}

#x, #y {
    width:3em;
}
</style>
<div id="overlay" class="yui3-overlay-loading">
        <div class="yui3-widget-hd"><div class="yui3-widget-close">X</div></div>
        <div class="yui3-widget-bd textContent">Overlay Body</div>
        <div class="yui3-widget-ft" style="display:none"></div>
</div>
<div class="clear_all"></div>)";

constexpr int kClassicIndent = 25;
constexpr std::string_view kClassicContent = R"(
    <table width="100%" id="table3">
    <tr>
        <td colspan="2">
            <div class="mainText" id="initialTextLayer" name="initialTextLayer">
                @text@
            </div>
        </td>
    </tr>
    <tr>
        <td valign="top" width="50%">
@picture@
        </td>
        <td valign="top" width="50%">
            <div style="position:relative">
@texts@
            </div>
        </td>
    </tr>
    </table>)";
constexpr std::string_view kClassicText = R"(
<div style="position:absolute; left:0px; top:0px; visibility:hidden" id="displayText@twice@" name="displayText@twice@">
    <span class="mainText">
        @text@
    </span>
</div>)";

// Ready to stand in the page.
struct ClickAreaDetails {
    std::string stShape, stCoords, stHTML, stAlt;
};
using Areas = Records<ClickAreaDetails>;

// The areas that have both a shape and a text, in the order in which they were made.
Areas gWriteHTML_CLICKABLE_GRAPHIC_GetDetails(const CoursePage& page) {
    Areas areas;
    for (const CLICKGRAPHItemRecord& item : page.project().arrCLICKGRAPHItems) {
        if (item.iOwner != page.record) continue;
        const std::optional<AreaString> area = AreaString::of(item.stArea);
        const std::string html = page.htmlIfFilled(item.stText);
        if (!area || html.empty()) continue;
        areas.append(
            {gWriteOutTagText(area->shape), gWriteOutTagText(area->coordinates), html, gWriteOutTagText(item.stAlt)});
    }
    return areas;
}

// The scripts know an area by twice its number.
Lines listed(std::string_view form, const Areas& areas) {
    return filledForEach(form, areas, [](const auto& area, int n) -> Holes {
        const auto& [shape, coords, html, alt] = area;
        return {{"twice", 2 * n}, {"shape", shape}, {"coords", coords}, {"text", html}, {"alt", alt}};
    });
}

Lines imageMap(const CoursePage& page, const PageImage& image, std::string_view form, const Lines& areas) {
    return filledLines(
        form, {{"file", page.userFile(image.stFile)}, {"alt", gWriteOutTagText(image.stAlt)}, {"areas", areas}});
}

Lines imageMapOrNotice(const CoursePage& page, const PageImage& image, std::string_view form, const Lines& areas) {
    return page.hasFile(image.stFile) ? imageMap(page, image, form, areas) : filledLines(kNoPicture);
}

Lines graphic(const CoursePage& page, const PageImage& image, int style, const Areas& areas) {
    constexpr std::string_view kPicture = R"(
<img class="userImage" usemap="#map" src="@file@" alt="@alt@" title="@alt@">
<map name="map" id="map">
@areas@
</map>)";
    const bool isOverlay = style == kOverlay, pictureOnLeft = style == kPanelRight;
    const std::string area =
        Lines::line(R"(<area id="area@n@" shape="@shape@" coords="@coords@" href=")",
                    isOverlay ? "#" : "javascript:showText(@twice@)", R"(" alt="@alt@" title="@alt@">)");
    return filledLines(isOverlay ? kWithOverlay : kWithPanel,
                       {{"picture", imageMapOrNotice(page, image, kPicture, listed(area, areas))},
                        {"side", pictureOnLeft ? "left" : "right"},
                        {"otherSide", pictureOnLeft ? "right" : "left"}});
}

}  // namespace

Lines new_gWriteHTML_CLICKABLE_GRAPHIC(const CoursePage& page, const CLICKGRAPHRecord& record) {
    CurrentPage parts{.id = "ClickGraph",
                      .alternative = record.stAltContent,
                      .pageScripts = PageScripts::Nowhere,
                      .start = Start::Plain,
                      .sheet = "yui/build/kq-widget/assets/KQ-Widget.css"};
    parts.head.fill(kHead, {{"sharedScripts", sharedScripts()}});

    const int style = rowOrFirst(record.iPageStyle, garrClickGraphicStyles.size());
    const Areas areas = gWriteHTML_CLICKABLE_GRAPHIC_GetDetails(page);
    parts.content.fill(kContent, {{"text", page.html(record.stText, FinalBreaks::Keep)},
                                  {"graphic", graphic(page, record.recImage, style, areas)},
                                  {"texts", listed(kText, areas)}});
    parts.scripts.fill(R"(
<script language="JavaScript" type="text/javascript">
      var click_type=@style@;
</script>
<script language="JavaScript" src="../../js/yui_clickgraph.js"></script>)",
                       {{"style", style}});
    return currentPage(page, parts);
}

Lines gWriteHTML_CLICKABLE_GRAPHIC2(const CoursePage& page, const CLICKGRAPHRecord& record) {
    constexpr std::string_view kPicture = R"(
        <div id="imageWrapper" class="imageWrapperID">
            <img alt="@alt@" src="@file@" usemap="#map" >
            <map name="map">
@areas@
            </map>
        </div><br>)";
    constexpr std::string_view kArea = R"(                <area shape="@shape@" coords="@coords@" alt="@alt@">)";
    constexpr std::string_view kAreaText =
        R"(        <div id="area@n@" class="bodyTextID"><span class="bold">Area @n@: </span>@text@</div>)";

    const Areas areas = gWriteHTML_CLICKABLE_GRAPHIC_GetDetails(page);
    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .content = accessibleText(page.html(record.stText, FinalBreaks::Keep))};
    if (!text::isBlank(record.recImage.stFile)) {
        parts.content.addAll(imageMap(page, record.recImage, kPicture, listed(kArea, areas)));
    }
    parts.content.addAll(listed(kAreaText, areas));
    return accessiblePage(page, parts);
}

Lines gWriteHTML_CLICKABLE_GRAPHIC(const CoursePage& page, const CLICKGRAPHRecord& record) {
    constexpr std::string_view kPicture = R"(
<img class="userImage" usemap="#map" src="@file@" alt="@alt@">
<map name="map">
@areas@
</map>)";
    constexpr std::string_view kArea =
        R"html(<area shape="@shape@" coords="@coords@" href="javascript:showText(@twice@)" alt="@alt@">)html";

    ClassicPage parts{.sound = record.stAudio, .onLoad = "initialise();", .margin = 50};
    parts.head.fill(R"(
<script language="JavaScript" src="../../js/cv_clickablegraphic.js"></script>
<style type="text/css">
.hidden{position:absolute; left:0px; top:0px; visibility:hidden;}
</style>)");
    const Areas areas = gWriteHTML_CLICKABLE_GRAPHIC_GetDetails(page);
    parts.content.fill(kClassicContent,
                       {{"text", page.html(record.stText, FinalBreaks::Keep)},
                        {"picture", imageMapOrNotice(page, record.recImage, kPicture, listed(kArea, areas))},
                        {"texts", listed(kClassicText, areas)}});
    parts.behind = blankLines(record.iBlankLines);
    return classicPageInTwoTables(page, parts, kClassicIndent);
}

}  // namespace modPage_CLICKGRAPH
