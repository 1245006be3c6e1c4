#include "document/Scoring.h"

#include "document/PageLists.h"

std::vector<int> questionNumbers(const Project& project) {
    std::vector<int> numbers(project.arrPageIndex.count(), 0);
    forEachTemplate([&](auto lists) {
        for (const auto& page : project.*lists.pages) {
            if constexpr (requires { page.bCountsToScore; }) {
                const bool hasEntry = project.arrPageIndex.has(page.iPageIndex) &&
                                      project.arrPageIndex[page.iPageIndex].TemplateType == lists.code;
                if (hasEntry && page.bCountsToScore != kFalse) numbers[page.iPageIndex] = 1;
            }
        }
    });
    int count = 0;
    for (int& number : numbers) {
        if (number != 0) number = ++count;
    }
    return numbers;
}
