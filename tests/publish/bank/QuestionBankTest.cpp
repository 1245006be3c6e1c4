#include <gtest/gtest.h>

#include "platform/Machine.h"
#include "publish/bank/BankEdits.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

using namespace modAssessment;
using questions::Answer;

TEST(QuestionBank, CopiesGiveAnOwnerToWhatHasNone) {
    const struct {
        Options from;
        int owner;
        Options copy;
    } kCases[] = {
        {{{"a", 7, 0}, {"b", 0, 2}}, 5, {{"a", 7, 5}, {"b", 0, 2}}},
        {{{"a", 0, 0}}, kKeepOwners, {{"a", 0, 0}}},
        {{{"", 0, 3}}, 5, {}},
        {{{"", 0, 0}, {"", 0, 0}}, 5, {{"", 0, 5}, {"", 0, 5}}},
    };
    for (const auto& [from, owner, copy] : kCases) {
        Options to{{"old"}, {"old"}, {"old"}};
        gReAssign_AssessmentsA1(to, from, owner);
        EXPECT_EQ(to, copy);
    }
    Words words{{"old", 1}};
    gReAssign_AssessmentsA2(words, {{"", 0}, {"b", 2}}, 5);
    EXPECT_EQ(words, Words({{"", 5}, {"b", 2}}));
}

TEST(QuestionBank, EveryFieldMakesADifference) {
    const Bank bank{{{"Why", 1, false}, {"What", 4, true}}, {{"a", 0, 1}, {"b", 0, 1}}, {{"word", 2}}};
    const std::pair<const char*, void (*)(Bank&)> kChanges[] = {
        {"letter case", [](Bank& b) { b.garrAssessQuestions[1].Text = "why"; }},
        {"type", [](Bank& b) { b.garrAssessQuestions[1].QuestionType = 2; }},
        {"tick", [](Bank& b) { b.garrAssessQuestions[2].Live = false; }},
        {"one more question", [](Bank& b) { b.garrAssessQuestions.append(); }},
        {"a blank", [](Bank& b) { b.garrAssessOptions[2].Text = "b "; }},
        {"reserved", [](Bank& b) { b.garrAssessOptions[1].Reserved = 1; }},
        {"owner of an option", [](Bank& b) { b.garrAssessOptions[1].Owner = 2; }},
        {"no options", [](Bank& b) { b.garrAssessOptions.clear(); }},
        {"word", [](Bank& b) { b.garrAssessWords[1].Word = "Word"; }},
        {"owner of a word", [](Bank& b) { b.garrAssessWords[1].Owner = 1; }},
    };
    Bank other;
    for (const auto& [name, change] : kChanges) {
        gReAssign_Assessments(other, bank);
        EXPECT_FALSE(gCompare_Assessments(bank, other)) << name;
        change(other);
        EXPECT_TRUE(gCompare_Assessments(bank, other)) << name;
        EXPECT_TRUE(gCompare_Assessments(other, bank)) << name;
    }
    EXPECT_FALSE(gCompare_AssessmentsA1({{""}}, {{"a"}})) << "empty options equal any single one";
    EXPECT_TRUE(gCompare_AssessmentsA1({{"a"}}, {{""}}));
}

TEST(QuestionBank, NamesNoTypeThatItDoesNotKnow) {
    for (const int type : {0, 5}) EXPECT_EQ(gAssessment_DisplayType(type), "<Not Known>");
}

TEST(QuestionBank, AQuestionHasOneToThirteenOptions) {
    Options options{{"only"}};
    removeOption(options, 1);
    EXPECT_EQ(options, Options({{""}}));
    for (int more = 0; more < 20; ++more) insertOption(options, more % 2 ? 1 : options.count() + 1, 0);
    EXPECT_EQ(options.count(), 13);
}

namespace {

class BankExport : public InPlaces {
  protected:
    BankExport() { machine::holdClock(std::tm{.tm_mday = 5, .tm_mon = 11, .tm_year = 126}); }
    ~BankExport() override { machine::holdClock({}); }

    static Bank withLive(int count) {
        Bank bank{{{"not live", 1, false}}};
        while (count-- > 0) bank.garrAssessQuestions.append({"live", 1, true});
        return bank;
    }
    ScriptedQuestions user;
    const std::string today = places.machine("home/DEC_05_2026");
};

}  // namespace

TEST_F(BankExport, StopsWithoutQuestionsAndAsksWithFew) {
    user.expect("Nothing available.").expect("Nothing selected.");
    user.expect("Confirm Selection|4 is a very small number of questions for an assessment.\n\nAre you", Answer::No);
    for (const Bank& bank : {Bank(), withLive(0), withLive(4)}) DoExport(bank, "C:\\");
    EXPECT_FALSE(std::filesystem::exists(today));
}

TEST_F(BankExport, MakesTodaysFolderAndNoFile) {
    user.expect("1 is a very small", Answer::Yes).expect("EXPORT|" + files::shown("C:\\"));
    DoExport(withLive(1), "C:\\");
    EXPECT_TRUE(std::filesystem::is_empty(today));
    user.expect("EXPORT|");
    DoExport(withLive(5), "C:\\");  // the folder is there already
}

TEST_F(BankExport, MakesNoFolderWithoutAPublishFolder) {
    user.expect("EXPORT|");
    DoExport(withLive(5), "");
    EXPECT_EQ(user.asked().back().text, "");
    EXPECT_FALSE(std::filesystem::exists(today) || std::filesystem::exists("DEC_05_2026"));
}

TEST_F(BankExport, TellsOnlyOfTheFailure) {
    user.expect("");
    DoExport(withLive(5), "C:\\missing\\");
    EXPECT_NE(user.asked().at(0).title, "EXPORT");
}
