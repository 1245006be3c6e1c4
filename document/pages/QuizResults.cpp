#include "document/pages/QuizResults.h"

#include <set>

namespace modPage_QUIZRESULTS {

void HardDisk_FileGet_QUIZRESULTS_GetMissing(const std::vector<int>& pages, Records<QUIZRESULTSRecord>& records) {
    std::set<int> present;
    for (const QUIZRESULTSRecord& record : records) present.insert(record.iPageIndex);
    for (const int page : pages) {
        if (present.insert(page).second) records.append({.iPageIndex = number::toInteger(page)});
    }
}

}  // namespace modPage_QUIZRESULTS
