#include "editor/project/Upgrade.h"

#include <gtest/gtest.h>

#include "catalogue/DesignFiles.h"
#include "common/ProgramSettings.h"
#include "platform/files/Files.h"
#include "platform/zip/ZipArchive.h"
#include "tests/support/FullDisk.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;

const std::string kQuestion = "Upgrade Project to Version 6|You are about to upgrade this project";
const std::string kBackups = "C:\\Courses\\_KQ_Resources\\v5\\";

class Upgrade : public InPlaces {
  protected:
    void SetUp() override {
        program().gstProjectPath = "C:\\Courses\\";
        write("C:\\Courses\\Safety\\course.qx5", "safety");
        write("C:\\Courses\\Safety\\images\\system\\old.gif", "an old button");
    }
    void TearDown() override { program() = former_; }

    static void write(const std::string& path, const std::string& content) {
        ASSERT_TRUE(files::createFolders(path.substr(0, path.rfind('\\'))));
        ASSERT_TRUE(files::write(path, content));
    }
    bool confirmed(const std::string& path) {
        bVersion6 = !path.ends_with("6");
        return modVersion6::gConfirmVersion6_Load(path, bVersion6, progress);
    }
    static std::string names(const std::string& folder) {
        std::string all;
        for (const files::Entry& entry : files::list(folder, "*", files::Listed::Everything)) all += entry.name + " ";
        return all;
    }

    ScriptedQuestions user;
    Progress progress;
    bool bVersion6 = false;

  private:
    ProgramSettings former_ = program();
};

}  // namespace

TEST_F(Upgrade, IsOnlyForTheOlderFormat) {
    EXPECT_TRUE(confirmed("C:\\Courses\\Safety\\course.QX6"));
    EXPECT_TRUE(bVersion6);
    EXPECT_TRUE(modVersion6::gLoadLFile_ConvertV6(true, 1, "C:\\Courses\\Safety\\"));
    user.expect("File format not recognised.");
    EXPECT_FALSE(confirmed("C:\\Courses\\Safety\\course.doc"));
    user.expect(kQuestion, Answer::No);
    EXPECT_FALSE(confirmed("C:\\Courses\\Safety\\course.QX5"));
    EXPECT_FALSE(bVersion6);
    EXPECT_EQ(names("C:\\Courses"), "Safety ");
    EXPECT_EQ(names("C:\\Courses\\Safety\\images\\system"), "old.gif ");
}

TEST_F(Upgrade, GivesEveryProjectABackupOfItsOwn) {
    const auto open = [&](const std::string& path) {
        user.expect(kQuestion, Answer::Yes);
        EXPECT_TRUE(confirmed(path));
        EXPECT_FALSE(bVersion6);
    };
    open("C:\\Courses\\Safety\\course.qx5");
    EXPECT_EQ(archives::read(kBackups + "course.zip", "images/system/old.gif"), "an old button");

    write("C:\\Courses\\Cooking\\course.qx5", "cooking");
    open("C:\\Courses\\Cooking\\course.qx5");
    open("C:\\Courses\\Cooking\\course.qx5");
    open("C:\\Courses\\Safety\\course.qx5");
    EXPECT_EQ(names(kBackups), "course.zip course_2.zip ");
    EXPECT_EQ(archives::read(kBackups + "course_2.zip", "course.qx5"), "cooking");
}

TEST_F(Upgrade, BacksUpTheButtonsOfACopyThatDiffersInNothingElse) {
    const auto open = [&](const std::string& path) {
        user.expect(kQuestion, Answer::Yes);
        EXPECT_TRUE(confirmed(path));
    };
    open("C:\\Courses\\Safety\\course.qx5");
    ASSERT_TRUE(files::copyFolder("C:\\Courses\\Safety", "C:\\Courses\\Copy"));
    open("C:\\Courses\\Copy\\course.qx5");
    EXPECT_EQ(names(kBackups), "course.zip ") << "the same pictures";

    write("C:\\Courses\\Copy\\images\\system\\own.gif", "drawn for the copy");
    open("C:\\Courses\\Copy\\course.qx5");
    open("C:\\Courses\\Copy\\course.qx5");
    EXPECT_EQ(names(kBackups), "course.zip course_2.zip ");
    EXPECT_EQ(archives::read(kBackups + "course_2.zip", "images/system/own.gif"), "drawn for the copy");
}

TEST_F(Upgrade, BacksUpOnlyWhatBelongsToTheProject) {
    write("C:\\Courses\\Safety\\Included_Files\\rules.pdf", "rules");
    write("C:\\Courses\\Safety\\holiday\\film.mp4", "a neighbour");
    std::filesystem::create_directory_symlink("/", places.machine("home/Courses/Safety/elsewhere"));
    user.expect(kQuestion, Answer::Yes);
    EXPECT_TRUE(confirmed("C:\\Courses\\Safety\\COURSE.qx5"));
    EXPECT_EQ(archives::read(kBackups + "course.zip", "course.qx5"), "safety");
    EXPECT_EQ(archives::read(kBackups + "course.zip", "Included_Files/rules.pdf"), "rules");
    EXPECT_FALSE(archives::read(kBackups + "course.zip", "holiday/film.mp4"));
}

TEST_F(Upgrade, BacksUpNothingThatLiesBehindALinkButTheProjectFile) {
    write("C:\\Private\\key", "secret");
    const std::pair<std::string, const char*> links[]{{"publish", "../../Private"},
                                                      {"images/system/far.gif", "../../../../Private/key"},
                                                      {"images/system/near.gif", "old.gif"},
                                                      {"linked.qx5", "../../Private/key"}};
    for (const auto& [name, target] : links) {
        std::filesystem::create_symlink(target, places.machine("home/Courses/Safety/" + name));
    }
    user.expect(kQuestion, Answer::Yes);
    EXPECT_TRUE(confirmed("C:\\Courses\\Safety\\linked.qx5"));
    EXPECT_FALSE(archives::read(kBackups + "linked.zip", "publish/key"));
    EXPECT_FALSE(archives::read(kBackups + "linked.zip", "images/system/far.gif"));
    EXPECT_EQ(archives::read(kBackups + "linked.zip", "images/system/near.gif"), "an old button");
    EXPECT_EQ(archives::read(kBackups + "linked.zip", "linked.qx5"), "secret");
}

TEST_F(Upgrade, EndsWithoutATraceWhenTheUserCancelsTheBackup) {
    struct Cancelled : Progress {
        void letEventsRun() override { ++steps; }
        bool stopped() const override { return steps > 0; }
        int steps = 0;
    } cancelled;
    user.expect(kQuestion, Answer::Yes);
    EXPECT_FALSE(modVersion6::gConfirmVersion6_Load("C:\\Courses\\Safety\\course.qx5", bVersion6, cancelled));
    EXPECT_EQ(names(kBackups), "");
}

TEST_F(Upgrade, StopsWithoutABackup) {
    user.expect(kQuestion, Answer::Yes).expect("The project was not opened, because no backup could be made.");
    {
        const FullDisk disk(100);
        EXPECT_FALSE(confirmed("C:\\Courses\\Safety\\course.qx5"));
    }
    EXPECT_EQ(names(kBackups), "");
}

TEST_F(Upgrade, BringsNewButtonsAndAMenu) {
    const std::string design = program().gstAppPath + "design6\\purple\\";
    const std::string system = "C:\\Courses\\Safety\\images\\system\\";
    for (const DesignFileEntry& entry : garrDesignFiles) {
        if (entry.bOptional) continue;
        write(design + std::string(entry.stFile), "new");
        if (entry.bRollover) write(design + modThemes::gThemes_Designs_Check_Rollover(entry), "new");
    }
    write(design + "buttons.ini", "new");
    write(program().gstAppPath + "menus\\starter\\menu.js", "new");
    for (const char* file : {"exit.png", "goback.png", "radio_n.png", "BackgroundTop.jpg", "exit.psd"}) {
        write(system + file, "old");
    }

    user.expect(kQuestion, Answer::Yes);
    EXPECT_TRUE(confirmed("C:\\Courses\\Safety\\course.qx5"));
    user.expect("Could not copy the buttons").expect("menu.js").expect("The project was not opened");
    {
        const FullDisk disk(1);
        EXPECT_FALSE(modVersion6::gLoadLFile_ConvertV6(false, 7, "C:\\Courses\\Safety\\"));
    }
    EXPECT_TRUE(modVersion6::gLoadLFile_ConvertV6(false, 7, "C:\\Courses\\Safety\\"));
    EXPECT_EQ(files::read(system + "exit.png"), "new");
    EXPECT_EQ(files::read(system + "BackgroundTop.jpg"), "old");
    EXPECT_EQ(files::read(system + "backgrounds.ini"),
              "[main]\r\nTitle=Exisiting Branding\r\nDesc=Backgrounds updated "
              "with a v5 upgrade\r\nOwner=v5 Upgrade\r\n");
    for (const char* gone : {"old.gif", "goback.png", "radio_n.png"})
        EXPECT_FALSE(files::exists(system + gone)) << gone;
    EXPECT_TRUE(files::exists(system + "exit.psd")) << "a drawing of the user's";
    EXPECT_EQ(names("C:\\Courses\\Safety\\images\\menu"), "menu.js ");

    // The next opening, when the project was not saved as one of version 6.
    write(system + "mine.png", "added since");
    write(system + "exit.png", "chosen since");
    user.expect(kQuestion, Answer::Yes);
    EXPECT_TRUE(confirmed("C:\\Courses\\Safety\\course.qx5"));
    EXPECT_TRUE(modVersion6::gLoadLFile_ConvertV6(false, 7, "C:\\Courses\\Safety\\"));
    EXPECT_TRUE(files::exists(system + "mine.png"));
    EXPECT_EQ(files::read(system + "exit.png"), "chosen since");
    EXPECT_EQ(names(kBackups), "course.zip ") << "nothing is taken away any more";
}

TEST_F(Upgrade, LeavesTheButtonsAloneWithoutNewOnes) {
    write(program().gstAppPath + "design6\\aqua\\exit.png", "new");
    write(program().gstAppPath + "menus\\starter\\menu.ini", "new");
    user.expect("The project keeps its old buttons");
    EXPECT_TRUE(modVersion6::gLoadLFile_ConvertV6(false, 1, "C:\\Courses\\Safety\\"));
    EXPECT_EQ(names("C:\\Courses\\Safety\\images\\system"), "old.gif ");
}
