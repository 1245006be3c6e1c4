#include "editor/words/GlossaryWords.h"

#include "tests/support/ScriptedQuestions.h"

using namespace modGlossary;

namespace {

std::string listed(const Words& words) {
    std::string all;
    for (const GlossaryEntry& entry : words) all += entry.stTerm + "=" + entry.stDefinition + " ";
    return all;
}

}  // namespace

TEST(GlossaryWords, AreTrimmedAndSortedWithoutRegardToCaseAndAccents) {
    Words words = {{"Zone", "1"}, {"apple", "2"}, {"fig", "3"}};
    EXPECT_EQ(putWord(words, 0, {" \xC9tude ", " 4 "}), 2);
    EXPECT_EQ(putWord(words, 0, {"Apple", "5"}), 2);
    EXPECT_EQ(listed(words), "apple=2 Apple=5 \xC9tude=4 fig=3 Zone=1 ");
    EXPECT_EQ(putWord(words, 1, {"zoo", ""}), 5);
    removeWord(words, 2);
    EXPECT_EQ(listed(words), "Apple=5 fig=3 Zone=1 zoo= ");
}

TEST(GlossaryWords, ArePastedWhereTheyAreCompleteAndNew) {
    ScriptedQuestions user;
    garrGlossaryCopy.clear();
    gGlossary_Snapshot({{"", "no word"}, {"a", "1"}, {"b", "2"}, {"c", ""}});
    user.expect("Items already Copied|You appear to already have glossary items copied", questions::Answer::No);
    gGlossary_Snapshot({{"refused", "1"}});

    Words words = {{"b", "2"}, {"a", "other"}};
    EXPECT_TRUE(gGlossary_Restore(words));
    EXPECT_EQ(listed(words), "b=2 a=other a=1 ");
    EXPECT_FALSE(gGlossary_Restore(words));
    garrGlossaryCopy.clear();
}
