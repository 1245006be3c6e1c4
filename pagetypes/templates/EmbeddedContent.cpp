// Embedded content: pasted HTML, such as a video player, with up to four texts around it.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"
#include "pagetypes/TextsAround.h"
#include "pagetypes/VideoEmbed.h"
#include "platform/Text.h"

namespace modPage_YOUTUBE {
namespace {

std::string gWriteHTML_YOUTUBE_Output(const YOUTUBERecord& record) {
    return gYouTube_CheckEmbedCode(record.stEmbedCode) ? text::trim(record.stEmbedCode)
                                                       : "[Invalid Object Code Entered]";
}

}  // namespace

Lines gWriteHTML_YOUTUBE(const CoursePage& page, const YOUTUBERecord& record) {
    return currentPage(page, {.id = "EMBED",
                              .pageScripts = PageScripts::InHead,
                              .start = Start::Plain,
                              .beforeStyles = filledLines(R"(<link rel="stylesheet" href="../../module.css">)"),
                              .content = ShownTexts(page, record).around(gWriteHTML_YOUTUBE_Output(record))});
}

Lines gWriteHTML_YOUTUBE2(const CoursePage& page, const YOUTUBERecord& record) {
    return accessiblePage(page, {.sound = record.stAudio,
                                 .alternative = record.stAltContent,
                                 .content = ShownTexts(page, record).underHeadings()});
}

}  // namespace modPage_YOUTUBE
