// Builds into a folder that holds a course already: it ends as a new one would, and only what changed is written.
#include <functional>
#include <random>
#include <set>

#include "document/PageIndex.h"
#include "document/Structure.h"
#include "editor/project/SectionFolders.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"
#include "tests/publish/Rebuild.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

std::string coloured(Long colour) {
    RichText text;
    text.paragraphs = {{{{u"In colour", {.colour = colour}}}}};
    return text.toRtf();
}

// Edits as the editor makes them, with its marks and with what it does to the section folders.
class RandomEdits : public Rebuild, public testing::WithParamInterface<unsigned> {
  protected:
    std::string edit() {
        const std::pair<const char*, void (RandomEdits::*)()> edits[]{
            {"add page", &RandomEdits::newPage},   {"add section", &RandomEdits::newSection},
            {"delete", &RandomEdits::deleteOne},   {"move", &RandomEdits::move},
            {"title", &RandomEdits::title},        {"text", &RandomEdits::colourText},
            {"text", &RandomEdits::colourText},    {"score", &RandomEdits::scoring},
            {"picture", &RandomEdits::picture},    {"picture file", &RandomEdits::pictureFile},
            {"settings", &RandomEdits::settings},  {"design", &RandomEdits::design},
            {"kind of build", &RandomEdits::kind}, {"stopped build", &RandomEdits::stoppedBuild}};
        const auto& [name, run] = edits[below(std::ssize(edits))];
        (this->*run)();
        return name;
    }
    int below(std::ptrdiff_t limit) { return static_cast<int>(dice_() % static_cast<unsigned>(limit)); }

  private:
    int anyEntry() { return below(project.arrPageIndex.count()); }
    Place anyPlace() { return below(2) ? Place::Before : Place::After; }
    Long anyColour() { return below(12) * 0x0A1507; }
    std::string anyPicture() {
        return std::array{"helmet.png", "workshop.png", "Workshop.PNG", "new.png", ""}[below(5)];
    }
    // Changes one record of the list, if it has any.
    template <class Record, class Change>
    void inOne(Records<Record>& pages, Change change) {
        if (pages.empty()) return;
        Record& page = pages[1 + below(pages.count())];
        change(page);
        MarkChanged(project, page.iPageIndex);
    }
    void follow(const StructureEdit& done) {
        if (done.newSection > 0)
            RenumberSectionFolders(order.folders, project, done.newSection, SectionChange::Inserted);
    }
    void remove(int entry) {
        if (project.arrPageIndex[entry].Kind == SECTION_ENTRY) {
            RenumberSectionFolders(order.folders, project, entry, SectionChange::Removing);
        }
        deleteEntry(project, entry);
    }

    void newPage() {
        follow(addPage(project, garrPageTemplates[below(garrPageTemplates.size())], anyEntry(), anyPlace()));
    }
    void newSection() { follow(addSection(project, anyEntry(), anyPlace())); }
    void deleteOne() {
        if (project.arrPageIndex.count() > 15) remove(anyEntry());
    }
    void move() {
        const int entry = 1 + below(project.arrPageIndex.upperBound());
        copyEntry(project, entry, order.source.Root);
        if (below(3) > 0) remove(entry);
        follow(pasteClipboard(project, anyEntry(), anyPlace()));
    }
    void title() {
        const int entry = anyEntry();
        project.arrPageIndex[entry].Title = "Title " + std::to_string(below(3));
        project.arrPageIndex[entry].Description = coloured(anyColour());
        MarkChanged(project, entry);
    }
    void colourText() {
        inOne(project.arrTEXT, [&](TEXTRecord& page) { page.stText1 = coloured(anyColour()); });
        inOne(project.arrMCQ, [&](MCQRecord& page) { page.stText = coloured(anyColour()); });
    }
    void scoring() {
        inOne(project.arrMCQ, [](MCQRecord& page) { page.bCountsToScore = flag(page.bCountsToScore == kFalse); });
    }
    void picture() {
        inOne(project.arrTEXTGRAPH, [&](TEXTGRAPHRecord& page) { page.recImage.stFile = anyPicture(); });
    }
    // Behind the back of the editor.
    void pictureFile() {
        const std::string path =
            order.source.ImagesUser + std::array{"helmet.png", "workshop.png", "new.png"}[below(3)];
        const std::string other = below(2) ? "powered.png" : "..\\system\\info.png";
        (below(3) ? files::write(path, files::read("C:\\Program Files\\Brisa\\design\\" + other))
                  : files::removeFile(path))
            .orThrow();
    }
    // These leave no mark on any page.
    void settings() {
        const std::function<void()> changes[]{[&] { header.lngColour3 = anyColour(); },
                                              [&] { header.lngColour1 = anyColour(); },
                                              [&] { header.CourseFont.iSize = static_cast<Integer>(10 + below(4)); },
                                              [&] { header.iMenuStyle = static_cast<Integer>(1 + below(3)); },
                                              [&] { header.Logo.stFile = anyPicture(); },
                                              [&] { header.bIncludeAllImages = flag(below(2)); },
                                              [&] { project.recButtonTexts[below(BUTTON_TEXT_COUNT)] += "!"; },
                                              [&] {
                                                  project.arrGlossary.append({"Word", "Meaning"});
                                              }};
        changes[below(std::ssize(changes))]();
    }
    void design() {
        const std::string design = std::array{"aqua", "green", "yellow"}[below(3)];
        const std::string& folder = order.source.ImagesSystem;
        files::removeFile(folder + "btn_ok.gif").orThrow();
        files::copyFolder("C:\\Program Files\\Brisa\\design6\\" + design, folder).orThrow();
        if (below(2)) files::rename(folder + "btn_ok.png", folder + "btn_ok.gif").orThrow();
        if (below(2)) files::removeFile(folder + "backgroundtop.gif").orThrow();
        header.bDesignChanged = below(2);
    }
    void kind() {
        order.settings.FullCourse = below(3) > 0;
        order.settings.PublishType = order.settings.FullCourse ? static_cast<PublishKind>(below(3)) : PUBLISH_HTML;
        order.bCopyResources = below(2);
    }
    void stoppedBuild() {
        struct Stopping : Progress {
            void step() override { --left; }
            bool stopped() const override { return left <= 0; }
            int left = 0;
        } progress;
        progress.left = 1 + below(8);
        EXPECT_THAT(modPage::new_Publish_CreatePreview(project, order, progress).failures, IsEmpty());
    }

    std::mt19937 dice_{GetParam()};
};

}  // namespace

TEST_P(RandomEdits, LeaveTheCourseThatANewFolderGets) {
    build();
    for (int round = 1; round <= 40 && !HasFailure(); ++round) {
        std::string edits = "round " + std::to_string(round);
        for (int count = 1 + below(2); count > 0; --count) edits += ", " + edit();
        SCOPED_TRACE(edits);
        build();
        expectSameAsNew();
    }
}
INSTANTIATE_TEST_SUITE_P(Rebuild, RandomEdits, testing::Values(1U, 2U, 3U));

TEST_F(Rebuild, WritesOnlyWhatChanged) {
    build();
    EXPECT_THAT(touchedByBuild(), IsEmpty());

    // The page without a mark shows that no other page is even looked at.
    project.arrMCQ[1].stText = project.arrTEXT[1].stText1 = coloured(0x123456);
    MarkChanged(project, sample.entryOf(TEXT));
    EXPECT_THAT(touchedByBuild(), ElementsAre("sections/section_1/page_2.htm", "standard-colours.css"));

    MarkChanged(project, 0);
    EXPECT_THAT(touchedByBuild(), testing::Contains("sections/section_3/page_1.htm"));
}

TEST_F(Rebuild, AFileOfTheSameLengthIsStillAnotherFile) {
    files::write(order.source.IncludedFiles + "help.txt", "first").orThrow();
    build();
    std::filesystem::permissions(onMachine("included_files/help.txt"), std::filesystem::perms::owner_read);
    files::write(order.source.IncludedFiles + "help.txt", "other").orThrow();
    EXPECT_THAT(touchedByBuild(), ElementsAre("included_files/help.txt")) << "also one that was opened from a preview";
    EXPECT_EQ(read("included_files/help.txt"), "other");
    files::write(order.source.IncludedFiles + "help.txt", "other").orThrow();
    EXPECT_THAT(touchedByBuild(), IsEmpty());
}

TEST_F(Rebuild, APictureIsMeasuredAgainHoweverItWasChanged) {
    const std::filesystem::path system = files::toMachine(order.source.ImagesSystem), home = system / "home.png";
    const std::string picture = files::read(order.source.ImagesSystem + "home.png");
    const auto write = [&](std::size_t at, const std::string& bytes) {
        files::write(order.source.ImagesSystem + "home.png", std::string(picture).replace(at, bytes.size(), bytes))
            .orThrow();
    };
    constexpr std::size_t kWidth = 18, kColourType = 25;
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"another width, and the same size and date",
         [&] {
             const auto date = last_write_time(home);
             write(kWidth, {0, 80});
             last_write_time(home, date);
         }},
        {"another letter case", [&] { rename(home, system / "Home.png"); }},
        {"no such picture", [&] { remove(system / "Home.png"); }},
        {"a damaged header", [&] { write(kColourType, "x"); }}};
    build();
    std::string before = read("sizes.css");
    for (const auto& [what, change] : changes) {
        SCOPED_TRACE(what);
        change();
        build();
        expectSameAsNew();
        const std::string sheet = read("sizes.css");
        EXPECT_NE(sheet, before);
        before = sheet;
    }
}

TEST_F(Rebuild, BringsBackWhatWasLostEvenWithoutCopyingResources) {
    build();
    order.bCopyResources = false;
    for (const char* lost :
         {"module.css", "glossary.xml", "js/page_src.js", "images/system/loader.htm", "images/user/helmet.png",
          "sections/section_0", "sections/section_2/page_5.xml", "sections/section_3"}) {
        EXPECT_GT(std::filesystem::remove_all(onMachine(lost)), 0U) << lost;
    }
    build();
    expectSameAsNew();
}

TEST_F(Rebuild, TheProgramsOwnScriptsFollowTheButtonsAndTheCookieName) {
    build();
    EXPECT_THAT(read("js/cv_draganddroporder.js"), HasSubstr("btn_ok_large.png"));
    files::rename(order.source.ImagesSystem + "btn_ok_large.png", order.source.ImagesSystem + "btn_ok_large.gif")
        .orThrow();
    header.stCookieExtra = "270707070707";
    build();
    EXPECT_THAT(read("js/cv_draganddroporder.js"), HasSubstr("btn_ok_large.gif"));
    EXPECT_THAT(read("js/cv_openinput.js"), HasSubstr("270707070707"));
}
