#include "media/items/Playlist.h"

#include <algorithm>
#include <limits>

#include "catalogue/VideoAddresses.h"
#include "document/pages/PageItems.h"
#include "pagetypes/VideoEmbed.h"
#include "platform/Text.h"

namespace modPage_JUKEBOX {
namespace {

int gJukebox_NextOrder(int owner, const Records<JUKEBOXItemRecord>& items) {
    int next = 1;
    for (const JUKEBOXItemRecord& item : items) {
        if (item.iOwner == owner) next = std::max(next, item.iOrder + 1);
    }
    return next;
}

std::string catalogueTitle(const JUKEBOXItemRecord& video) {
    if (!text::isBlank(video.stToolTip)) return text::trim(video.stToolTip) + " (CV Embed Video)";
    const std::string title = gVideo_GetEmbedValue(video.stPath, "kq_title");
    return title.empty() ? "CV Embed Video" : title;
}

PlaylistRow DoPopSub_JUKEBOX_ListItems(const JUKEBOXItemRecord& item) {
    if (item.iMediaType == JUKEBOX_PODCAST) return {item.stPath, "Podcast"};
    if (item.iMediaType == JUKEBOX_EMBED) return {item.stPath, "Embed"};
    if (item.iMediaType != JUKEBOX_VIDEO) return {item.stPath, "[UNKNOWN]"};
    if (item.stPath.find(kVideoCatalogue) == std::string::npos) return {item.stPath, "Local FLV"};
    return {catalogueTitle(item), "CVTV Video"};
}

}  // namespace

int findinsub_jukebox(int owner, int order, const Records<JUKEBOXItemRecord>& items) {
    const JUKEBOXItemRecord* const item = items::find(items, owner, order);
    return item ? static_cast<int>(item - &items[1]) + 1 : 0;
}

std::vector<PlaylistRow> DoPopSub_JUKEBOX(int owner, const Records<JUKEBOXItemRecord>& items) {
    std::vector<PlaylistRow> rows;
    for (int order = 1; const JUKEBOXItemRecord* const item = items::find(items, owner, order); ++order) {
        rows.push_back(DoPopSub_JUKEBOX_ListItems(*item));
    }
    return rows;
}

JukeboxItem itemAt(int position, const Records<JUKEBOXItemRecord>& items,
                   const Records<JUKEBOXPictureRecord>& pictures) {
    JukeboxItem copy{items[position]};
    for (const JUKEBOXPictureRecord& picture : pictures) {
        if (picture.iOwner == position) copy.pictures.append(picture);
    }
    return copy;
}

void storeItem(JukeboxItem edited, int owner, int position, Records<JUKEBOXItemRecord>& items,
               Records<JUKEBOXPictureRecord>& pictures) {
    const int order = position == 0 ? gJukebox_NextOrder(owner, items) : items[position].iOrder;
    const Integer newPosition = number::toInteger(items.count() + (position == 0));
    if (position != 0) DoSingleDeleteSUB_JUKEBOX(position, items, pictures);
    items::insert(items, std::move(edited.item), owner, order);
    for (JUKEBOXPictureRecord& picture : edited.pictures) {
        picture.iOwner = newPosition;
        pictures.append(std::move(picture));
    }
}

void gJukebox_OrderPictures(Records<JUKEBOXPictureRecord>& pictures) {
    std::vector<JUKEBOXPictureRecord*> timed;
    for (JUKEBOXPictureRecord& picture : pictures) {
        picture.iOrder = 0;
        if (picture.lngOccursAt >= 0) timed.push_back(&picture);
    }
    std::ranges::stable_sort(timed, {}, &JUKEBOXPictureRecord::lngOccursAt);
    for (auto first = timed.begin(); first != timed.end();) {
        const auto later =
            std::ranges::upper_bound(timed, (*first)->lngOccursAt, {}, &JUKEBOXPictureRecord::lngOccursAt);
        std::rotate(first, first + 1, later);
        first = later;
    }
    int order = 0;
    for (JUKEBOXPictureRecord* picture : timed) picture->iOrder = number::toInteger(++order);
}

std::optional<Long> typedSeconds(const std::string& typed) {
    if (typed.find_first_not_of("0123456789") != std::string::npos) return {};
    const std::optional<double> seconds = number::parse("0" + typed);
    if (!seconds || *seconds > std::numeric_limits<Long>::max()) return {};
    return number::toLong(*seconds);
}

}  // namespace modPage_JUKEBOX
