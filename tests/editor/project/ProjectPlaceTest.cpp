#include "editor/project/ProjectPlace.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <functional>

#include "common/ProgramSettings.h"
#include "designs/Backgrounds.h"
#include "document/PageIndex.h"
#include "document/ProjectFile.h"
#include "platform/files/NewFolder.h"
#include "tests/support/FullDisk.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;

// With a made installation: one system file, a button design and a starter menu.
class ProjectFolder : public InPlaces {
  protected:
    void SetUp() override {
        program().gstDesignButtons = program().gstAppPath + "design6\\aqua\\";
        for (const char* file : {"system\\space.gif", "design6\\aqua\\buttons.ini", "design6\\aqua\\exit.png",
                                 "menus\\starter\\menu.ini"}) {
            write(program().gstAppPath + file, "the program's");
        }
        ASSERT_TRUE(files::createFolder("C:\\Courses"));
    }
    void TearDown() override { program() = former_; }

    static void write(const std::string& path, const std::string& content) {
        ASSERT_TRUE(files::createFolders(path.substr(0, path.rfind('\\'))));
        ASSERT_TRUE(files::write(path, content));
    }
    static Project opened(const std::string& path) {
        files::KnownFile known;
        Project project;
        EXPECT_TRUE(modHardDisk::HardDisk_FileGet(path, known, project));
        return project;
    }
    // Makes the project that is saved under another name.
    void createSafety() {
        ASSERT_TRUE(createProject({"C:\\Courses", "Safety", "Safety at work", 2}, place, project));
        write("C:\\Courses\\Safety\\images\\user\\crane.jpg", std::string(200'000, 'c'));
        write("C:\\Courses\\Safety\\images\\system\\exit.png", "its own");
        write("C:\\Courses\\Safety\\images\\menu\\menu.ini", "its own");
        write("C:\\Courses\\Safety\\included_files\\rules.pdf", "rules");
        project.recProject.stCookieExtra = "260101120000";
        project.arrPageIndex[1].Title = "Not saved yet";
        MarkChanged(project, 1);
    }

    ScriptedQuestions user;
    Project project;
    ProjectPlace place;
    Progress progress;

  private:
    ProgramSettings former_ = program();
};

// Does something else at one step of the work.
struct AtStep : Progress {
    AtStep(int step, std::function<void()> what) : left(step), then(std::move(what)) {}
    void step() override { letEventsRun(); }
    void letEventsRun() override {
        if (left-- == 0) then();
    }
    int left;
    std::function<void()> then;
};

}  // namespace

TEST_F(ProjectFolder, OfANewProjectHoldsEverythingThatItStartsWith) {
    ASSERT_TRUE(createProject({"C:\\Courses\\", "Safety", "Safety at work", 2}, place, project));
    EXPECT_EQ(place.pub_stPath + place.pub_stFile, "C:\\Courses\\Safety\\Safety");
    EXPECT_FALSE(project.bProjectChanged);
    EXPECT_TRUE(opened("C:\\Courses\\Safety\\Safety.qx6") == project);
    EXPECT_TRUE(std::ranges::count(place.missing, files::shown("C:\\Program Files\\Brisa\\system\\blank.gif")));
    for (const char* file : {"images\\system\\space.gif", "images\\system\\exit.png", "images\\menu\\menu.ini"}) {
        EXPECT_TRUE(files::exists(place.pub_stPath + file)) << file;
    }
    for (const char* folder : {"images\\user", "included_files", "publish"}) {
        EXPECT_TRUE(files::folderExists(place.pub_stPath + folder)) << folder;
    }
}

TEST_F(ProjectFolder, OfANewProjectIsNeverThatOfAnother) {
    const struct {
        const char* exists;
        const char* location;
        const char* made;
    } cases[] = {
        {"C:\\Courses\\A\\readme.txt", "C:\\Courses\\A", "C:\\Courses\\A\\"},
        {"C:\\Courses\\B A\\B A.qx6", "C:\\Courses\\B A", "C:\\Courses\\B A\\A\\"},
        {"C:\\Courses\\D A\\readme.txt", "C:\\Courses\\D A", "C:\\Courses\\D A\\A\\"},
        {"C:\\Courses\\C\\A\\A.qx5", "C:\\Courses\\C\\A\\", "C:\\Courses\\C\\A\\A\\"},
    };
    for (const auto& [exists, location, made] : cases) {
        write(exists, "another's");
        EXPECT_TRUE(createProject({location, "A", "Title"}, place, project));
        EXPECT_EQ(place.pub_stPath, made);
        EXPECT_EQ(files::read(exists), "another's");
    }
}

TEST_F(ProjectFolder, OfANewProjectKeepsThePicturesThatWerePreparedThere) {
    const std::string system = "C:\\Courses\\A\\images\\system\\";
    for (const char* own : {"exit.png", "backgroundtop.jpg"}) write(system + own, "drawn by hand");
    write(program().gstAppPath + "design6\\aqua\\next.png", "the program's");
    for (const char* part : {"backgroundtop", "backgroundrepeat", "backgroundbottom"}) {
        write(globalBackgroundsFolder() + part + ".jpg", "of all projects");
    }
    ASSERT_TRUE(createProject({"C:\\Courses\\A", "A", "Title"}, place, project));
    for (const char* own : {"exit.png", "backgroundtop.jpg"}) EXPECT_EQ(files::read(system + own), "drawn by hand");
    for (const char* added : {"next.png", "buttons.ini"}) EXPECT_EQ(files::read(system + added), "the program's");
}

TEST_F(ProjectFolder, OfANewProjectIsCompletedAfterAFullDisk) {
    write("C:\\Courses\\A\\readme.txt", "made by the user");
    write(program().gstAppPath + "design6\\aqua\\next.png", std::string(5000, 'n'));
    std::optional<FullDisk> disk(1000);
    user.expect("next.png");
    EXPECT_FALSE(createProject({"C:\\Courses\\A", "A", "Title"}, place, project));
    disk.reset();
    ASSERT_TRUE(createProject({"C:\\Courses\\A", "A", "Title"}, place, project));
    EXPECT_TRUE(files::exists("C:\\Courses\\A\\images\\system\\next.png"));
}

TEST_F(ProjectFolder, LeavesALinkToADiskThatIsAway) {
    const std::string link = files::toMachine("C:\\Courses") + "/A";
    std::filesystem::create_symlink("/media/away", link);
    user.expect("The project was not created.");
    EXPECT_FALSE(createProject({"C:\\Courses", "A", "Title"}, place, project));
    EXPECT_TRUE(std::filesystem::is_symlink(link));
}

TEST_F(ProjectFolder, GetsNoNameOrPlaceThatLeadsElsewhere) {
    write("C:\\Courses\\Taken\\Taken.qx6", "");
    const struct {
        ProjectWish wish;
        Refused refused;
        const char* message;  // of New Project, then of Save As
        const char* messageSaveAs;
    } cases[] = {
        {{"C:\\Courses", " ", "T"}, Refused::Name, "valid Project Name.", "valid Project Name."},
        {{"C:\\Courses", "..", "T"}, Refused::Name, "valid Project Name.", "valid Project Name."},
        {{"C:\\Courses", "..\\Else", "T"}, Refused::Name, "cannot contain", "cannot contain"},
        {{"C:\\Courses", "_kq_resources", "T"}, Refused::Name, "_KQ_Resources\\.", "_KQ_Resources\\."},
        {{"C:\\Courses", "_KQ_Resources\\", "T"}, Refused::Name, "_KQ_Resources\\.", "_KQ_Resources\\."},
        {{"C:\\Courses", "TAKEN", "T"}, Refused::Name, "This Project already exists.", "try another Project Name."},
        {{"", "New", "T"}, Refused::Location, "valid Project Location.", "valid Project Location."},
    };
    for (const auto& [wish, refused, message, messageSaveAs] : cases) {
        user.expect(message).expect(messageSaveAs);
        EXPECT_EQ(checkNewProject(wish), refused);
        EXPECT_EQ(checkSaveAs(wish), refused);
    }
    user.expect("valid Project Title.");
    EXPECT_EQ(checkNewProject({"C:\\Courses", "New", ""}), Refused::Title);
    EXPECT_EQ(checkSaveAs({"C:\\Courses", "New", ""}), Refused::Nothing);
}

TEST_F(ProjectFolder, SaveAsOffersToMakeTheLocation) {
    const std::string question = "Destination Path|The chosen folder does not exist";
    user.expect(question, Answer::No);
    EXPECT_EQ(checkSaveAs({"C:\\New", "A", ""}), Refused::Location);
    user.expect(question, Answer::Yes);
    EXPECT_EQ(checkSaveAs({"C:\\New", "A", ""}), Refused::Nothing);
    EXPECT_TRUE(files::folderExists("C:\\New"));
    user.expect(question, Answer::Yes).expect("Error 76");
    EXPECT_EQ(checkSaveAs({"C:\\Gone\\New", "A", ""}), Refused::Location);
}

TEST_F(ProjectFolder, SaveAsTakesTheWholeProjectAlong) {
    createSafety();
    ASSERT_TRUE(saveProjectAs({"C:\\Courses\\", "Copy", "A copy"}, place, project, progress));
    EXPECT_EQ(place.pub_stPath + place.pub_stFile, "C:\\Courses\\Copy\\Copy");
    EXPECT_FALSE(project.bProjectChanged);
    EXPECT_EQ(opened("C:\\Courses\\Copy\\Copy.qx6").arrPageIndex[0].Title, "A copy");
    EXPECT_EQ(opened("C:\\Courses\\Copy\\Copy.qx6").arrPageIndex[1].Title, "Not saved yet");
    EXPECT_EQ(opened("C:\\Courses\\Safety\\Safety.qx6").arrPageIndex[1].Title, "Section 1");

    const std::pair<std::string, std::string> copied[] = {{"images\\user\\crane.jpg", std::string(200'000, 'c')},
                                                          {"images\\system\\exit.png", "its own"},
                                                          {"images\\menu\\menu.ini", "its own"},
                                                          {"included_files\\rules.pdf", "rules"}};
    for (const auto& [file, content] : copied) EXPECT_EQ(files::read(place.pub_stPath + file), content) << file;
}

// Courses of one stamp show each other what learners typed.
TEST_F(ProjectFolder, SaveAsMakesAnotherCourseOnlyUnderAnotherTitle) {
    createSafety();
    const std::string first = project.recProject.stCookieExtra;
    const struct {
        const char *name, *inPanel, *inDialog;
        bool isAnother;
    } copies[] = {
        {"Copy", "Safety at work", "", false},
        {"Edition", "Safety at work", "Safety at work", false},
        {"Other", "Safety at work", "Another course", true},
        {"Third", "A third course", "A third course", true},
    };
    for (const auto& [name, inPanel, inDialog, isAnother] : copies) {
        project.recProject.stCookieExtra = first;
        project.arrPageIndex[0].Title = inPanel;
        ASSERT_TRUE(saveProjectAs({"C:\\Courses", name, inDialog}, place, project, progress));
        const std::string stamp = opened(place.file()).recProject.stCookieExtra;
        EXPECT_EQ(stamp.size(), first.size()) << name;
        EXPECT_EQ(stamp != first, isAnother) << name;
    }
}

TEST_F(ProjectFolder, SaveAsAddsDefaultButtonsOnlyToACourseWithoutAny) {
    createSafety();
    write(program().gstAppPath + "design6\\aqua\\next.png", "the program's");
    const struct {
        const char* removed;  // one after the other
        const char* copy;
        bool getsDefaults;
    } cases[] = {{"next.png", "Whole", false}, {"buttons.ini", "Unnamed", false}, {"exit.png", "Bare", true}};
    for (const auto& [removed, copy, getsDefaults] : cases) {
        ASSERT_TRUE(files::removeFile(place.pub_stPath + "images\\system\\" + removed));
        ASSERT_TRUE(saveProjectAs({"C:\\Courses", copy, ""}, place, project, progress));
        EXPECT_EQ(files::exists(place.pub_stPath + "images\\system\\next.png"), getsDefaults) << copy;
    }
}

TEST_F(ProjectFolder, AFailedSaveAsLeavesTheProjectAndTheDiskAsTheyWere) {
    createSafety();
    const Project before = project;
    const auto failsAt = [&](const std::string& location, const std::string& reason) {
        user.expect("The project was not saved as \"Copy\". It stays where it was.\r\r" + reason);
        EXPECT_FALSE(saveProjectAs({location, "Copy", "A copy"}, place, project, progress));
        EXPECT_EQ(place.pub_stPath + place.pub_stFile, "C:\\Courses\\Safety\\Safety");
        EXPECT_TRUE(project == before);
        EXPECT_FALSE(files::folderExists(files::joined(location, "Copy")));
    };
    failsAt("Z:\\proc", "/proc/.Copy.new");  // no user may write there
    write("C:\\Courses\\Taken\\Taken.qx6", "another's");
    user.expect("try another Project Name.");
    EXPECT_FALSE(saveProjectAs({"C:\\Courses", "Taken", ""}, place, project, progress));
    EXPECT_EQ(files::read("C:\\Courses\\Taken\\Taken.qx6"), "another's");

    const FullDisk disk(100'000);
    failsAt("C:\\Courses", files::shown("C:\\Courses\\.Copy.new\\images\\user\\crane.jpg") + ": ");
}

TEST_F(ProjectFolder, ASaveAsThatIsKilledNeitherTakesTheNameNorAFolderOfTheUsers) {
    createSafety();
    const std::string copy = "C:\\Courses\\Copy";
    int killed = 0;
    for (int status = 1; status != 0; ++killed) {
        const pid_t program = fork();
        if (program == 0) {
            AtStep dies(killed, [] { raise(SIGKILL); });
            _exit(saveProjectAs({"C:\\Courses", "Copy", "A copy"}, place, project, dies) ? 0 : 1);
        }
        waitpid(program, &status, 0);
        ASSERT_TRUE(status == 0 || WIFSIGNALED(status));
        ASSERT_EQ(files::folderExists(copy), files::exists(copy + "\\Copy.qx6")) << "step " << killed;
        if (files::folderExists(copy)) break;
    }
    EXPECT_GT(killed, 8);
    ASSERT_TRUE(files::removeFolder(copy));

    AtStep makesFolder(5, [&] { write(copy + "\\notes.txt", "the user's"); });
    user.expect("It stays where it was.\r\r" + files::shown(copy));
    EXPECT_FALSE(saveProjectAs({"C:\\Courses", "Copy", "A copy"}, place, project, makesFolder));
    EXPECT_EQ(files::read(copy + "\\notes.txt"), "the user's");
    EXPECT_EQ(project.arrPageIndex[0].Title + " in " + place.pub_stFile, "Safety at work in Safety");
    EXPECT_EQ(files::list("C:\\Courses", "*", files::Listed::Everything).size(), 2u) << "no part of the copy";
}

TEST_F(ProjectFolder, ASaveAsLosesNothingToAnotherProgramThatSavesUnderTheSameName) {
    createSafety();
    AtStep meanwhile(6, [] { EXPECT_THROW(NewFolder("C:\\Courses\\Copy"), RuntimeError); });
    ASSERT_TRUE(saveProjectAs({"C:\\Courses", "Copy", ""}, place, project, meanwhile));
    EXPECT_TRUE(files::exists("C:\\Courses\\Copy\\images\\user\\crane.jpg"));
}

TEST_F(ProjectFolder, ASaveAsWhoseProjectFileCannotBeWrittenHasFailed) {
    createSafety();
    project.arrPageIndex[1].Title = std::string(30'000, 't');
    ASSERT_TRUE(files::removeFile("C:\\Courses\\Safety\\images\\user\\crane.jpg"));
    const Project before = project;
    const FullDisk disk(20'000);  // room for every other file
    user.expect("The project was not saved.\r\r" + files::shown("C:\\Courses\\.Copy.new\\Copy.qx6"));
    EXPECT_FALSE(saveProjectAs({"C:\\Courses", "Copy", "A copy"}, place, project, progress));
    EXPECT_EQ(place.pub_stFile, "Safety");
    EXPECT_TRUE(project == before);
    EXPECT_FALSE(files::folderExists("C:\\Courses\\Copy"));
}

TEST_F(ProjectFolder, SaveAsRescuesAProjectWhoseFolderHasVanished) {
    createSafety();
    for (const char* former : {"C:\\Courses\\Safety", "C:\\Courses\\Copy"}) {  // also in the very same place
        ASSERT_TRUE(files::removeFolder(former));
        user.expect("saved without its pictures and other files");
        ASSERT_TRUE(saveProjectAs({"C:\\Courses", "Copy", ""}, place, project, progress));
    }
    EXPECT_EQ(opened("C:\\Courses\\Copy\\Copy.qx6").arrPageIndex[0].Title, "Safety at work");
    EXPECT_TRUE(files::exists("C:\\Courses\\Copy\\images\\system\\exit.png")) << "the default buttons";
}

TEST_F(ProjectFolder, OfAnOpenedProjectIsCompleted) {
    createSafety();
    for (const char* folder : {"publish", "images"}) {
        ASSERT_TRUE(files::removeFolder("C:\\Courses\\Safety\\" + std::string(folder)));
    }
    SetupProjectFolders(place);
    EXPECT_TRUE(files::folderExists("C:\\Courses\\Safety\\publish"));
    EXPECT_TRUE(files::exists("C:\\Courses\\Safety\\images\\system\\space.gif"));
    EXPECT_FALSE(files::exists("C:\\Courses\\Safety\\images\\system\\exit.png")) << "no design over its own";
}
