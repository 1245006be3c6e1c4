// Jukebox: a page with a media player, the player's list, and a caption file for each item with subtitles.
#include "catalogue/Orientation.h"
#include "pagetypes/Frames.h"
#include "pagetypes/MediaLists.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

namespace modPage_JUKEBOX {
namespace {

constexpr std::string_view kScripts = R"js(
<script type="text/javascript" src="../../js/cv_flash.js"></script>
        <script type="text/javascript">
            var flashvars = {};
            flashvars.xmlpath = '@list@';
            var params = {};
            params.scale = "noscale";
            params.salign = "tl";
            params.wmode = "transparent";
            params.allowfullscreen = "true";
            params.base = ".";
            var attributes = {};
            attributes.id = "flash_content";
            attributes.name = "flash_content";
            swfobject.embedSWF("../../images/flash/MediaPlayer.swf", "flash_content", "364", "@height@", "9.0.0", false, flashvars, params, attributes);
        </script>)js";

std::string_view arrangement(int orientation) {
    if (orientation == TEXT_ON_BOTTOM) {
        return R"(
        <div class="txt_graph_content textContent">
        <div class="top_half">
                @player@
        </div>
        <div class="bottom_half textContent">
                @text@
        </div>)";
    }
    if (orientation == TEXT_ON_TOP) {
        return R"(
        <div class="txt_graph_content textContent">
        <div class="top_half textContent">
                @text@
        </div>
        <div class="bottom_half">
                @player@
        </div>)";
    }
    if (orientation == TEXT_WRAP_RIGHT || orientation == TEXT_WRAP_LEFT) {
        return R"(
        <div class="txt_graph_content textContent">
        <div class="text_wrap textContent">
                <div class="@playerSide@_wrap">@player@</div>
                @text@
        </div>)";
    }
    return R"(
        <div class="txt_graph_content max_width textContent img_@playerSide@">
        <div class="@playerSide@_part">
                @player@
        </div>
        <div class="@textSide@_part">
                @text@
        </div>)";
}

void addPodcast(Lines& list, const CoursePage& page, const JUKEBOXItemRecord& item) {
    const Project& project = page.project();
    const auto& all = project.arrJUKEBOXItems;
    const int position = static_cast<int>(items::find(all, item.iOwner, item.iOrder) - &all[1]) + 1;
    const auto pictures = items::of(project.arrJUKEBOXPictures, position);
    list.add(R"(<media_item type = "audio" width = "320" height = "240">)");
    list.add("        <audio_path>", page.userFile(item.stPath), "</audio_path>");
    if (!item.stThumbnail.empty()) {
        list.add("        <thumbpath>", page.userFile(item.stThumbnail), "</thumbpath>");
    } else if (!pictures.empty()) {
        list.add("        <image_path>", page.userFile(pictures[1].stImageFile), "</image_path>");
    }
    for (const JUKEBOXPictureRecord& picture : pictures) {
        list.add(R"(        <image_path begin=")", gJukebox_TimeText(picture.lngOccursAt), R"(.00">)",
                 page.userFile(picture.stImageFile), "</image_path>");
    }
}

void addVideo(Lines& list, const CoursePage& page, const JUKEBOXItemRecord& item) {
    constexpr std::string_view kVideo = R"(
<media_item type = "video" width = "@width@"  height = "@height@">
                   <thumbpath>@thumbnail@</thumbpath>
        <path>@path@</path>)";
    VideoEmbedInfo video = videoOf(page, item.stPath);
    if (!item.stThumbnail.empty()) video.stThumbnailUrl = page.userFile(item.stThumbnail);
    list.fill(kVideo, {{"width", video.sngWidth},
                       {"height", video.sngHeight},
                       {"thumbnail", listText(video.stThumbnailUrl)},
                       {"path", listText(video.stVideoUrl)}});
}

void gWriteHTML_JUKEBOX_MediaItem(Lines& list, const CoursePage& page, const JUKEBOXItemRecord& item,
                                  const std::string& captionFile) {
    (item.iMediaType == JUKEBOX_PODCAST ? addPodcast : addVideo)(list, page, item);
    if (!captionFile.empty()) list.add("        <caption_path>", listAddress(page, captionFile), "</caption_path>");
    const std::string transcript =
        modPage::gWriteHTML_DoRTFtoHTML(item.stTranscript, "#000000", FinalBreaks::Drop, FontTags::Keep);
    list.add("        <tip>", listText(item.stToolTip), "</tip>");
    list.add("        <transcript>", text::isBlank(transcript) ? "" : listData("<p> " + transcript + " </p>"),
             "</transcript>");
    list.add("    </media_item>");
}

}  // namespace

PageFiles gWriteHTML_JUKEBOX(const CoursePage& page, const JUKEBOXRecord& record) {
    const auto playlist = page.items(page.project().arrJUKEBOXItems);
    const bool playerOnLeft = record.iOrientation == TEXT_ON_RIGHT || record.iOrientation == TEXT_WRAP_RIGHT;
    CurrentPage parts{
        .id = "JUKEBOX", .sound = record.stAudio, .soundAs = Sound::Player, .pageScripts = PageScripts::InHead};
    parts.head.fill(kScripts,
                    {{"list", listAddress(page, page.fileName(".xml"))}, {"height", playlist.count() > 1 ? 370 : 300}});
    parts.content.fill(arrangement(record.iOrientation), {{"player", playerPlaceholder("flash_content")},
                                                          {"text", page.html(record.stText)},
                                                          {"playerSide", playerOnLeft ? "left" : "right"},
                                                          {"textSide", playerOnLeft ? "right" : "left"}});
    parts.content.add(R"(        <div class="clear_all"></div></div>)");

    PageFiles files = currentPage(page, parts);
    Lines list;
    list.add(kXmlDeclaration);
    list.addText("\n<player>");
    for (int i = 1; i <= playlist.count(); ++i) {
        const bool hasCaptions = !text::isBlank(playlist[i].stSubtitles);
        const std::string captionFile = hasCaptions ? page.fileName(Lines::line("_cap", i, ".xml")) : "";
        gWriteHTML_JUKEBOX_MediaItem(list, page, playlist[i], captionFile);
        if (hasCaptions) files.lists.push_back({captionFile, subs2caption(playlist[i].stSubtitles)});
    }
    list.add("</player>");
    files.lists.push_back({page.fileName(".xml"), list});
    return files;
}

}  // namespace modPage_JUKEBOX
