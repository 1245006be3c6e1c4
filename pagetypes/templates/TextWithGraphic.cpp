// Text with graphic: a text beside, above, around or over one picture.
#include "catalogue/Orientation.h"
#include "output/Escapes.h"
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"
#include "platform/media/ImageDetails.h"

namespace modPage_TEXTGRAPH {
namespace {

constexpr std::string_view kBeside = R"(
        <div class="txt_graph_content max_width img_@pictureSide@">
        <div class="@pictureSide@_part" >
                @picture@
        </div>
        <div class="@textSide@_part textContent">
                @text@
        </div>
        <div class="clear_all"></div>
        </div>)";

constexpr std::string_view kStacked = R"(
        <div class="txt_graph_content max_width">
        <div class="top_half@topClass@" >
                @top@
        </div>
        <div class="bottom_half@bottomClass@">
                @bottom@
        </div>
        <div class="clear_all"></div>
        </div>)";

constexpr std::string_view kWrapped = R"(
        <div class="txt_graph_content max_width">
        <div class="text_wrap textContent">
                @picture@
                @text@
        </div>
        </div>)";

Lines overlay(const CoursePage& page, const TEXTGRAPHRecord& record, const ImageDetails& size,
              const std::string& text) {
    constexpr std::string_view kOverlay = R"(
        <div class="txt_graph_content max_width">
        <div class="img_overlay" style="width:@width@px;height:@height@px;">
            <img src="@file@" alt="@alt@" />
            <div class="text_div text_bg"  style="background-color: @colour@;@place@height:@height@px;"></div>
            <div class="text_div text_div_content textContent" style="padding-left:10px;@place@">
              @text@
            </div>
        </div>
        </div>)";
    const std::string place = Lines::line(record.iOrientation == TEXT_OVERLAY_RIGHT ? "left:50%;" : "left:0;",
                                          record.iOrientation == TEXT_OVERLAY_FULL ? "width:100%;" : "width:50%;");
    return filledLines(kOverlay, {{"width", size.Width},
                                  {"height", size.Height},
                                  {"file", page.userFile(record.recImage.stFile)},
                                  {"alt", modPage::gWriteOutTagText(record.recImage.stAlt)},
                                  {"colour", modPage::gWriteOutTagText(record.stOverlayColour)},
                                  {"place", place},
                                  {"text", text}});
}

Lines currentContent(const CoursePage& page, const TEXTGRAPHRecord& record) {
    const int orientation = record.iOrientation;
    const std::string text = page.html(record.stText);
    if (orientation >= TEXT_OVERLAY_LEFT) {
        ImageDetails size;
        size.ReadImageInfo(files::inside(page.course.folders.ImagesUser, text::trim(record.recImage.stFile)));
        if (size.Width > 0 && size.Height > 0) return overlay(page, record, size, text);
    }
    // Without a picture of known size to lie on, a text stands by itself.
    if (orientation >= TEXT_WRAP_RIGHT) {
        const char* const side = orientation == TEXT_WRAP_RIGHT ? "left_wrap" : "right_wrap";
        return filledLines(kWrapped, {{"picture", page.picture(record.recImage, {}, side)}, {"text", text}});
    }
    const std::string picture = page.pictureOrNotice(record.recImage);
    if (orientation == TEXT_ON_BOTTOM) {
        return filledLines(kStacked,
                           {{"topClass", ""}, {"top", picture}, {"bottomClass", " textContent"}, {"bottom", text}});
    }
    if (orientation == TEXT_ON_TOP) {
        return filledLines(kStacked,
                           {{"topClass", " textContent"}, {"top", text}, {"bottomClass", ""}, {"bottom", picture}});
    }
    const bool textOnRight = orientation == TEXT_ON_RIGHT;
    return filledLines(kBeside, {{"pictureSide", textOnRight ? "left" : "right"},
                                 {"textSide", textOnRight ? "right" : "left"},
                                 {"picture", picture},
                                 {"text", text}});
}

// The cells of a classic page, which knows no text around or over its picture.
std::string_view classicCells(int orientation) {
    if (orientation == TEXT_ON_RIGHT) {
        return R"(
<td width="0" valign="top" align="left">@picture@</td><td width="30">
<br>
<img width="34" height="1" src="../../images/system/space.gif"></td><td width="*" valign="top" align="left">
@text@
<br>
<img width="200" height="1" src="../../images/system/space.gif"></td>)";
    }
    if (orientation == TEXT_ON_BOTTOM) {
        return R"(
<td>@picture@
<br>
<img width="34" height="1" src="../../images/system/space.gif">
@text@
<br>
<img width="200" height="1" src="../../images/system/space.gif"></td>)";
    }
    if (orientation == TEXT_ON_TOP) {
        return R"(
<td><img width="34" height="1" src="../../images/system/space.gif">
@text@
<br>
@picture@
<br>
<img width="200" height="1" src="../../images/system/space.gif"></td>)";
    }
    return R"(
<td width="*" valign="top">
@text@</td><td width="4%">
<br>
<img width="34" height="1" src="../../images/system/space.gif"></td><td width="*" valign="top" align="left">
@picture@
</td>)";
}

}  // namespace

Lines new_gWriteHTML_TEXT_AND_GRAPHICS(const CoursePage& page, const TEXTGRAPHRecord& record) {
    CurrentPage parts{.id = "TextGraph",
                      .alternative = record.stAltContent,
                      .sheet = "cv_textgraphic.css",
                      .content = currentContent(page, record)};
    if (record.iOrientation < TEXT_OVERLAY_LEFT) {
        parts.onLoad = modPage::gWriteHTML_WriteOutImageEffects(parts.head, effectOf(record.recImage));
    }
    parts.head.add(R"(<style type="text/css">.img_overlay .textContent ul{padding: 0 16px;}</style>)");
    return currentPage(page, parts);
}

Lines gWriteHTML_TEXT_AND_GRAPHICS2(const CoursePage& page, const TEXTGRAPHRecord& record) {
    return accessiblePage(page, {.sound = record.stAudio,
                                 .alternative = record.stAltContent,
                                 .content = accessiblePictureAndText(page, record.recImage, record.stText)});
}

Lines gWriteHTML_TEXT_AND_GRAPHICS(const CoursePage& page, const TEXTGRAPHRecord& record) {
    constexpr std::string_view kContent = R"(
<td width="@width@">
<table border="0" cellspacing="0" cellpadding="0" id="table2">
<tr>
@cells@
</tr>
</table>
</td>)";
    const FinalBreaks breaks = record.iOrientation == TEXT_ON_TOP ? FinalBreaks::Keep : FinalBreaks::Drop;
    const Lines cells =
        filledLines(classicCells(record.iOrientation),
                    {{"picture", page.pictureOrNotice(record.recImage)},
                     {"text", R"(<div class="mainText" >)" + page.html(record.stText, breaks) + "</div>"}});
    ClassicPage parts{.sound = record.stAudio, .margin = 100};
    parts.onLoad = modPage::gWriteHTML_WriteOutImageEffects(parts.effects, effectOf(record.recImage));
    parts.content.fill(kContent, {{"width", page.course.backgrounds.iTopWidth - parts.margin}, {"cells", cells}});
    return classicPage(page, parts);
}

}  // namespace modPage_TEXTGRAPH
