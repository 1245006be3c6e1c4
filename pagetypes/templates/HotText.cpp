// Hot text: titles that reveal their texts, in a panel beside them or as an accordion.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

namespace modPage_HOTTEXT {
namespace {

constexpr int kStandard = 0, kSlider = 2;  // rows of garrHotTextStyles

constexpr std::string_view kStandardHead = R"(
<style type="text/css">
.ht_display{
   position:static;/*width:400px*/;text-align:left;float:right;
}
</style>)";
constexpr std::string_view kSliderHead =
    R"(<link type="text/css" rel="stylesheet" href="../../js/yui/build/gallery-node-accordion/assets/skins/sam/gallery-node-accordion.css" charset="utf-8">)";

constexpr std::string_view kContent = R"(
        <div style="text-align:left;width:auto;"><div id="myaccordion_holder" style="text-align:left;margin:0;" class="max_width_content">
        <div id="bodyText1 textContent" class="bodyTextID textContent">@text@</div><br>
@items@
        </div></div>)";

constexpr std::string_view kColumn = R"(
    <div id="hottextcontainer" class="ht_container"><div id="hottitlecontent" class="ht_content half_width">
@items@
    </div><div id="hottextcontent" class="ht_display textContent half_width"></div><div class="clear_all"></div></div>)";
constexpr std::string_view kColumnItem = R"(
        <div id="hotTitle@n@" class="ht_header ov_ht_header"><span class="ht_span_title ov_ht_span_title">Title @n@: </span>@title@</div>
        <div id="hotText@n@" class="ht_text ov_ht_text"><span class="ht_span_assoc ov_ht_span_assoc">Associated Text: </span>@text@</div>)";

constexpr std::string_view kAccordion = R"(
        <div id="myaccordion" class="yui3-accordion yui3-accordion-hidden">
@items@
        </div>)";
constexpr std::string_view kAccordionItem = R"(
        <div class="yui3-module yui3-accordion-item">
        <div class="yui3-hd yui3-accordion-item-hd"><div class="acc_icon"><span class="ht_span_title ov_ht_span_title">Title @n@: </span>@title@</div></div>
        <div class="yui3-bd yui3-accordion-item-bd textContent"><span class="ht_span_assoc ov_ht_span_assoc">Associated Text: </span><p> @text@</p></div>
        </div>)";

constexpr std::string_view kScripts = R"(
<script language="javascript" type="text/javascript" src="../../js/cv_styleswitcher.js"></script>
@sharedScripts@
<script type="text/javascript" src="../../js/yui/build/kq-hottext/KQ-Hottext-min.js"></script>
<script language="javascript" type="text/javascript">
    function setStyle(styleName){
        setActiveStyleSheet(styleName);
    }
    htext_type=@style@
</script>
@accordion@
<script language="javascript" type="text/javascript" src="../../js/yuiHottext.js"></script>)";
constexpr std::string_view kAccordionScript =
    R"(<script language="javascript" type="text/javascript" src="../../js/yui/build/gallery-node-accordion/gallery-node-accordion-min.js"></script>)";

constexpr int kClassicIndent = 18;
constexpr std::string_view kClassicContent = R"(
    <table width="100%" border="0" cellspacing="12" cellpadding="0" id="table3">
    <tr valign="top" height="0">
        <td colspan="2" width="50%" class="mainText">
            @text@
        </td>
    </tr>
    <tr>
        <td valign="top">
            <div id="hotTextArea" name="hotTextArea" class="mainText">
            <table cellpadding="3" cellspacing="0" border="0" width="300" align="left" valign="top" id="table4">
@titles@
            </table>
            </div>
        </td><td valign="top" style="position:relative; top:11px" width="50%">
            <div style="position:relative">
@texts@
            </div>
        </td>
    </tr>
    </table>)";
constexpr std::string_view kClassicTitle = R"html(
<tr>
<td width="25" align="right"><img border="0" src="../../images/system/bullet.png"></td><td width="275" class="mainText" height="39"><div id="h@n@" class="hotText" onclick="showText(@n@)">
    @title@
</div></td>
</tr>)html";
constexpr std::string_view kClassicText = R"(
<div style="position:absolute; top:0px; left:0px; visibility:hidden" id="displayText@n@" name="displayText@n@">
<font class="mainText">
    @text@
</font></div>)";

struct Item {
    std::string title, text;  // HTML
};

// The items that have both a title and a text.
Records<Item> gWriteHTML_HOT_TEXT_ReOrder(const CoursePage& page) {
    Records<Item> shown;
    for (const HOTTEXTItemRecord& item : page.items(page.project().arrHOTTEXTItems)) {
        std::string html = page.htmlIfFilled(item.stText);
        if (!text::isBlank(item.stTitle) && !html.empty()) shown.append({page.plain(item.stTitle), std::move(html)});
    }
    return shown;
}

Lines listed(std::string_view form, const Records<Item>& shown) {
    return filledForEach(form, shown, [](const Item& item, int) -> Holes {
        return {{"title", item.title}, {"text", item.text}};
    });
}

}  // namespace

Lines new_gWriteHTML_HOT_TEXT(const CoursePage& page, const HOTTEXTRecord& record) {
    const bool isSlider = record.iPageStyle == kSlider;
    CurrentPage parts{.id = "HotText",
                      .alternative = record.stAltContent,
                      .onLoad = "page_load();",
                      .pageScripts = PageScripts::Nowhere,
                      .sheet = "yui/build/kq-hottext/assets/KQ-Hottext.css"};
    if (record.iPageStyle == kStandard) parts.head.fill(kStandardHead);
    if (isSlider) parts.head.add(kSliderHead);

    const Lines shown = listed(isSlider ? kAccordionItem : kColumnItem, gWriteHTML_HOT_TEXT_ReOrder(page));
    parts.content.fill(kContent, {{"text", page.html(record.stText)},
                                  {"items", filledLines(isSlider ? kAccordion : kColumn, {{"items", shown}})}});
    parts.scripts.fill(kScripts, {{"sharedScripts", sharedScripts()},
                                  {"style", record.iPageStyle},
                                  {"accordion", isSlider ? kAccordionScript : ""}});
    return currentPage(page, parts);
}

Lines gWriteHTML_HOT_TEXT2(const CoursePage& page, const HOTTEXTRecord& record) {
    constexpr std::string_view kItem = R"(
        <div id="hotTitle@n@" class="columnHeader">Title @n@: @title@</div>
        <div class="bodyTextID" id="hotText@n@"><span class="bold">Associated Text: </span>@text@</div>)";
    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .content = accessibleText(page.html(record.stText))};
    parts.content.addAll(listed(kItem, gWriteHTML_HOT_TEXT_ReOrder(page)));
    return accessiblePage(page, parts);
}

Lines gWriteHTML_HOT_TEXT(const CoursePage& page, const HOTTEXTRecord& record) {
    ClassicPage parts{.sound = record.stAudio, .onLoad = "initialise();", .margin = 40};
    parts.head.fill(R"(
<script language="JavaScript" src="../../js/cv_hottext.js"></script>
<script language="JavaScript">
  var colNormal="#FFFFCC";
  var colHighlight="#000000";
</script>)");
    parts.effects.add("<style>.hotText{cursor:pointer;background:#FFFFCC;}</style>");
    const Records<Item> shown = gWriteHTML_HOT_TEXT_ReOrder(page);
    parts.content.fill(kClassicContent, {{"text", page.html(record.stText)},
                                         {"titles", listed(kClassicTitle, shown)},
                                         {"texts", listed(kClassicText, shown)}});
    parts.behind = blankLines(2 + std::max<int>(record.iBlankLines, 0));
    return classicPageInTwoTables(page, parts, kClassicIndent);
}

}  // namespace modPage_HOTTEXT
