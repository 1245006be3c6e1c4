// standard.css: the look of the pages in the design's own colours.
#include "publish/styles/Rules.h"
#include "publish/styles/StyleSheets.h"

namespace {

constexpr std::string_view kStandard =
    R"(.accessibility{position:absolute;left:-1000px;top:-1000px;overflow:hidden;padding:0;margin:0}
.accessibility a{text-decoration:underline}
.accessibility a:hover{text-decoration:underline}
.ovAccessLinks{display:none;background-position:center top;background-repeat:no-repeat}
.ovAccessLinks .bottom{background-position:center bottom}
.ovAccessLinks .content{background-repeat:repeat-y}
.ovNavBar{display:none}
.ovaccessfooter{display:none}
.ovstdfooter{background-image:url('images/system/@bottom@');background-repeat:no-repeat;padding-top:15px}
.ovBannerHeader h1{display:none}
.stdbreadcrumbholder{background-image:url('images/system/@repeat@');display:none}

.stdbodyleft{float:left;padding:0 5px;width:44%}
.stdbodyright{float:right;padding:0 5px;width:44%}
.stdbodyleft .form{text-align:left;margin-left:10px}
.stdimageLeft{float:left;margin-top:10px}
.stdimgbodyright{text-align:justify;width:100%}
.imgtxtright{text-align:justify;padding:0 5px}
.ov_ht_span_assoc,.ov_ht_span_title{display:none}
.ovListDiv{float:left;width:45%}
.ovMenuBody{float:left;width:45%;margin-left:5px}
.slider_image{visibility:hidden}
.ov_ht_header{background:#ffc url(images/system/bullet.png) no-repeat left center;cursor:pointer;padding-left:30px}

.ht_content{float:left}
.ht_display{position:absolute;z-index:999;text-align:left}
.ov_ht_text{display:none;position:absolute}
.ht_selected{background-color:#cfc}
.yui3-dd-proxy{text-align:left}
#ilegend{border:0}
#dd-container{width:100%}
#dd-answers{float:right;width:175px}
#dd-answers .alist{list-style:none;margin:0;padding:0}
#dd-answers .alist li{background-color:#edff9f;border:1px solid #cdcdcd;margin:2px;cursor:move}
#dd-buckets{float:left;width:535px}
#dd-buckets ul{width:100%;height:100%;list-style:none;margin:0;padding:0}
#dd-buckets ul li{border:1px solid #cdcdcd;cursor:move}
#dd-form{margin-right:5px;margin-top:20px}
.yui3-widget-bd .assoc_title{display:none}

#dd-form #feedback{text-align:left}
.dd-heading{font-weight:bold;font-size:medium;background-color:#00aeef;text-align:center;cursor:default}
.bucket-third-width{width:185px}
.bucket-third-height{height:200px}
.bucket-half-width{width:250px}
.bucket-half-height{height:400px}
.text{text-align:justify;padding:5px;clear:both}
.hidden{display:none}
.fd_correct{padding:0;margin:0}
.fd_incorrect{padding:0;margin:0}
.dd_row{float:left;width:100%;height:15px}
.no-border{border:0}
.settings_div{display:none}
#soundLink{display:none}
.img_overlay img,div{padding:0;margin:0}
.txt_graph_content .side_div{top:0}
.txt_graph_content .left_side{float:left;padding-right:5px}

.txt_graph_content .right_side{float:left;padding-left:5px}
.txt_graph_content .top_half{text-align:left;margin-bottom:10px}
.txt_graph_content .bottom_half{text-align:left;margin-top:10px}
.img_overlay{position:relative}
.img_overlay .text_div{width:50%;top:0;left:0}
.img_overlay .text_bg{position:absolute;background-color:#9ecfed;opacity:0.7;filter:alpha(opacity=70)}
.img_overlay .text_div_content{position:absolute;z-index:1}
.image_wrap{text-align:left;margin-bottom:10px}
.image_wrap .left{float:left}
.image_wrap .right{float:right}
.click_graph{padding:0}
.click_graph .left_side{float:left;width:48%}
.click_graph .right_side{float:right;width:48%}

.click_graph #desc_panel{text-align:left}
#feedback_panel{margin-top:10px;text-align:left}
.mcq_ul input{display:none}
.sflwf_ul input{display:none}
.stbodyleft .form{text-align:left;padding-left:10px}
#msg_box{display:none}
.stylise_radio{position:absolute;left:-30px;margin-right:5px}
.stylise_checkbx{position:absolute;left:-30px;margin-right:5px}
.text_wrap ul li{list-style:disc inside}
.yui3-accordion{position:relative;width:710px;margin:5px 10px;margin-left:0;text-align:left}
.yui3-accordion .yui3-accordion-item{color:#004c6d;margin-bottom:5px}
.yui3-accordion .yui3-accordion-item .yui3-accordion-item-hd{background-color:#ffc;color:#000;cursor:pointer;padding:5px}

.yui3-accordion-hidden{border:inherit!important;height:inherit!important;width:inherit!important;padding:inherit!important;left:inherit!important;overflow:inherit!important;visibility:inherit!important}
.yui3-accordion-hidden .yui3-accordion-item .yui3-accordion-item-bd{display:none}
.yui3-accordion-hidden .yui3-accordion-item .yui3-accordion-item-hd{cursor:wait}
.yui3-accordion .yui3-accordion-item .yui3-accordion-item-bd{color:#000;padding:0 10px 0 37px;margin:5px 0}
.yui3-accordion .yui3-accordion-item .yui3-accordion-item-bd ul li{list-style:disc inside;padding:0 10px 0 37px}
.yui3-accordion-item-active .yui3-accordion-item-hd{background-color:#cfc!important}
.yui3-accordion-item .acc_icon{background:url(images/system/bullet.png) no-repeat left top;display:inline-block;margin:0 5px;padding-left:28px}

.yui3-js-enabled .yui3-overlay-loading{position:absolute;top:-1000em;left:-1000em}
.yui3-overlay-content{background-color:#fff;border:1px solid #000;border-radius:15px;box-shadow:20px 20px 10px -10px #919191;padding:3px}
.yui3-overlay-content .yui3-widget-hd{text-align:right}
.yui3-overlay-content .yui3-widget-bd{background-color:#fff;border-radius:15px;padding:5px;text-align:left}
.yui3-overlay-content .yui3-widget-ft{background-color:#fff;border:2px solid #0a0;padding:5px}
.yui3-overlay-content .yui3-widget-close{background-color:#819ff7;border-radius:40px;color:#fff;font-weight:bolder;cursor:pointer}

.overlay-example{position:relative;padding:5px}
.overlay-example button,.overlay-example label,.overlay-example select,.overlay-example input{margin-right:1px}
.overlay-example select.needs-shim{width:100%}
.overlay-example .filler{color:#999}
.sel_area{cursor:pointer}
#show{margin-right:5px}
#x,#y{width:3em}
.txt_graph_content ul li{list-style:disc inside}
@boards@
#dd-buckets>div>h2{border-radius:60px 60px 10px 10px;font-weight:bolder;background-color:#d1d1d1}
.yui3-dd-proxy{background-image:url(images/system/boards/cork/blue_pin.gif);background-repeat:no-repeat;padding:25px 20px 10px 10px}
.board ul{min-height:100px}
.dd_cans{background-color:#dfd!important}
.dd_wans{background-color:#fd8d8e!important}
.explain{display:none}
.dd-altcontainer{display:none}
.columnHeader{display:none}
iframe{background:transparent;min-height:450px}
#altflashmenu{display:none}
.img_right .left_part{overflow:hidden;text-overflow:ellipsis;text-align:left}

.img_right .right_part{float:right;margin-left:5px}
.img_left .right_part{overflow:hidden;text-overflow:ellipsis;text-align:left}
.img_left .left_part{float:left;margin-right:5px}
.alt_content{display:none}
.display_holder{position:relative;display:none}
.display_holder .dis_item{position:absolute;left:0;top:0;visibility:hidden}
.click_graph #desc_panel .assoc_title{display:none}
)";

// A board of a drag-and-drop page is three rows: top bar, board and bottom bar. Each row paints its right edge, and its
// middle part the rest.
constexpr std::string_view kBoard = R"(.@board@ p{padding:0;margin:0}
.@board@{float:left;margin:5px}
.@board@ .b_top,.@board@ .b_top .middle{height:12px}
.@board@ .b_bottom,.@board@ .b_bottom .middle{height:@sill@px;overflow:hidden}
.@board@ .b_cont .middle{margin:0 12px}
.@board@ .b_cont .left{float:left;width:12px;height:100%}
.@board@ .b_cont .right{float:right;width:12px;height:100%}
)";

// The pin is important, so that the colour of a judged item leaves it in its place.
constexpr std::string_view kItems =
    R"(.@board@ ul li{padding:25px 20px 10px 10px;background-color:@paper@;background-image:url(images/system/boards/@pins@/blue_pin.gif)!important;background-position:left top;background-repeat:no-repeat}
)";

constexpr std::string_view kCork = R"(.corkboard .b_top{background:url(@folder@cork-tr.jpg) no-repeat right top}
.corkboard .b_top .middle{background:url(@folder@cork-tl.jpg) no-repeat left top;margin-left:0}
.corkboard .board{background:url(@folder@cork-mr.jpg) repeat-y right top}
.corkboard .board .middle{background:url(@folder@cork-ml.jpg) repeat-y left top;margin-left:0}

.corkboard .b_bottom{background:url(@folder@cork-br.jpg) no-repeat right top}
.corkboard .b_bottom .middle{background:url(@folder@cork-bl.jpg) no-repeat left top;margin-left:0}
.corkboard ul li{margin-left:14px;margin-right:14px}
)";

constexpr std::string_view kFramed = R"(.@board@ .b_cont{background-color:@colour@;border:1px solid #555}
)";

constexpr std::string_view kTextured = R"(.@board@ .b_cont{background:url(images/system/boards/@board@/@picture@)}
)";

// One row of a board of nine pictures.
constexpr std::string_view kWindowRow =
    R"(.@board@ .@row@{background:url(@pictures@l.jpg) @sides@ left top,url(@pictures@r.jpg) @sides@ right top #ffc658}
.@board@ .@row@ .middle{background:#ffc658 url(@pictures@m.jpg)}
)";

class Boards {
  public:
    Boards() {
        cork();
        framed("boardwhite", "#fff");
        items("boardwhite", "#eee", "cork");
        framed("boardblack", "#000");
        items("boardblack", "#888", "cork");
        framed("boardblue", "#03c");
        rules.add(".borderless .b_bottom{display:none}");
        rules.add(".borderless .b_top{display:none}");
        rules.add(".borderless .yui3-dd-drop{padding:7px 0!important}");
        rules.add();
        for (const char* board : {"bubbles", "marble"}) textured(board, "repeat.jpg");
        for (const char* board : {"dots", "grass", "leopard"}) textured(board, "repeat.gif");
        items("boardblue", "#fff", "cork");
        for (const char* board : {"window-cartoon", "window"}) window(board);
    }
    Lines rules;

  private:
    void shape(std::string_view board, int sill) { rules.fill(kBoard, {{"board", board}, {"sill", sill}}); }
    void items(std::string_view board, std::string_view paper, std::string_view pins) {
        rules.fill(kItems, {{"board", board}, {"paper", paper}, {"pins", pins}});
        rules.add();
    }
    void cork() {
        shape("corkboard", 12);
        rules.add();
        rules.fill(kCork, {{"folder", "images/system/boards/cork/"}});
        items("corkboard", "#FFF", "cork");
    }
    void framed(std::string_view board, std::string_view colour) {
        shape(board, 22);
        rules.fill(kFramed, {{"board", board}, {"colour", colour}});
    }
    void textured(std::string_view board, std::string_view picture) {
        shape(board, 12);
        rules.fill(kTextured, {{"board", board}, {"picture", picture}});
        items(board, "#FFF", board);
    }
    void window(std::string_view board) {
        const auto row = [&](std::string_view name, std::string_view letter, std::string_view sides) {
            const std::string pictures = Lines::line("images/system/boards/", board, "/window-", letter);
            rules.fill(kWindowRow, {{"board", board}, {"row", name}, {"pictures", pictures}, {"sides", sides}});
        };
        shape(board, 22);
        row("b_top", "t", "no-repeat");
        rules.add();
        row("board", "m", "repeat-y");
        row("b_bottom", "b", "no-repeat");
        items(board, "#FFF", board);
    }
};

}  // namespace

Lines modAccessFiles::gHTML_STANDARD_CSS(const BackgroundFiles& backgrounds) {
    return rules::compact(filledLines(
        kStandard,
        {{"bottom", backgrounds.stBottomFile}, {"repeat", backgrounds.stRepeatFile}, {"boards", Boards().rules}}));
}
