// Timeline: events along a line, each with a text and perhaps a medium.
#pragma once

#include <vector>

#include "document/pages/Fields.h"

enum TimelineMediaType : Integer { TIMELINE_NONE, TIMELINE_PODCAST, TIMELINE_VIDEO, TIMELINE_IMAGE, TIMELINE_EMBED };

struct TIMELINERecord {
    Integer iPageIndex = 0;
    Integer iOption = 1;  // 0 linear, 1 ordered
    std::string stText;   // rich text
    std::string stAudio;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const TIMELINERecord&) const = default;
};

struct TIMELINEItemRecord {
    Integer iOwner = 0;
    Integer iOrder = 0;
    double dblPosition = 0;  // percent of the line
    std::string stTitle;
    std::string stToolTip;
    std::string stBody;  // rich text
    Integer iMediaType = TIMELINE_NONE;
    std::string stMediaSource;   // file name in the user images, or an embed code
    std::string stPodcastImage;  // shown with a podcast

    bool operator==(const TIMELINEItemRecord&) const = default;
};

template <class File, RecordOf<TIMELINERecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iOption, page.stAltContent, page.stAudio, page.stText);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<TIMELINEItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.dblPosition, item.iOrder, item.iMediaType);
    file(item.stMediaSource, item.stPodcastImage, item.stBody, item.stTitle, item.stToolTip);
}

namespace modPage_TIMELINE {

void DoSingleAddSUB_TIMELINE(int owner, TIMELINEItemRecord event, Records<TIMELINEItemRecord>& events);
// Closes the gap in the order numbers.
void DoSingleDeleteSUB_TIMELINE(int position, Records<TIMELINEItemRecord>& events);

// A row of the editor's event list.
struct EventRow {
    int event;  // position of its record
    std::string position;
    std::string title;
    std::string media;
};
// Orders the events of a page by their positions on the line and lists them.
std::vector<EventRow> ListOutSubs_TIMELINE(int owner, Records<TIMELINEItemRecord>& events);

}  // namespace modPage_TIMELINE
