#include "editor/words/find/Replacing.h"

#include <gmock/gmock.h>

#include "document/DialogArrays.h"
#include "document/ProjectFile.h"
#include "tests/support/RichTexts.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

using questions::Answer;
using richtext::link;
using testing::ElementsAre;

namespace {

Confirmed replaceEach(Hits& hits) {
    while (!hits.atEnd()) hits.replace();
    return Confirmed::Take;
}

std::string replaced(const std::string& stored, TextKind kind, const Search& search) {
    Hits hits(stored, kind, search);
    replaceEach(hits);
    return hits.text().stored();
}

std::string replaced(const RichText& text, const Search& search) {
    return richtext::shown(RichText::fromRtf(replaced(text.toRtf(), TextKind::Rich, search)));
}

std::vector<int> changedEntries(const Project& project) {
    std::vector<int> changed;
    for (int entry = 0; project.arrPageIndex.has(entry); ++entry) {
        if (project.arrPageIndex[entry].Changed) changed.push_back(entry);
    }
    return changed;
}

class Replacing : public testing::Test {
  protected:
    const SampleCourse sample{" zzq"};
    Project project = sample.project;
    ScriptedQuestions user;
};

}  // namespace

TEST(Hits, FollowOneRuleInPlainAndRichTexts) {
    const struct {
        const char* before;
        Search search;
        const char* after;
    } cases[] = {
        {"banana", {u"a", u"aa"}, "baanaanaa"},
        {"aaaaa", {u"aa", u"b"}, "bba"},
        {"cat Cat CAT", {u"Cat", u"x"}, "x x x"},
        {"cat Cat CAT", {.wanted = u"Cat", .replacement = u"x", .matchCase = true}, "cat x CAT"},
        {"cat, concat cat2 cat\xE9 _cat",
         {.wanted = u"cat", .replacement = u"x", .wholeWord = true},
         "x, concat cat2 cat\xE9 _x"},
        {"CAF\xC9", {u"caf\xE9", u"{\\b x}\u20AC"}, "{\\b x}\x80"},
    };
    for (const auto& [before, search, after] : cases) {
        EXPECT_EQ(replaced(before, TextKind::Plain, search), after);
        EXPECT_EQ(replaced(asRichText(before), TextKind::Rich, search), asRichText(after));
    }
}

TEST(Hits, LeaveTheLineEndsOfAPlainTextAndAreShownInTheirPlace) {
    Hits hits(
        "cat\na\rb\r\n\x01"
        "cat\n",
        TextKind::Plain, {u"cat", u"tiger"});
    hits.replace();
    const TextRange shown = hits.text().shown(hits.current());
    EXPECT_EQ(hits.text().shown().text().substr(shown.start, shown.length), u"cat");
    hits.replace();
    EXPECT_EQ(hits.text().stored(), "tiger\na\rb\r\n\x01tiger\n");
}

TEST(Hits, OverlapAfterASkip) {
    Hits hits("aaaa", TextKind::Plain, {u"aa", u"b"});
    hits.skip();
    EXPECT_EQ(hits.current(), (TextRange{1, 2}));
    hits.replace();
    EXPECT_TRUE(hits.atEnd());
    EXPECT_EQ(hits.text().stored(), "aba");
}

TEST(Hits, LeaveLooksAndLinks) {
    RichText text;
    text.paragraphs = {
        {.runs = {{u"the "}, link(u"cat", u"cat.pdf"), {u" a "}, {u"cat", {.colour = 255, .bold = true}}},
         .bullet = true},
        {.runs = {{u"c", {.italic = true}}, {u"at the cat"}}, .cell = 1, .row = {{0, 900, 1800}}},
        {.runs = {{u"cat"}}, .cell = 2},
        {}};
    EXPECT_EQ(replaced(text, {u"cat", u"dog"}),
              "[bullet]the <dog|cat.pdf> a [b colour 255]dog[] / [cell 1][i]dog[] the dog / [cell 2]dog / ");
    EXPECT_EQ(replaced(text, {u"the cat", u"it"}),
              "[bullet]the <cat|cat.pdf> a [b colour 255]cat[] / [cell 1][i]c[]at it / [cell 2]cat / ");
    for (const char16_t* none : {u"cat a", u"pdf"}) {
        EXPECT_TRUE(Hits(text.toRtf(), TextKind::Rich, {none, u"x"}).atEnd());
    }
}

TEST(Hits, NeverChangeATargetOrTheLayout) {
    richtext::Draw draw(26);
    const auto frame = [](RichText text) {
        std::vector<std::u16string> targets;
        for (const richtext::Link& each : text.links()) targets.push_back(each.target);
        for (richtext::Paragraph& paragraph : text.paragraphs) paragraph.runs.clear();
        return std::pair(targets, text);
    };
    for (int round = 0; round < 2000; ++round) {
        const std::string before = draw.richText().toRtf();
        const Search search{draw.characters(2), u"<new>"};
        const std::string after = replaced(before, TextKind::Rich, search);
        ASSERT_TRUE(frame(RichText::fromRtf(after)) == frame(RichText::fromRtf(before))) << before << '\n' << after;
    }
}

TEST(Hits, CountBeyondSixteenBits) {
    Hits hits(std::string(40'000, 'a'), TextKind::Plain, {u"a", u"b"});
    replaceEach(hits);
    EXPECT_EQ(hits.replaced(), 40'000);
    EXPECT_EQ(hits.text().stored(), std::string(40'000, 'b'));
}

TEST_F(Replacing, KeepsToItsScope) {
    const std::tuple<SearchScope, int, std::vector<int>> cases[] = {{kCurrentPage, 0, {0}},
                                                                    {kCurrentPage, 1, {1}},
                                                                    {kCurrentPage, 3, {3}},
                                                                    {kCurrentSection, 0, {0}},
                                                                    {kCurrentSection, 3, {1, 2, 3, 4, 5, 6, 7, 8}}};
    for (const auto& [scope, selected, entries] : cases) {
        project = sample.project;
        EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"zzq", u"x", scope, selected}, replaceEach));
        EXPECT_EQ(changedEntries(project), entries);
    }
}

TEST_F(Replacing, AllAtOnceIsHitByHitAndNoChangesNothing) {
    user.expect("Confirm Changes|Do you want to make ", Answer::No).expect("replacements?", Answer::Yes);
    EXPECT_FALSE(EnteredCorrectly_SearchForText(project, {u"e", u"ee"}));
    EXPECT_TRUE(project == sample.project);
    EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"e", u"ee"}));

    Project stepwise = sample.project;
    int count = 0;
    EXPECT_TRUE(EnteredCorrectly_SearchForText(stepwise, {u"e", u"ee"}, [&](Hits& hits) {
        for (; !hits.atEnd(); ++count) hits.replace();
        return Confirmed::Take;
    }));
    EXPECT_TRUE(project == stepwise);
    EXPECT_EQ(user.asked().back().text, "Do you want to make " + std::to_string(count) + " replacements?");
}

TEST_F(Replacing, StoresOnlyATextThatChanged) {
    const std::string withPicture = "{\\rtf1 a cat{\\pict 0102}}";
    project.arrTEXT[1].stText1 = project.arrTEXT[1].stText2 = withPicture;
    const Project before = project;
    user.expect("Nothing found to replace.").expect("Nothing found to replace.");
    EXPECT_FALSE(EnteredCorrectly_SearchForText(project, {u"nowhere", u"x"}));
    EXPECT_FALSE(EnteredCorrectly_SearchForText(project, {u"a cat", u"x"}, [](Hits& hits) {
        hits.skip();
        return Confirmed::Take;
    }));
    EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"a cat", u"a cat"}, replaceEach));
    EXPECT_TRUE(project == before);
}

TEST_F(Replacing, EndingKeepsTheTextsBeforeAndLeavesTheOneAtHand) {
    std::deque answers{Confirmed::Leave, Confirmed::Take, Confirmed::LeaveAndEnd};
    EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"zzq", u"x"}, [&](Hits& hits) {
        replaceEach(hits);
        const Confirmed answer = answers.at(0);
        answers.pop_front();
        return answer;
    }));
    EXPECT_EQ(project.arrPageIndex[0].Title, "Safe at Work zzq");
    EXPECT_THAT(project.recProject.stFrontDescription, testing::HasSubstr("minutes. x"));
    EXPECT_THAT(changedEntries(project), ElementsAre(0));
}

TEST_F(Replacing, LeavesATextThatWouldOutgrowTheFile) {
    const std::string full = std::string(FieldWriter::kLongestText - 3, '.') + "cat";
    project.arrYOUTUBE[1].stEmbedCode = full;
    project.arrINTRO[1].stText = asRichText(text::replaceAll(std::string(7000, '.'), ".", "cat "));
    project.arrTEXT[1].stText1 = asRichText("One cat");
    user.expect("Page 1.1 \"Welcome zzq\"\rPage 2.3 \"From the notice board zzq\"");
    user.expect("make 1 replacements", Answer::Yes).expect("too long");
    const Search search{.wanted = u"cat", .replacement = u"cats", .wholeWord = true};
    EXPECT_TRUE(EnteredCorrectly_SearchForText(project, search));
    EXPECT_EQ(project.arrYOUTUBE[1].stEmbedCode, full);
    EXPECT_THAT(changedEntries(project), ElementsAre(sample.entryOf(TEXT)));
    EXPECT_NO_THROW(writeProject(project));
    EXPECT_FALSE(EnteredCorrectly_SearchForText(project, search));
}

TEST_F(Replacing, AnyLetterIsFoundAndPutInWhereTheTextHoldsIt) {
    const RichText lodz = RichText::fromText(u"From \u0141\u00F3d\u017A to the cat");
    project.arrTEXT[1].stText1 = lodz.toRtf();
    project.arrPageIndex[project.arrTEXT[1].iPageIndex].Title = "The cat";
    user.expect("make 1 replacements", Answer::Yes);
    EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"\u0142\u00F3d\u017A", u"Rome"}));
    // A title cannot hold the words: it stays, and its page is named.
    user.expect("Western European letters only, and stays as it was, in:\r\rPage 1.2 \"The cat\"")
        .expect("make 1 replacements", Answer::Yes);
    EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"The cat", u"\u017C\u00F3\u0142w"}));
    EXPECT_EQ(RichText::fromRtf(project.arrTEXT[1].stText1).text(), u"From Rome to \u017C\u00F3\u0142w");
    EXPECT_EQ(project.arrPageIndex[project.arrTEXT[1].iPageIndex].Title, "The cat");
}

TEST_F(Replacing, TheCopyBackKeepsWhatTheNextBuildStillHadToDo) {
    project.arrPageIndex[0].Changed = true;
    DialogArrays_Populate(project, false);
    DialogArrays_Populate2(project);
    DialogArrays_Erase();
    EXPECT_TRUE(project.arrPageIndex[0].Changed);
}

TEST(SearchHistory, HoldsEachTextOnceWithTheNewestFirst) {
    std::vector<std::u16string> history;
    for (const char16_t* text : {u"\u0141\u00F3d\u017A", u"dog", u"\u0142\u00D3D\u0179", u"\u0141\u00F3D\u017A"}) {
        ReorderSearchArrays(history, text);
    }
    EXPECT_THAT(history, ElementsAre(u"\u0142\u00D3D\u0179", u"dog"));
}
