// Flash: a Flash movie with up to four texts around it.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"
#include "pagetypes/TextsAround.h"
#include "platform/Text.h"
#include "platform/media/SwfHeader.h"

namespace modPage_Flash_Text {
namespace {

ImageSize gWriteHTML_FLASH_TEXT_GetFlashDimensions(const CoursePage& page, const FLASH_TEXTRecord& record, int widest) {
    constexpr ImageSize kWithoutMovie{380, 400};
    if (record.bManualSize != kFalse && record.iFlashWidth > 0 && record.iFlashHeight > 0) {
        return {record.iFlashWidth, record.iFlashHeight};
    }
    const std::string path = files::inside(page.course.source.ImagesUser, text::trim(record.stFlashFile));
    if (!files::exists(path)) return kWithoutMovie;
    const auto [width, height] = swfFrameSize(path);
    if (width == 0 || height == 0) return kWithoutMovie;
    if (width <= widest) return {width, height};
    return {widest, number::toLong(static_cast<double>(widest) / width * height)};
}

}  // namespace

Lines gWriteHTML_FLASH_TEXT(const CoursePage& page, const FLASH_TEXTRecord& record) {
    constexpr std::string_view kScripts = R"js(
<script type="text/javascript" src="../../js/cv_flash.js"></script>
<script type="text/javascript">
    var flashvars = {};
    var params = {};
    params.quality = "best";
    params.scale = "scale";
    params.wmode = "transparent";
    params.allowfullscreen = "false";
    params.allowscriptaccess = "always";
    var attributes = {};
    attributes.id = "flashid";
    attributes.hasCopy = @hasCopy@;
    swfobject.embedSWF("@file@", "flashcontent", "@width@", "@height@", "9.0.0", false, flashvars, params, attributes);
</script>)js";
    const ShownTexts texts(page, record);
    const ImageSize size = gWriteHTML_FLASH_TEXT_GetFlashDimensions(page, record, texts.hasSide() ? 400 : 700);
    CurrentPage parts{.id = "FLASH_TEXT",
                      .alternative = record.stAltContent,
                      .pageScripts = PageScripts::InHead,
                      .start = Start::Plain,
                      .sheet = kPlayerSheet,
                      .content = texts.around(R"(<div id="flashcontent"></div>)")};
    const bool hasCopy = page.course.copies.contains(text::trim(record.stFlashFile));
    parts.head.fill(kScripts, {{"hasCopy", hasCopy ? "true" : "false"},
                               {"file", page.userFile(record.stFlashFile)},
                               {"width", size.Width},
                               {"height", size.Height}});
    return currentPage(page, parts);
}

Lines gWriteHTML_FLASH_TEXT2(const CoursePage& page, const FLASH_TEXTRecord& record) {
    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .alternativeBreaks = FinalBreaks::Drop,
                         .content = accessibleColumn(1, "Flash", kNoVideo)};
    parts.content.addAll(ShownTexts(page, record).underHeadings());
    return accessiblePage(page, parts);
}

}  // namespace modPage_Flash_Text
