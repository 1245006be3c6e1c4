// The sheets of the colour schemes: every page plain, in two colours.
#include "publish/styles/Rules.h"
#include "publish/styles/StyleSheets.h"

namespace {

// Takes the place of standard.css.
constexpr std::string_view kCurrent = R"(html{background-color:@back@}
body{font-family:arial,sans-serif;background:@back@;margin:0;padding:0;text-align:center;color:@text@}
.footerID{text-align:center;background:#fff;vertical-align:baseline;height:45px}
.navBarID{display:inline;border-top:1px solid black;border-bottom:1px solid black;background-color:@back@;height:30px}
.breadCrumbHolderID{border-bottom:1px solid black;background-color:#f0f0f0;height:30px;padding:5px}
@timerAndReader@
#pageWrapperID{background-color:@back@;border:1px solid black}
.contentWrapperID{padding:1px}
.imageWrapperID{padding:5px;border:0}
@titleBar@

@rightLogo@
.navBarID a,.filingCabinetLinksHolderID a{text-decoration:none;color:#000;background-color:@back@;padding:6px;display:block}
.navBarID a:active,.filingCabinetLinksHolderID a:active{text-decoration:none;color:#000;padding:6px;display:block;background-color:#36e0ff}
.navBarID a:hover,.filingCabinetLinksHolderID a:hover{text-decoration:none;color:black;padding:6px;display:block;background-color:#ddfaff}
@linkPlaces@
.initialTextID,.bodyTextID,.videoSceneSetterID,.hotSpotHolderID,.storyPanelHolderID,.hotTextHolderID{text-align:justify;margin-bottom:10px;background:@back@;color:@text@}

@pictures@
.questionStemID{margin-bottom:15px}
.optionsHolderID a,.getFeedbackID{color:#00f}
.breadCrumbID{@linkBox@}
.titleHolderID{text-align:left;font-size:120%;font-weight:bold;background:@back@;color:@text@}
.columnHeader{text-align:left;color:@text@;font-weight:bold}
.iframe{padding:1px;display:block;min-height:100px;border:0}
.pageDiv{color:@text@;float:left;left:240px;top:97px;text-align:center;margin:5px}
.frontLink{cursor:pointer;font-weight:bold;color:blue}
.listDiv{background:@back@;color:@text@;text-align:left;padding-left:1em;margin-left:1em}
.listDivNoMark{list-style:none;list-style-type:none;background:@back@;color:@text@;text-align:left;padding-left:1em;margin-left:1em}

.listItemComp{margin:0;list-style-position:inside;list-style:none}
.listItemHalf{margin:0;list-style-position:inside;list-style:none}
.listItemEmpty{margin:0;list-style-position:inside;list-style:none}
@emphasis@
#setts_cont{visibility:hidden;display:none}
.ovstdfooter{display:none}
.ovAccessLinks{display:none}
.ovNavBar{display:block;padding:5px 0}
.ovNavBar a{text-align:center;padding:0 5px}
.half_width{width:100%!important}
.explain{display:block;font-size:small;padding:5px 5px 15px 0;text-align:left}
.explain span{font-weight:bold}
#dd-container{display:none}
.dd-altcontainer{display:block}
.dd-altcontainer .dd-table{text-align:left}
.dd-altcontainer .dd-table td{text-align:left}
.dd-altcontainer .dd-table .heading{font-weight:bold}
.sflwf_ul li label{float:none;margin-left:0}

#flashContent{display:none}
.click_graph #desc_panel{display:none}
.display_holder .dis_item{margin-bottom:10px;padding-bottom:10px;border-bottom:1px dashed @text@}
.display_holder .dis_item .assoc_title{font-weight:bold}
.yui3-accordion .yui3-accordion-item .yui3-accordion-item-bd{height:auto!important}
.has_altcontent{display:none}
)";

// The only sheet that a page of the accessible version has.
constexpr std::string_view kAccessible =
    R"(body{font-family:arial,sans-serif;/*background-image:url(../images/background_tile_main.gif);background-repeat:repeat-y*/;background:@back@;margin:0;padding:0;text-align:center}
.footerID{text-align:center;background:#FFFFFF;vertical-align:baseline;height:45px}
.navBarID{display:inline;border-top:1px solid black;border-bottom:1px solid black;background-color:@back@;height:30px}
.breadCrumbHolderID{border-bottom:1px solid black;background-color:#f0f0f0;height:30px;padding:5px}
@timerAndReader@
.pageWrapperID{border: 1px solid @frame@;/*background-color:#C8EA8A*/;width:658px;min-height:600px;height:600px;padding:0.001em;margin:1em auto;vertical-align:top}
.contentWrapperID{padding:1px}
.imageWrapperID{padding:5px;border:0}
@titleBar@
@rightLogo@
.navBarID a, .filingCabinetLinksHolderID a{text-decoration:none;color:@text@;background-color:@back@;padding:6px;display:block}
.navBarID a:active, .filingCabinetLinksHolderID a:active{text-decoration:none;color:@text@;padding:6px;display:block;background-color:#36E0FF}
.navBarID a:hover, .filingCabinetLinksHolderID a:hover{text-decoration:none;color:black;padding:6px;display:block;background-color:#DDFAFF}
@linkPlaces@
.initialTextID, .bodyTextID, .videoSceneSetterID, .hotSpotHolderID, .storyPanelHolderID, .hotTextHolderID{/*border:1px solid black*/;text-align:justify;margin-bottom:10px;background:@back@;color:@text@}
@pictures@
.instructionText{/*  font-style: italic*/}
.questionStemID{margin-bottom:15px}
.optionsHolderID a, .getFeedbackID{color:#0000FF}
.breadCrumbID{@linkBox@}
.titleHolderID{text-align:left;font-size:large;font-weight:bold;background:@back@;color:@text@}
.columnHeader{text-align:left;background:@back@;color:@text@;font-weight:bold}
.iframe{padding:1px;display:block;min-height:100px;border:0}
.pageDiv{color:@text@;float:left;left:240px;top:97px;font:normal;text-align:center;margin:5px}
.frontLink{cursor:pointer;font-weight:bold;color:blue}
.listDiv{background:@back@;color:@text@;text-align:left;padding-left:1em;margin-left:1em}
.listDivNoMark{list-style:none;background:@back@;color:@text@;text-align:left;padding-left:1em;margin-left:1em}
.listItemComp{margin:0;list-style-position:inside;list-style-image:url(images/system/front_full.gif)}
.listItemHalf{margin:0;list-style-position:inside;list-style-image:url(images/system/front_half.gif)}
/*.listItemEmpty
{
    margin:0;
    list-style-position:inside;
    list-style-image:url(images/system/front_empty.gif);
}*/

@emphasis@
)";

// Without these the empty bar lies over the page number, the footer falls out of the wrapper, links are dark blue on
// black, every section of the menu has the number 1, and a picture for sharp screens shows in double size.
constexpr std::string_view kLegible = R"css(#breadCrumbHolderID{clear:both;height:0;padding:0}
#pageWrapperID{height:auto;min-height:0}
.bodyTextID a, #listDiv1 a{color:@text@}
#listDiv1{counter-reset:section}
#listDiv1 ol{counter-increment:section}
.listItemEmpty li::marker{content:counter(section) ". "}
[src$="powered.png"]{width:125px}
)css";

// The browser's own blue links cannot be read on a blue ground.
constexpr std::string_view kLinksOnBlue = R"(.listDiv a
{
 text-decoration:underline;
 background:#0000FF;
 color:#FF0000;
}

)";

Lines gHTML_STYLE_GENERIC_Lines(const ColourScheme& scheme) {
    Lines sheet;
    sheet.fill(rules::withShared(kAccessible), {{"back", scheme.background},
                                                {"text", scheme.text},
                                                {"frame", scheme.background == "#000000" ? "#E0E0E0" : "black"}});
    sheet.fill(kLegible, {{"text", scheme.text}});
    Lines lines = rules::readable(sheet);
    if (scheme.background == "#0000FF") lines.addText(kLinksOnBlue);
    return lines;
}

}  // namespace

Lines modAccessFiles::gHTML_GENERIC_CSS(const ColourScheme& scheme) {
    return rules::compact(
        filledLines(rules::withShared(kCurrent), {{"back", scheme.background}, {"text", scheme.text}}));
}

std::vector<StyleSheet> modAccessFiles::gHTML_STYLE_GENERIC() {
    std::vector<StyleSheet> sheets;
    for (const ColourScheme& scheme : kColourSchemes) {
        sheets.push_back({scheme.file, gHTML_STYLE_GENERIC_Lines(scheme)});
    }
    return sheets;
}
