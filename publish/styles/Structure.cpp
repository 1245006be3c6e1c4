// structure.css: the layout that holds in every colour scheme.
#include "publish/styles/Rules.h"
#include "publish/styles/StyleSheets.h"

namespace {

constexpr std::string_view kStructure =
    R"(body{background:transparent;font-family:arial,sans-serif;margin:0;padding:0;text-align:center;height:100%}
html{background:transparent}
.pageWrapper{width:800px;min-height:600px;padding:0.001em;margin:0.2em auto;vertical-align:top}
.bodyTextID{text-align:left}
.titleWrapper{text-align:left;margin-bottom:1em;font-size:inherit}
.bannerHeader{height:107px}
.accessLinks{background-repeat:repeat-y;margin:0;padding:0;word-wrap:break-word}
.accessLinks h2{margin-bottom:5px}
.accessLink{@linkBox@}
/**
 *  Theme switcher colours
 */
.accessLinks .default,.accessLinks .default a{color:#000;background-color:#FFF}
.accessLinks .system, .accessLinks .system a{}
.accessLinks .blackyellow, .accessLinks .blackyellow a{color:#000000;background-color:#FFFF99}
.accessLinks .whiteblack, .accessLinks .whiteblack a{color:#FFFFFF;background-color:#000000}
.accessLinks .yellowblack,.accessLinks .yellowblack a{color:#FFFF99;background-color:#000000}
.accessLinks .redblue,.accessLinks .redblue a{color:#FF0000;background-color:#0000FF}
.accessLinks .orangeblue,.accessLinks .orangeblue a{color:#FFBF55;background-color:#990099}
.breadCrumbHolder{height:30px;padding:5px}
.breadCrumb{@linkBox@}
.contentWrapper{}
.accessfooter{text-align:center;vertical-align:baseline;height:45px}
.stdfooter{padding:0px 20px}
.stdfooteritem{float:left;margin:0 2px 5px}
.stdfooterpage{display:inline;font-size:14px;float:left;margin-left:10px;margin-right:10px}
.stdfooterright{text-align:right;float:right;margin-right:20px;display:inline}
.stdfooterspacer{float:left;margin:1px 0;padding:10px 20px 0;width:40px}
.navBar{display:none;height:30px}
@emphasis@
@timerAndReader@
.imageWrapper{padding:5px;border:0}
@titleBar@
@rightLogo@
.navBarID a, .filingCabinetLinksHolderID a{text-decoration:none;color:WindowText;background-color:Window;padding:6px;display:block}
.navBarID a:active, .filingCabinetLinksHolderID a:active{text-decoration:none;color:WindowText;background-color:#36E0FF;padding:6px;display:block}
.navBarID a:hover, .filingCabinetLinksHolderID a:hover{text-decoration:none;color:black;background-color:#DDFAFF;padding:6px;display:block}
@linkPlaces@
.initialTextID, .bodyText, .videoSceneSetterID, .hotSpotHolderID, .storyPanelHolderID, .hotTextHolderID{text-align:justify;margin-bottom:10px}
@pictures@
.instructionText{/*  font-style: italic*/}
.questionStemID{margin-bottom:15px}
.optionsHolderID a, .getFeedbackID{color:#0000FF}
.titleHolderID{text-align:left;font-size:110%;font-weight:bold;background:inherit;width:700px}
#titleHolder0{font-size:120%}
.columnHeader{text-align:left;color:WindowText;font-weight:bold}
.iframe{padding:1px;display:block;min-height:100px;border:0}
.pageDiv{color:WindowText;float:left;left:240px;top:97px;text-align:center;margin:5px}
.frontLink{cursor:pointer;font-weight:bold;color:blue}
.blankety_form .button{display:inline}
.listDiv{text-align:left;padding-left:1em}
.listDivNoMark{list-style:none;color:WindowText;text-align:left;padding-left:1em;margin-left:1em}
.listItemDefault{background-position:left center;background-repeat:no-repeat;display:block;margin:0 0 10px;padding-left:25px;vertical-align:text-top}
.listDiv ul{margin:0;padding:0;list-style:none}
.settings_holder{background-repeat:repeat-y}
.setting_option{display:inline}
.set_sep{display:inline}
.invisible{visibility:hidden}
.hidden,.hid_btn{display:none}
.ht_container{margin-bottom:10px;width:99%}
.ht_span_assoc{font-weight:bold}
.ht_span_title{font-weight:bold}
.ht_text{}
.ht_title{}
.listItemComp{background-image:url(images/system/front_full.gif)}
.listItemHalf{background-image:url(images/system/front_half.gif)}
.listItemEmpty{background-image:url(images/system/front_empty.gif)}
.section_title{font-size:1.5em;font-weight:bold;text-align:left;padding-left:1em}
.page_title{font-size:1.2em;font-weight:bold;text-align:left;margin-bottom:2em;padding-left:1em}
.podcast object, .podcast embed{text-align:center}
.text_wrap{text-align:left}
.left_wrap{float:left;padding:3px 3px 0px;margin-bottom:10px;margin-right:10px}
.right_wrap{float:right;padding:0 0 0 10px;margin-bottom:10px;margin-left:10px}
.no_bullets li{list-style:none}
.opt_toolbox{float:right;padding-right:10px}
.clear_all{clear:both}
@choices@
.initialTextID  ul li, .bodyTextID  ul li, .videoSceneSetterID  ul li, .hotSpotHolderID  ul li, .storyPanelHolderID  ul li, .hotTextHolderID ul li{list-style:disc inside}
.textContent{padding:5px;text-align:left}
.textContent ul{padding:0 11px;margin-bottom:10px}
.textContent ul li{list-style:disc outside}
#table1 td{font-size:18px}
#quizreply h3{font-size:large;margin-bottom:10px}
#navBarID #nextLink.hidden{display:block;visibility:hidden}
#navBarID #prevLink.hidden{display:block;visibility:hidden}
)";

constexpr std::string_view kChoices =
    R"(.@list@{margin-left:40px;margin-top:20px;margin-bottom:20px;text-align:left;position:relative}
.@list@ li{margin-top:5px;margin-bottom:5px;padding-top:1px;padding-bottom:4px}
.@list@ li label{padding:1px}
)";

}  // namespace

Lines modAccessFiles::gHTML_STRUCTURE_CSS() {
    Lines choices;
    for (const char* list : {"mcq_ul", "sflwf_ul"}) choices.fill(kChoices, {{"list", list}});
    return rules::readable(filledLines(rules::withShared(kStructure), {{"choices", choices}}));
}
