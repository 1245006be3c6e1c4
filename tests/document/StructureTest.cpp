#include "document/Structure.h"

#include <gtest/gtest.h>

#include <map>
#include <random>

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/Repair.h"
#include "tests/document/SmallCourse.h"

namespace {

// Where things come to stand, in a course of "S1 P1 P2 S2 P3" (entries 1 to 5).
struct PlaceCase {
    int selected;
    Place place;
    std::string order;
    int selectedAfter;
};

void expectPlaces(const std::vector<PlaceCase>& cases, const std::function<StructureEdit(Project&, int, Place)>& edit) {
    for (const PlaceCase& each : cases) {
        Project project = smallCourse("S1 P1 P2 S2 P3");
        EXPECT_EQ(edit(project, each.selected, each.place).selected, each.selectedAfter) << each.order;
        EXPECT_EQ(titlesOf(project), each.order);
        EXPECT_TRUE(project.bProjectChanged);
    }
}

void copyFrom(const std::string& titles) {
    copyEntry(smallCourse(titles), 1, "C:\\Other\\");
}

}  // namespace

TEST(Structure, PutsNewSectionsAndPagesBesideTheSelection) {
    const auto section = [](Project& project, int selected, Place place) {
        const StructureEdit edit = addSection(project, selected, place);
        EXPECT_EQ(edit.newSection, edit.selected);
        EXPECT_EQ(project.arrPageIndex[edit.selected].Title, "New Section");
        project.arrPageIndex[edit.selected].Title = "S";
        return edit;
    };
    expectPlaces({{0, Place::After, "S S1 P1 P2 S2 P3", 1},
                  {1, Place::Before, "S S1 P1 P2 S2 P3", 1},
                  {1, Place::After, "S1 P1 P2 S S2 P3", 4},
                  {4, Place::Before, "S1 P1 P2 S S2 P3", 4},
                  {4, Place::After, "S1 P1 P2 S2 P3 S", 6}},
                 section);
    const auto page = [](Project& project, int selected, Place place) {
        const StructureEdit edit = addPage(project, *templateOf(MCQ), selected, place);
        EXPECT_EQ(project.arrPageIndex[edit.selected].Title, "? Multiple choice question with feedback");
        EXPECT_EQ(findInMain(project, edit.selected), 4);
        project.arrPageIndex[edit.selected].Title = "P";
        return edit;
    };
    expectPlaces({{0, Place::After, "S1 P P1 P2 S2 P3", 2},
                  {1, Place::After, "S1 P P1 P2 S2 P3", 2},
                  {3, Place::Before, "S1 P1 P P2 S2 P3", 3},
                  {3, Place::After, "S1 P1 P2 P S2 P3", 4},
                  {5, Place::After, "S1 P1 P2 S2 P3 P", 6}},
                 page);
}

TEST(Structure, PastesBesideTheSelection) {
    copyFrom("P P9");
    expectPlaces({{0, Place::After, "S1 P P1 P2 S2 P3", 0},
                  {2, Place::Before, "S1 P P1 P2 S2 P3", 2},
                  {2, Place::After, "S1 P1 P P2 S2 P3", 2},
                  {4, Place::After, "S1 P1 P2 S2 P P3", 4},
                  {5, Place::Before, "S1 P1 P2 S2 P P3", 5},
                  {5, Place::After, "S1 P1 P2 S2 P3 P", 5}},
                 pasteClipboard);
    copyFrom("S P S9");
    expectPlaces({{0, Place::After, "S P S1 P1 P2 S2 P3", 0},
                  {1, Place::After, "S1 P1 P2 S P S2 P3", 1},
                  {3, Place::Before, "S P S1 P1 P2 S2 P3", 3},
                  {3, Place::After, "S1 P1 P2 S P S2 P3", 3},
                  {5, Place::Before, "S1 P1 P2 S P S2 P3", 5},
                  {5, Place::After, "S1 P1 P2 S2 P3 S P", 5}},
                 pasteClipboard);
}

TEST(Structure, MakesASectionForAPageThatHasNone) {
    copyFrom("P");
    Project project = smallCourse("");
    const StructureEdit edit = pasteClipboard(project, 0, Place::After);
    EXPECT_EQ(titlesOf(project), "New Section P");
    EXPECT_EQ(edit.newSection, 1);
    EXPECT_EQ(edit.selected, 1);
    EXPECT_EQ(project.arrPageIndex[1].Expanded, kTrue) << "the page would be out of sight";

    Project empty = smallCourse("");
    EXPECT_EQ(addPage(empty, *templateOf(TEXT), 0, Place::After).selected, 2);
    EXPECT_EQ(titlesOf(empty), "New Section ? Text only");
}

TEST(Structure, DeletesAPageOrAWholeSection) {
    Project project = smallCourse("S1 P1 P2 S2 P3");
    for (int i = 1; i <= 3; ++i) project.arrMCQ[i].stText = "text " + std::to_string(i);
    EXPECT_EQ(deleteEntry(project, 2), 1);
    EXPECT_EQ(titlesOf(project), "S1 P2 S2 P3");
    ASSERT_EQ(findInMain(project, 4), 2);
    EXPECT_EQ(project.arrMCQ[2].stText, "text 3");
    EXPECT_EQ(project.arrMCQItems.count(), 12);
    EXPECT_EQ(project.arrMCQItems[12].iOwner, 2);

    project.bProjectChanged = project.arrPageIndex[0].Changed = false;
    EXPECT_EQ(deleteEntry(project, 3), 0);
    EXPECT_TRUE(project.arrPageIndex[0].Changed) << "the home page lists the sections";
    EXPECT_EQ(titlesOf(project), "S1 P2");
    EXPECT_TRUE(project.bProjectChanged) << "the last section is gone, and nobody would save that";

    project.arrMCQ.clear();
    deleteEntry(project, 2);
    EXPECT_EQ(titlesOf(project), "S1") << "a page without a record";
}

TEST(Structure, RefusesMorePagesThanAProjectCanNumber) {
    Project project = smallCourse("S1 P1");
    while (project.arrPageIndex.upperBound() < 32767) project.arrPageIndex.append({.Kind = PAGE_ENTRY});
    const Project before = project;
    EXPECT_THROW(addPage(project, *templateOf(MCQ), 1, Place::After), RuntimeError);
    EXPECT_EQ(project, before);
}

TEST(Structure, MarksWhatTheNextBuildWritesAgain) {
    struct {
        int entry;
        bool structure;
        std::vector<int> changed;
    } const cases[] = {{3, false, {3}},   {3, true, {1}}, {4, false, {0, 4}},
                       {4, true, {0, 4}}, {0, true, {0}}, {kWholeProject, false, {0, 1, 2, 3, 4, 5}},
                       {6, false, {}}};
    for (const auto& [entry, structure, changed] : cases) {
        Project project = smallCourse("S1 P1 P2 S2 P3");
        project.bAutoSaveDue = true;
        MarkChanged(project, entry, structure);
        std::vector<int> marked;
        for (int i = 0; i <= 5; ++i) {
            if (project.arrPageIndex[i].Changed) marked.push_back(i);
        }
        EXPECT_EQ(marked, changed) << entry;
        EXPECT_EQ(project.bProjectChanged, !changed.empty());
        EXPECT_EQ(project.bAutoSaveDue, changed.empty());
    }
}

namespace {

// Edits a project at random. Each new page gets content of its own, which must stay its own.
class RandomDesigner {
  public:
    explicit RandomDesigner(unsigned seed) : random_(seed) {}

    void edit(Project& project) {
        const int selected = below(project.arrPageIndex.count());
        const Place place = below(2) == 0 ? Place::Before : Place::After;
        switch (below(6)) {
            case 0:
                addSection(project, selected, place);
                break;
            case 1:
                copyEntry(project, selected, "");
                break;
            case 2:
                deleteEntry(project, selected);
                break;
            case 3:
                pasteClipboard(project, selected, place);
                break;
            default:
                addFilledPage(project, selected, place);
        }
    }

    void expectSound(const Project& project) const {
        EXPECT_TRUE(modDiagnostics::gDiagnose_ProjectArrays(project).empty());
        Project checked = project;
        EXPECT_FALSE(ArrayTest(checked));
        int records = 0;
        for (int i = 1; i <= project.arrPageIndex.upperBound(); ++i) {
            const PageEntry& entry = project.arrPageIndex[i];
            if (entry.Kind != PAGE_ENTRY) continue;
            const Project& made = made_.at(entry.Title);
            EXPECT_EQ(alone(project, i), made) << entry.Title;
            records += recordsIn(made);
        }
        EXPECT_EQ(recordsIn(project), records) << "records that belong to no page";
    }

  private:
    int below(int count) { return std::uniform_int_distribution(0, count - 1)(random_); }

    static int recordsIn(const Project& project) {
        int count = 0;
        forEachList(project, [&](const auto& list) { count += list.count(); });
        return count;
    }
    // The page's records in a project that holds nothing else.
    static Project alone(const Project& project, int entry) {
        Project page;
        pageType(project.arrPageIndex[entry].TemplateType)->copy(project, entry, page, 1);
        return page;
    }

    void addFilledPage(Project& project, int selected, Place place) {
        const PageTemplate& any = garrPageTemplates[below(garrPageTemplates.size())];
        const int entry = addPage(project, any, selected, place).selected;
        const auto owner = static_cast<Integer>(findInMain(project, entry));
        for (Integer i = 1; i <= 2 && any.iTemplateType == TIMELINE; ++i) {
            project.arrTIMELINEItems.append({.iOwner = owner, .iOrder = i});
        }
        for (Integer i = 1; i <= 2 && any.iTemplateType == JUKEBOX; ++i) {
            const int item = project.arrJUKEBOXItems.append({.iOwner = owner, .iOrder = i});
            project.arrJUKEBOXPictures.append({.iOwner = static_cast<Integer>(item), .iOrder = 1});
        }
        forEachList(project, [&](auto& list) {
            for (auto& record : list) nameOnce(record);
        });
        const std::string title = "page " + std::to_string(++names_);
        project.arrPageIndex[entry].Title = title;
        made_[title] = alone(project, entry);
    }
    template <class Record>
    void nameOnce(Record& record) {
        const auto name = [&](std::string& text) {
            if (text.empty()) text = std::to_string(++names_);
        };
        if constexpr (requires { record.stAltContent; }) {
            name(record.stAltContent);
        } else if constexpr (requires { record.stToolTip; }) {
            name(record.stToolTip);
        } else if constexpr (requires { record.stCaption; }) {
            name(record.stCaption);
        } else {
            name(record.stText);
        }
    }

    std::mt19937 random_;
    int names_ = 0;
    std::map<std::string, Project> made_;
};

}  // namespace

TEST(Structure, KeepsEveryLinkThroughAnyEdits) {
    for (unsigned seed = 1; seed <= 3000 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        garrClip = {};
        RandomDesigner designer(seed);
        Project one = smallCourse("S1"), other = smallCourse("");
        for (int i = 0; i < 25; ++i) designer.edit(i % 3 == 0 ? other : one);
        designer.expectSound(one);
        designer.expectSound(other);
    }
}
