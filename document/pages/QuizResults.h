// Quiz results: one of three texts with a picture, chosen by the learner's score.
#pragma once

#include <vector>

#include "document/pages/Fields.h"
#include "document/pages/PageImage.h"

struct QUIZRESULTSRecord {
    Integer iPageIndex = 0;
    Integer iOrientation = 0;  // one of the first four rows of garrPageOrientations
    Integer iSpare = 0;
    PageImage recImageFull;
    PageImage recImagePartial;
    PageImage recImageZero;
    std::string stTextFull;  // rich text, like the other two
    std::string stTextPartial;
    std::string stTextZero;  // when blank, stTextPartial serves for it
    std::string stAudio;
    std::string stAltContent;
    Integer iLockMode = 0;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const QUIZRESULTSRecord&) const = default;
};

template <class File, RecordOf<QUIZRESULTSRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iOrientation, page.iSpare, page.stTextFull, page.stTextPartial, page.stTextZero);
    for (auto* image : {&page.recImageFull, &page.recImagePartial, &page.recImageZero}) {
        file(image->stFile, image->stAlt);
        file.since(Version::d6, image->iEffect);
    }
    file(page.stAudio);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::c6, page.iLockMode);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

namespace modPage_QUIZRESULTS {

// Gives a record to each of these pages (positions in the page index) that has none.
void HardDisk_FileGet_QUIZRESULTS_GetMissing(const std::vector<int>& pages, Records<QUIZRESULTSRecord>& records);

}  // namespace modPage_QUIZRESULTS
