// Jukebox: a media player with a playlist; the pictures of a podcast change at given times.
#pragma once

#include "document/pages/Fields.h"

enum JukeboxMediaType : Integer { JUKEBOX_PODCAST, JUKEBOX_VIDEO, JUKEBOX_EMBED };

struct JUKEBOXRecord {
    Integer iPageIndex = 0;
    std::string stText;        // rich text
    Integer iOrientation = 0;  // one of the first six rows of garrPageOrientations
    std::string stAudio;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const JUKEBOXRecord&) const = default;
};

struct JUKEBOXItemRecord {
    Integer iOwner = 0;
    Integer iOrder = 0;
    Integer iMediaType = JUKEBOX_VIDEO;
    std::string stPath;        // file name in the user images, or an embed code
    std::string stTranscript;  // rich text
    std::string stSubtitles;   // lines "[ hh:mm:ss.uuu ] Subtitle Text"
    std::string stThumbnail;
    std::string stToolTip;
    Integer iWidth = 320;
    Integer iHeight = 240;

    bool operator==(const JUKEBOXItemRecord&) const = default;
};

struct JUKEBOXPictureRecord {
    Integer iOwner = 0;  // position of its item in arrJUKEBOXItems
    Integer iOrder = 0;
    Long lngOccursAt = 0;  // seconds from the start
    std::string stImageFile;
    std::string stCaption;

    bool operator==(const JUKEBOXPictureRecord&) const = default;
};

template <class File, RecordOf<JUKEBOXRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iOrientation, page.stAltContent, page.stAudio, page.stText);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<JUKEBOXItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.iOrder, item.iMediaType, item.iHeight, item.iWidth);
    file(item.stPath, item.stSubtitles, item.stTranscript, item.stThumbnail, item.stToolTip);
}

template <class File, RecordOf<JUKEBOXPictureRecord> Picture>
void fields(File& file, Picture& picture) {
    file(picture.iOwner, picture.lngOccursAt, picture.iOrder, picture.stCaption, picture.stImageFile);
}

namespace modPage_JUKEBOX {

// Both close the gap in the order numbers. An item takes its pictures along.
void DoSingleDeleteSUB_JUKEBOX(int position, Records<JUKEBOXItemRecord>& items,
                               Records<JUKEBOXPictureRecord>& pictures);
void DoSingleDeleteAux_JUKEBOX(int position, Records<JUKEBOXPictureRecord>& pictures);

}  // namespace modPage_JUKEBOX
