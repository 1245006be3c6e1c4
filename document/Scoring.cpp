#include "document/Scoring.h"

#include "document/PageLists.h"

namespace {

template <TemplateCode code>
void markScored(const Project& project, std::vector<int>& marks) {
    for (const auto& page : project.*PageLists<code>::pages) {
        const bool hasEntry =
            project.arrPageIndex.has(page.iPageIndex) && project.arrPageIndex[page.iPageIndex].TemplateType == code;
        if (hasEntry && page.bCountsToScore != kFalse) marks[page.iPageIndex] = 1;
    }
}

}  // namespace

std::vector<int> questionNumbers(const Project& project) {
    std::vector<int> numbers(project.arrPageIndex.count(), 0);
    markScored<MCQ>(project, numbers);
    markScored<SELECTLIST>(project, numbers);
    markScored<DRAGDROP>(project, numbers);
    markScored<SINGLECOL>(project, numbers);
    markScored<FILLGAP>(project, numbers);
    int count = 0;
    for (int& number : numbers) {
        if (number != 0) number = ++count;
    }
    return numbers;
}
