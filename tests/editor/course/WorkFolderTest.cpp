// The editor's commands between two previews: the working folder never keeps a page that is no longer right.
#include "common/ProgramSettings.h"
#include "common/SessionFolders.h"
#include "document/PageIndex.h"
#include "editor/course/Building.h"
#include "editor/project/Saving.h"
#include "editor/tree/TreeCommands.h"
#include "publish/package/Publishing.h"
#include "tests/publish/Rebuild.h"

namespace {

class WorkFolder : public Rebuild {
  protected:
    WorkFolder() {
        open.pub_stPath = order.source.Root;
        open.pub_stFile = order.projectName;
        open.ProjectFolder = order.source;
        open.WorkFolder = order.folders;
        open.project = project;
        preview();
    }

    void preview() {
        EXPECT_TRUE(modPage::new_Publish_CreatePreview(open.project, buildOrder(open), silent));
        order = buildOrder(open);
        project = open.project;
        expectSameAsNew();
    }
    void paste(int entry, Place place) {
        open.selected = entry;
        Menus_PageSection_Paste(open, place, silent);
    }
    void copy(int entry) {
        open.selected = entry;
        Menus_PageSection_Copy(open);
    }
    void cut(int entry) {
        open.selected = entry;
        noBox.expect("Cut", questions::Answer::Yes);
        Menus_PageSection_Cut(open);
    }
    // The copy that was pasted last, so that only its text tells it from its original.
    void editTwin() {
        TEXTRecord& twin = open.project.arrTEXT[open.project.arrTEXT.upperBound()];
        twin.stText1 = asRichText("The twin");
        MarkChanged(open.project, twin.iPageIndex);
    }

    OpenProject open;
};

}  // namespace

TEST_F(WorkFolder, TwoPagesOfOneTitleChangePlaces) {
    const int page = sample.entryOf(TEXT);
    copy(page);
    paste(page, Place::After);
    editTwin();
    preview();
    cut(page + 1);
    paste(page, Place::Before);
    preview();
    EXPECT_THAT(read("sections/section_1/page_2.htm"), testing::HasSubstr("The twin"));
}

TEST_F(WorkFolder, TwoSectionsOfOneTitleChangePlacesAndTheirFoldersWithThem) {
    copy(1);
    paste(1, Place::After);
    editTwin();
    preview();
    cut(endOfSection(open.project, 1));
    paste(1, Place::Before);
    preview();
    EXPECT_THAT(read("sections/section_1/page_2.htm"), testing::HasSubstr("The twin"));
    cut(1);
    Menus_Section_Add(open, Place::Before);  // without pages
    preview();
}

TEST_F(WorkFolder, APublishAndAnotherNameLeaveNothingBehind) {
    ASSERT_TRUE(saveProject(open, silent));
    for (const PublishKind kind : {PUBLISH_MULTI_SCO, PUBLISH_CATALOGUE}) {
        Project published = open.project;
        BuildOrder wish = publishOrder(open);
        wish.settings.FullCourse = wish.settings.IsPublish = true;
        wish.settings.PublishType = kind;
        wish.settings.LMSOutput = ORACLE_LMS;
        ASSERT_TRUE(modPublish::publishCourse(published, wish, silent));
        const std::string name = "Copy " + std::to_string(kind);
        ASSERT_TRUE(saveAs(open, {.location = "C:\\", .name = name}, silent));
        preview();
    }
}

TEST_F(WorkFolder, ComesBackAfterItWasCleanedAway) {
    files::removeFolder(open.WorkFolder.Root).orThrow();
    preview();
    files::removeFolder(open.WorkFolder.Root).orThrow();
    Menus_Section_Add(open, Place::After);
    preview();
}

TEST_F(WorkFolder, StaysPrivateAfterItsSessionsFolderWasCleanedAway) {
    modSetup::SetupTemp();
    open.WorkFolder = publishFolders(modSetup::SetupChildTemp("Sample"));
    files::removeFolder(gstSessionTemp).orThrow();
    preview();
    namespace fs = std::filesystem;
    EXPECT_EQ(fs::status(files::toMachine(gstSessionTemp)).permissions(), fs::perms::owner_all);
    modSetup::CleanupTemp();
}

TEST_F(WorkFolder, MovesWhenALinkHasTakenThePlaceOfItsSessionsFolder) {
    namespace fs = std::filesystem;
    modSetup::SetupTemp();
    open.WorkFolder = publishFolders(modSetup::SetupChildTemp("Sample"));
    // Somebody who knows the name of the working folder leads it to the user's own files.
    const std::string former = files::toMachine(gstSessionTemp),
                      name = fs::path(files::toMachine(open.WorkFolder.Root)).filename();
    files::createFolders("C:\\Own\\images\\user").orThrow();
    for (const char* file : {"C:\\Own\\letter.txt", "C:\\Own\\images\\user\\photo.jpg"}) {
        files::write(file, "the user's own").orThrow();
    }
    fs::remove_all(former);
    fs::create_directory(places.machine("trap"));
    fs::create_directory_symlink(places.machine("home/Own"), fs::path(places.machine("trap")) / name);
    fs::create_directory_symlink(places.machine("trap"), former);

    preview();
    EXPECT_TRUE(open.WorkFolder.Root.starts_with(gstSessionTemp));
    EXPECT_TRUE(files::exists("C:\\Own\\letter.txt") && files::exists("C:\\Own\\images\\user\\photo.jpg"));
    EXPECT_EQ(files::list("C:\\Own", "*", files::Listed::Everything).size(), 2U);
    modSetup::CleanupTemp();
}

TEST_F(WorkFolder, OnlyAScormPublishStoresTheKindOfLms) {
    keepPublishChoices(open, "", {.PublishType = PUBLISH_SINGLE_SCO, .ScormVersion = 1, .LMSOutput = ORACLE_LMS});
    for (const PublishKind kind : {PUBLISH_HTML, PUBLISH_CATALOGUE}) {
        keepPublishChoices(open, "", {.PublishType = kind});
        EXPECT_EQ(publishOrder(open).settings.LMSOutput, ORACLE_LMS);
    }
    program() = {};
}

TEST_F(WorkFolder, OnlyAManifestTitleThatWasTypedStaysWhenTheCourseIsRenamed) {
    std::string& course = open.project.arrPageIndex[0].Title;
    const auto offered = [&] { return publishOrder(open).settings.ManifestTitle; };
    course = "Safety 2027 ";
    keepPublishChoices(open, offered(), publishOrder(open).settings);
    course = "Safety 2028";
    EXPECT_EQ(offered(), "Safety 2028");
    keepPublishChoices(open, " Own title ", publishOrder(open).settings);
    course = "Safety 2029";
    EXPECT_EQ(offered(), "Own title");
}
