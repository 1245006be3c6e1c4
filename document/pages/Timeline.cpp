#include "document/pages/Timeline.h"

#include <algorithm>

#include "catalogue/VideoAddresses.h"
#include "document/pages/PageItems.h"

namespace modPage_TIMELINE {

namespace {

std::string gTimeline_MediaKindName(int mediaType) {
    switch (mediaType) {
        case TIMELINE_PODCAST:
            return "Podcast";
        case TIMELINE_VIDEO:
            return "Video";
        case TIMELINE_IMAGE:
            return "Image";
        case TIMELINE_EMBED:
            return "Embed";
        default:
            return "[ NONE ]";
    }
}

std::string mediaText(const TIMELINEItemRecord& event) {
    if (event.iMediaType != TIMELINE_VIDEO) return gTimeline_MediaKindName(event.iMediaType);
    const auto holds = [&](std::string_view address) { return event.stMediaSource.find(address) != std::string::npos; };
    return holds(kVideoCatalogue) ? "CV Video" : holds(kYouTubeShortLink) ? "You Tube" : "Local FLV";
}

}  // namespace

void DoSingleAddSUB_TIMELINE(int owner, TIMELINEItemRecord event, Records<TIMELINEItemRecord>& events) {
    event.iOwner = number::toInteger(owner);
    events.append(std::move(event));
}

void DoSingleDeleteSUB_TIMELINE(int position, Records<TIMELINEItemRecord>& events) {
    items::removeAt(events, position);
}

std::vector<EventRow> ListOutSubs_TIMELINE(int owner, Records<TIMELINEItemRecord>& events) {
    std::vector<int> ofPage;
    for (int i = 1; i <= events.upperBound(); ++i) {
        if (events[i].iOwner == owner) ofPage.push_back(i);
    }
    std::ranges::stable_sort(ofPage, {}, [&](int i) { return events[i].dblPosition; });

    std::vector<EventRow> rows;
    for (const int i : ofPage) {
        TIMELINEItemRecord& event = events[i];
        rows.push_back({i, number::toText(event.dblPosition), event.stTitle, mediaText(event)});
        event.iOrder = number::toInteger(static_cast<double>(rows.size()));
    }
    return rows;
}

}  // namespace modPage_TIMELINE
