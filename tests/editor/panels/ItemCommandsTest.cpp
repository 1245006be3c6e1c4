#include "editor/panels/ItemCommands.h"

#include <gtest/gtest.h>

#include <random>

#include "tests/document/SmallCourse.h"

using enum ItemCommand;

namespace {

constexpr int kPage = 3, kOwner = 2;  // the second of two pages

// Answers a to f on both pages; those of a page stand in the list back to front.
Project twoQuestions(TemplateCode code) {
    Project project = smallCourse("S1 P1 P2", code);
    const auto name = [](auto& all) {
        for (auto& item : all) item.stText = std::string(1, static_cast<char>('a' + items::orderOf(item) - 1));
        std::ranges::reverse(all);
    };
    name(project.arrMCQItems), name(project.arrSELECTLISTItems), name(project.arrDRAGDROPItems);
    return project;
}

// "_" stands for an empty answer, "!" follows a right one.
template <class Item>
std::string shown(const Records<Item>& all, int owner = kOwner) {
    std::string line;
    for (const Item& item : items::of(all, owner)) {
        line += (item.stText.empty() ? "_" : item.stText) + (item.bCorrect ? "!" : "");
    }
    return line;
}

class ItemCommands : public testing::Test {
  protected:
    bool run(ItemCommand command, int place, int entry = kPage) {
        return itemsOf(project, entry, clipboard)->run(command, place);
    }
    Project project = twoQuestions(MCQ), clipboard;
};

}  // namespace

TEST_F(ItemCommands, EachDoesItsWorkOnItsPage) {
    const struct {
        ItemCommand command;
        int place;
        const char* after;
        bool changes = true;
    } steps[] = {{Paste, 1, "abcdef", false},  {CorrectAnswer, 2, "ab!cdef"},  {CorrectAnswer, 4, "abcd!ef"},
                 {Insert, 3, "abc_d!ef"},      {Delete, 1, "bc_d!ef"},         {Add, 1, "bc_d!ef_"},
                 {Copy, 1, "bc_d!ef_", false}, {Paste, 3, "bcb_d!ef_"},        {Cut, 5, "bcb_ef_"},
                 {Paste, 1, "d!bcb_ef_"},      {Delete, 9, "d!bcb_ef_", false}};
    for (const auto& [command, place, after, changes] : steps) {
        EXPECT_EQ(run(command, place), changes) << after;
        EXPECT_EQ(shown(project.arrMCQItems), after);
        EXPECT_EQ(shown(project.arrMCQItems, 1), "abcdef");
    }
    EXPECT_TRUE(run(Paste, 6, kPage - 1));
    EXPECT_EQ(shown(project.arrMCQItems, 1), "abcded!f");
}

TEST_F(ItemCommands, AListHasAnyNumberOfRightAnswersAndAClipboardOfItsOwn) {
    run(Copy, 1);
    project = twoQuestions(SELECTLIST);
    for (const int place : {2, 6, 4, 6}) run(CorrectAnswer, place);
    EXPECT_EQ(shown(project.arrSELECTLISTItems), "ab!cd!ef");
    EXPECT_FALSE(run(Paste, 1));
}

TEST_F(ItemCommands, OnlyAListGetsASecondRightAnswerByPasting) {
    const auto pasteTheRightOne = [&] { run(CorrectAnswer, 2), run(Copy, 2), run(Paste, 1); };
    pasteTheRightOne();
    EXPECT_EQ(shown(project.arrMCQItems), "bab!cdef");
    project = twoQuestions(SELECTLIST);
    pasteTheRightOne();
    EXPECT_EQ(shown(project.arrSELECTLISTItems), "b!ab!cdef");
}

TEST_F(ItemCommands, AQuestionNeverHasMoreAttemptsThanAnswers) {
    project.arrMCQ[kOwner].iMaxAttempts = 4;
    run(Delete, 1);
    EXPECT_EQ(project.arrMCQ[kOwner].iMaxAttempts, 4);
    run(Cut, 1);
    EXPECT_EQ(project.arrMCQ[kOwner].iMaxAttempts, 0);
}

TEST_F(ItemCommands, MendAPageWithoutItemsOrWithGaps) {
    project.arrMCQItems.clear();
    EXPECT_FALSE(run(Insert, 0));
    EXPECT_TRUE(run(Add, 0));
    project.arrMCQItems.append({.iOwner = kOwner, .stText = "z", .iOrder = 12});
    EXPECT_EQ(items::at(project.arrMCQItems, kOwner, 2)->stText, "z");
    run(Insert, 1);
    EXPECT_EQ(shown(project.arrMCQItems), "__z");
    EXPECT_NE(items::find(project.arrMCQItems, kOwner, 3), nullptr);

    project.arrMCQ.remove(kOwner);
    EXPECT_EQ(itemsOf(project, kPage, clipboard), nullptr);
}

TEST_F(ItemCommands, APastedDragItemGetsAColumnThatThePageHas) {
    project = twoQuestions(DRAGDROP);
    columnsOf(project, kPage)->run(Add, 1);
    items::at(project.arrDRAGDROPItems, kOwner, 1)->iColumn = 3;
    run(Copy, 1);
    run(Paste, 2);
    run(Paste, 2, kPage - 1);
    EXPECT_EQ(items::at(project.arrDRAGDROPItems, kOwner, 2)->iColumn, 3);
    EXPECT_EQ(items::at(project.arrDRAGDROPItems, 1, 2)->iColumn, 1);
}

// Beside the project runs a plain model of it: the headings, and for each item its text and its heading.
TEST_F(ItemCommands, AnySequenceKeepsOrderAndColumnsStraight) {
    project = twoQuestions(DRAGDROP);
    auto& columns = project.arrDRAGDROP[kOwner].arrColumns;
    auto& all = project.arrDRAGDROPItems;
    const Records<DRAGDROPItemRecord> others = items::of(all, 1);
    using Model = std::vector<std::pair<std::string, std::string>>;
    const auto present = [&] {
        Model seen;
        for (const DRAGDROPItemRecord& item : items::of(all, kOwner)) {
            EXPECT_EQ(item.iItemNo, std::ssize(seen) + 1);
            seen.emplace_back(item.stText, columns[item.iColumn - 1].stName);
        }
        return seen;
    };
    Model model = present();
    std::mt19937 random(5);
    const auto upTo = [&](int count) { return 1 + static_cast<int>(random() % count); };
    for (int step = 0; step < 2000; ++step) {
        const ItemCommand command = std::array{Add, Insert, Delete, Cut}[upTo(4) - 1];
        const bool removes = command == Delete || command == Cut;
        const std::string name = std::to_string(step);
        if (step % 2 == 0) {
            const int count = columns.count(), place = upTo(count);
            const std::string heading = columns[place - 1].stName;
            const bool ran = columnsOf(project, kPage)->run(command, place);
            ASSERT_EQ(ran, command != Cut && (removes ? count > 1 : count < 6));
            if (ran && !removes) columns[command == Add ? count : place].stName = name;
            for (auto& item : model)
                item.second = ran && removes && item.second == heading ? columns[0].stName : item.second;
        } else {
            const int count = static_cast<int>(model.size()), place = upTo(count),
                      made = command == Add ? count : place;
            const bool ran = run(command, place);
            ASSERT_EQ(ran, removes ? count > 2 : count < 12);
            if (ran && removes) {
                const auto item = model[place - 1];
                model.erase(model.begin() + place - 1);
                const int to = upTo(count - 1);
                if (command == Cut && run(Paste, to)) model.insert(model.begin() + to - 1, item);
            } else if (ran) {
                DRAGDROPItemRecord& item = *items::at(all, kOwner, made + 1);
                item.stText = name;
                item.iColumn = number::toInteger(upTo(columns.count()));
                model.emplace(model.begin() + made, name, columns[item.iColumn - 1].stName);
            }
        }
        ASSERT_EQ(present(), model) << step;
    }
    EXPECT_EQ(items::of(all, 1), others);
}
