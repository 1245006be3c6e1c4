// Movie: a video file with a text beside it.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/Lists.h"

struct MOVIERecord {
    Integer iPageIndex = 0;
    std::string stText;       // rich text
    std::string stVideoFile;  // file name in the user images
    std::string stAudio;
    std::string stAltContent;  // the movie's transcript
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const MOVIERecord&) const = default;
};

template <class File, RecordOf<MOVIERecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.stVideoFile, page.stAudio);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

namespace modPage_MOVIE {

// The pages with a video.
inline int DoArrayFind_MOVIE(const Records<MOVIERecord>& pages) {
    return lists::countWith(pages, &MOVIERecord::stVideoFile);
}

}  // namespace modPage_MOVIE
