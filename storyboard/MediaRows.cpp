// The rows of the pages that play something. Files stand by their names, embed codes as plain text.
#include <algorithm>
#include <array>

#include "catalogue/ChoiceLabels.h"
#include "catalogue/PageStyles.h"
#include "media/items/Playlist.h"
#include "platform/Text.h"
#include "storyboard/Templates.h"

namespace storyboard {
namespace {

constexpr std::array kJukeboxMedia{"Podcast", "Video", "Embed"};                // by JukeboxMediaType
constexpr std::array kTimelineMedia{"", "Podcast", "Video", "Image", "Embed"};  // by TimelineMediaType

void addTextsAround(Rows& rows, const TextsAround& page) {
    rows.rich("Text (Top)", page.stTextTop);
    rows.rich("Text (Left)", page.stTextLeft);
    rows.rich("Text (Right)", page.stTextRight);
    rows.rich("Text (Bottom)", page.stTextBottom);
}

// The name of a file, an address or an embed code.
void addSource(Rows& rows, std::string label, const std::string& source) {
    if (source.find_first_of("</") != std::string::npos) return rows.plain(std::move(label), source);
    rows.file(std::move(label), source);
}

void addPodcastPictures(Rows& rows, const Records<JUKEBOXPictureRecord>& pictures) {
    int number = 0;
    for (const JUKEBOXPictureRecord& picture : pictures) {
        if (text::isBlank(picture.stImageFile) && text::isBlank(picture.stCaption)) continue;
        rows.picture(numbered("Picture ", ++number), picture.stImageFile, picture.stCaption);
        rows.plain("Occurs At", std::to_string(picture.lngOccursAt) + " s");
        rows.plain("Caption", picture.stCaption);
    }
}

bool isBlankItem(const JUKEBOXItemRecord& item) {
    return text::isBlank(item.stPath + item.stSubtitles + item.stThumbnail + item.stToolTip) &&
           isBlankText(item.stTranscript);
}

bool isBlankItem(const TIMELINEItemRecord& event) {
    return text::isBlank(event.stTitle + event.stToolTip + event.stMediaSource) && isBlankText(event.stBody);
}

void addMedium(Rows& rows, const TIMELINEItemRecord& event) {
    if (event.iMediaType == TIMELINE_NONE) return;
    rows.choice("Media", kTimelineMedia, event.iMediaType);
    if (event.iMediaType == TIMELINE_IMAGE) return rows.picture("Image", event.stMediaSource);
    addSource(rows, "Source", event.stMediaSource);
    if (event.iMediaType == TIMELINE_PODCAST) rows.picture("Picture", event.stPodcastImage);
}

}  // namespace

void addFields(Rows& rows, const MOVIERecord& page, const Owner&) {
    rows.file("Video File", page.stVideoFile);
    rows.rich("Text", page.stText);
}

void addFields(Rows& rows, const FLASHRecord& page, const Owner&) {
    rows.file("Flash File", page.stFlashFile);
    rows.rich("Text", page.stText);
    rows.file("Audio File", page.stText3);
}

void addFields(Rows& rows, const FLASH_TEXTRecord& page, const Owner&) {
    rows.file("Flash File", page.stFlashFile);
    rows.choice("Vertical Alignment", kVerticalAlignments, page.iVAlign);
    rows.choice("Horizontal Alignment", kHorizontalAlignments, page.iAlign);
    if (page.bManualSize != kFalse) {
        rows.plain("Width", std::to_string(page.iFlashWidth));
        rows.plain("Height", std::to_string(page.iFlashHeight));
    }
    addTextsAround(rows, page);
}

void addFields(Rows& rows, const YOUTUBERecord& page, const Owner&) {
    rows.plain("Video stream", page.stEmbedCode);
    addTextsAround(rows, page);
}

void addFields(Rows& rows, const JUKEBOXRecord& page, const Owner& owner) {
    const Project& project = owner.project;
    rows.rich("Text", page.stText);
    int number = 0;
    for (const JUKEBOXItemRecord& item : owner.items(&Project::arrJUKEBOXItems)) {
        if (isBlankItem(item)) continue;
        addSource(rows, numbered("Item ", ++number), item.stPath);
        rows.choice("Type", kJukeboxMedia, item.iMediaType);
        const int position = modPage_JUKEBOX::findinsub_jukebox(owner.record, item.iOrder, project.arrJUKEBOXItems);
        addPodcastPictures(rows, items::of(project.arrJUKEBOXPictures, position));
        rows.rich("Transcript", item.stTranscript);
        rows.plain("Subtitles", item.stSubtitles);
        rows.picture("Thumbnail Image", item.stThumbnail);
        rows.plain("Tooltip Text", item.stToolTip);
    }
    rows.choice("Text and Graphic Orientation", garrPageOrientations, page.iOrientation);
}

void addFields(Rows& rows, const TIMELINERecord& page, const Owner& owner) {
    rows.rich("Introduction", page.stText);
    Records<TIMELINEItemRecord> events = owner.items(&Project::arrTIMELINEItems);
    std::ranges::stable_sort(events, {}, &TIMELINEItemRecord::dblPosition);
    int count = 0;
    for (const TIMELINEItemRecord& event : events) {
        if (isBlankItem(event)) continue;
        rows.plain(numbered("Event ", ++count), "Position " + number::toText(event.dblPosition));
        rows.plain("Title", event.stTitle);
        rows.plain("Tooltip", event.stToolTip);
        rows.rich("Body", event.stBody);
        addMedium(rows, event);
    }
    rows.choice("Timeline Type", std::array{"Linear", "Ordered"}, page.iOption);
}

}  // namespace storyboard
