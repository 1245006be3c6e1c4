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

// The positions of the page's items among all, in display order: pictures know their item by that number.
std::vector<int> playlistOf(const CoursePage& page) {
    const auto& all = page.project().arrJUKEBOXItems;
    std::vector<int> positions;
    for (int position = 1; position <= all.count(); ++position) {
        if (all[position].iOwner == page.record) positions.push_back(position);
    }
    std::ranges::stable_sort(positions, {}, [&](int position) { return all[position].iOrder; });
    return positions;
}

void addPodcast(Lines& list, const CoursePage& page, const JUKEBOXItemRecord& item,
                const Records<JUKEBOXPictureRecord>& pictures) {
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

void gWriteHTML_JUKEBOX_MediaItem(Lines& list, const CoursePage& page, int position, const std::string& captionFile) {
    const JUKEBOXItemRecord& item = page.project().arrJUKEBOXItems[position];
    if (item.iMediaType == JUKEBOX_PODCAST) {
        addPodcast(list, page, item, items::of(page.project().arrJUKEBOXPictures, position));
    } else {
        addVideo(list, page, item);
    }
    if (!captionFile.empty()) list.add("        <caption_path>", listAddress(page, captionFile), "</caption_path>");
    const std::string transcript =
        modPage::gWriteHTML_DoRTFtoHTML(item.stTranscript, "#000000", FinalBreaks::Drop, FontTags::Keep);
    list.add("        <tip>", listText(item.stToolTip), "</tip>");
    list.add("        <transcript>", text::isBlank(transcript) ? "" : listData("<p> " + transcript + " </p>"),
             "</transcript>");
    list.add("    </media_item>");
}

// The caption files, and last the player's list that names them.
std::vector<PageFiles::List> listsOf(const CoursePage& page, const std::vector<int>& playlist) {
    std::vector<PageFiles::List> lists;
    Lines list;
    list.add(kXmlDeclaration);
    list.addText("\n<player>");
    int number = 0;
    for (const int position : playlist) {
        ++number;
        const std::string& subtitles = page.project().arrJUKEBOXItems[position].stSubtitles;
        const std::string captionFile =
            text::isBlank(subtitles) ? "" : page.fileName(Lines::line("_cap", number, ".xml"));
        gWriteHTML_JUKEBOX_MediaItem(list, page, position, captionFile);
        if (!captionFile.empty()) lists.push_back({captionFile, subs2caption(subtitles)});
    }
    list.add("</player>");
    lists.push_back({page.fileName(".xml"), list});
    return lists;
}

}  // namespace

PageFiles gWriteHTML_JUKEBOX(const CoursePage& page, const JUKEBOXRecord& record) {
    const std::vector<int> playlist = playlistOf(page);
    const bool playerOnLeft = record.iOrientation == TEXT_ON_RIGHT || record.iOrientation == TEXT_WRAP_RIGHT;
    CurrentPage parts{.id = "JUKEBOX", .pageScripts = PageScripts::InHead, .sheet = kPlayerSheet};
    parts.head.fill(kScripts,
                    {{"list", listAddress(page, page.fileName(".xml"))}, {"height", playlist.size() > 1 ? 370 : 300}});
    parts.content.fill(arrangement(record.iOrientation), {{"player", playerPlaceholder("flash_content")},
                                                          {"text", page.html(record.stText)},
                                                          {"playerSide", playerOnLeft ? "left" : "right"},
                                                          {"textSide", playerOnLeft ? "right" : "left"}});
    parts.content.add(R"(        <div class="clear_all"></div></div>)");

    PageFiles files = currentPage(page, parts);
    files.lists = listsOf(page, playlist);
    return files;
}

}  // namespace modPage_JUKEBOX
