// What a project's window remembers of find and replace while it is open.
#pragma once

#include <string>
#include <vector>

enum SearchScope { kCurrentPage, kCurrentSection, kCurrentProject };

struct SearchMemory {
    std::vector<std::u16string> arrSearchHistory;  // the newest first
    std::vector<std::u16string> arrReplaceHistory;
    SearchScope iReplaceScope = kCurrentPage;
    bool iReplaceWholeWord = false;
    bool iReplaceMatchCase = false;
};
