#include "document/PageNumber.h"

#include <gtest/gtest.h>

#include "tests/support/ScriptedQuestions.h"

TEST(PageNumber, CountsSectionsAndTheirPages) {
    Records<PageEntry, 0> index;
    for (const PageKind kind :
         {ROOT_ENTRY, PAGE_ENTRY, SECTION_ENTRY, PAGE_ENTRY, SECTION_ENTRY, PAGE_ENTRY, PAGE_ENTRY}) {
        PageEntry entry;
        entry.Kind = kind;
        index.append(entry);
    }
    const std::string expected[] = {"", "", "", "1.1", "", "2.1", "2.2"};
    for (int entry = 0; entry <= index.upperBound(); ++entry) {
        EXPECT_EQ(modMain::gDisplayPageSectionNumber(entry, index, "."), expected[entry]) << entry;
    }
    ScriptedQuestions user;
    user.expect("Error 9");
    EXPECT_EQ(modMain::gDisplayPageSectionNumber(7, index, "."), "");
}
