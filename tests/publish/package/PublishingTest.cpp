// From the choices to the ZIP file: it is announced only when everything is in it.
#include "publish/package/Publishing.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "document/ProjectFile.h"
#include "platform/Machine.h"
#include "platform/Text.h"
#include "platform/zip/ZipArchive.h"
#include "tests/support/Command.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Narration.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

using testing::AllOf;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

const std::string kToday = "C:\\Sample\\publish\\DEC_05_2026\\";
const std::string kArchive = kToday + "Safety_SINGLESCO.zip";

// Does something once, so many steps after a text was shown.
class Meddler : public Progress {
  public:
    Meddler(std::string when, int steps, std::function<void(Meddler&)> deed)
        : when_(std::move(when)), steps_(steps), deed_(std::move(deed)) {}
    void text(const std::string& text) override { counts_ = counts_ || text.starts_with(when_); }
    void step() override {
        if (counts_ && --steps_ == 0) deed_(*this);
    }
    bool stopped() const override { return halted; }

    bool halted = false;

  private:
    std::string when_;
    int steps_;
    std::function<void(Meddler&)> deed_;
    bool counts_ = false;
};

class Publishing : public InPlaces {
  protected:
    Publishing() {
        places.useRealInstallation();
        machine::holdClock(std::tm{.tm_mday = 5, .tm_mon = 11, .tm_year = 126});
        order.source = sample.makeFolder();
        modPublish::setDefaultScoring(order, sample.project);
    }
    ~Publishing() override { machine::holdClock({}); }

    PublishResult publish(Progress&& progress = {}) {
        return modPublish::publishCourse(sample.project, order, progress);
    }

    void leaveOlderArchive() {
        files::createFolders(kToday).orThrow();
        files::write(kArchive, "older").orThrow();
    }
    void expectOnlyTheOlderArchive(const PublishResult& result, const std::string& told) {
        EXPECT_FALSE(result);
        EXPECT_THAT(result.issues(), AllOf(StartsWith("Zip did not Complete.\r\n\r\nError"), HasSubstr(told)));
        EXPECT_THAT(result.issues(), HasSubstr("an earlier publish"));
        EXPECT_EQ(files::read(kArchive), "older");
        EXPECT_EQ(files::list(kToday, "*", files::Listed::Everything).size(), 1u);
    }

    ScriptedQuestions noBox;
    SampleCourse sample;
    BuildOrder order{.settings = {.FullCourse = true,
                                  .PublishType = PUBLISH_SINGLE_SCO,
                                  .ScormVersion = 1,
                                  .IsPublish = true,
                                  .ManifestTitle = "Safety"},
                     .folders = publishFolders("T:\\Work"),
                     .projectName = "Safety"};
};

}  // namespace

// One working folder serves them all, as it does in the editor.
TEST_F(Publishing, EveryPackageHoldsItsFolderAndTheFilesThatItsManifestNames) {
    leaveOlderArchive();
    const struct {
        PublishKind kind;
        LmsKind lms;
        const char* name;
        int scos;
    } cases[] = {{PUBLISH_MULTI_SCO, ORACLE_LMS, "Safety_MULTISCO.zip", 3},
                 {PUBLISH_SINGLE_SCO, HOSTING_LMS, "Safety_SINGLESCO.zip", 1},
                 {PUBLISH_MULTI_SCO, STANDARD_LMS, "Safety_MULTISCO.zip", 3}};
    for (const auto& row : cases) {
        order.settings.PublishType = row.kind;
        order.settings.LMSOutput = row.lms;
        const PublishResult result = publish();
        ASSERT_TRUE(result) << result.issues();
        ASSERT_EQ(result.stOutputFolder + result.stZipName, kToday + row.name);

        const std::string unpacked = places.machine("unpacked");
        runCommand("rm -rf " + unpacked + " && unzip -q '" + files::toMachine(kToday + row.name) + "' -d " + unpacked +
                   " && diff -r " + unpacked + " " + files::toMachine(order.folders.Root));
        runCommand("! find " + unpacked + " ! -perm -u=w | grep .");
        // As after it was opened from a preview.
        std::filesystem::permissions(files::toMachine(order.folders.IncludedFiles + "checklist.txt"),
                                     std::filesystem::perms::owner_read);
        for (int sco = 1; sco <= row.scos; ++sco) {
            const std::string resource = "//*[@identifier=\"SCO" + std::to_string(sco) + "\"]";
            runCommand("cd " + unpacked + " && test -s \"$(xmllint --xpath 'concat(" + resource + "/@xml:base, " +
                       resource + "/*/@href)' imsmanifest.xml)\"");
        }
    }
}

TEST_F(Publishing, ACatalogueCarriesTheProjectFileAndItsVersion) {
    order.settings.PublishType = PUBLISH_CATALOGUE;
    const PublishResult unsaved = publish();
    EXPECT_THAT(unsaved.issues(), HasSubstr("Safety.qx6 is not there"));
    EXPECT_THAT(unsaved.issues(), testing::Not(HasSubstr("an earlier publish")));
    EXPECT_FALSE(files::exists(unsaved.stOutputFolder + unsaved.stZipName));

    sample.project.bProjectChanged = false;
    for (const auto& [format, name] : {std::pair(kFormat53, "Safety_WEB53.zip"), {kFormat64, "Safety_WEB61.zip"}}) {
        const std::string content = writeProject(sample.project, format);
        files::write("C:\\Sample\\Safety.qx6", content).orThrow();
        EXPECT_TRUE(publish());
        EXPECT_TRUE(archives::read(kToday + name, "Safety.qx6") == content) << name;
    }
    sample.project.bProjectChanged = true;
    const PublishResult behind = publish();
    EXPECT_TRUE(behind.written);
    EXPECT_THAT(behind.issues(), HasSubstr("lacks the changes that are not saved"));
}

TEST_F(Publishing, APageThatCannotBeWrittenLeavesTheOlderArchive) {
    leaveOlderArchive();
    sample.project.arrTEXT.clear();
    expectOnlyTheOlderArchive(publish(), "Rights and duties");
}

TEST_F(Publishing, AFullDiskLeavesTheOlderArchive) {
    leaveOlderArchive();
    std::optional<FullDisk> disk;
    const PublishResult result = publish(Meddler("Creating Zip", 1, [&](Meddler&) { disk.emplace(50'000); }));
    disk.reset();
    expectOnlyTheOlderArchive(result, "File too large");
}

TEST_F(Publishing, AReadOnlyArchiveIsNotReplaced) {
    leaveOlderArchive();
    std::filesystem::permissions(files::toMachine(kArchive), std::filesystem::perms::owner_read);
    expectOnlyTheOlderArchive(publish(), "Permission denied");
}

TEST_F(Publishing, AHaltAtAnyTimeLeavesTheOlderArchive) {
    leaveOlderArchive();
    for (const auto& [when, steps] : {std::pair("Processing", 3), {"Creating Zip", 10}, {"Creating Zip", 90}}) {
        expectOnlyTheOlderArchive(publish(Meddler(when, steps, [](Meddler& user) { user.halted = true; })), "halted");
    }
}

TEST_F(Publishing, AnArchiveThatLacksAPictureIsWrittenButIsNoSuccess) {
    files::removeFile(order.source.ImagesUser + "workshop.png").orThrow();
    const PublishResult result = publish();
    EXPECT_FALSE(result);
    EXPECT_THAT(result.issues(), AllOf(StartsWith("- Page 1.3"), HasSubstr("workshop.png")));
    EXPECT_TRUE(archives::read(kArchive, "index.htm"));
}

TEST_F(Publishing, RemovesWhatKilledPublishesLeftOnAnyDay) {
    const std::string earlier = "C:\\Sample\\publish\\NOV_30_2026\\", own = "C:\\Sample\\publish\\Keep\\";
    const std::pair<std::string, bool> stays[]{{kArchive + ".new.a1B2c3", false},
                                               {earlier + "Old_HTML.zip.new.XyZ789", false},
                                               {earlier + ".Old_HTML.zip.new", false},
                                               {earlier + ".Old_HTML.zip.new.XyZ789", false},
                                               {kArchive + ".new", true},
                                               {earlier + "Old_HTML.zip", true},
                                               {earlier + "Old_HTML.zip.new.txt", true},
                                               {own + "Old_HTML.zip.new.XyZ789", true}};
    for (const std::string& folder : {kToday, earlier, own}) files::createFolders(folder).orThrow();
    for (const auto& [file, kept] : stays) files::write(file, "half").orThrow();
    ASSERT_TRUE(publish());
    for (const auto& [file, kept] : stays) EXPECT_EQ(files::exists(file), kept) << file;
}

TEST_F(Publishing, OddNamesStayOutOfAnArchiveThatIsStillWritten) {
    ProjectHeader& header = sample.project.recProject;
    header.bIncludeAllFiles = header.bIncludeAllImages = kTrue;
    const std::string& included = order.source.IncludedFiles;
    header.stHelpFile = files::nameFromMachine("..\\..\\evil.htm");
    files::createFolders(included + files::nameFromMachine("a\\..\\..\\evil")).orThrow();
    for (const std::string& name :
         {header.stHelpFile, files::nameFromMachine("a\\..\\..\\evil.bat"), files::nameFromMachine("evil\xE9.txt")}) {
        files::write(included + name, "odd").orThrow();
    }
    const std::string pictures = places.machine("home/Sample/images/user/");
    std::filesystem::copy_file(pictures + "workshop.png", pictures + "Helmet.PNG");

    const PublishResult result = publish();
    EXPECT_TRUE(result.written);
    EXPECT_EQ(result.garrZipMessages.size(), 5u) << result.issues();
    EXPECT_THAT(
        result.issues(),
        AllOf(HasSubstr(R"(/a\..\..\evil.bat was left out)"), HasSubstr(R"(/..\..\evil.htm was left out)"),
              HasSubstr(R"(/a\..\..\evil was left out)"), HasSubstr(".txt was left out of the course: its name is not"),
              HasSubstr("/helmet.png and " + pictures + "Helmet.PNG differ only in letter case")));
    runCommand("! unzip -l '" + files::toMachine(kArchive) + "' | grep -a evil");
}

TEST_F(Publishing, WarnsOfNamesThatWindowsCannotHold) {
    sample.project.recProject.bIncludeAllFiles = kTrue;
    const std::string included = files::toMachine(order.source.IncludedFiles) + "/";
    for (const char* name :
         {"What?.pdf", "a:b.txt", "aux.png", "end.", "\xC5\x81\xC3\xB3\x64\xC5\xBA.pdf", "plain.pdf"}) {
        std::ofstream(included + name) << name;
    }
    const PublishResult result = publish();
    EXPECT_TRUE(result.written);
    EXPECT_EQ(result.garrZipMessages.size(), 4U) << result.issues();
    for (const char* name : {"What?003F.pdf", "a:b.txt", "aux.png", "end."}) {
        EXPECT_THAT(result.issues(), HasSubstr(name + std::string(" has a name that Windows cannot hold")));
    }
    runCommand("unzip -l '" + files::toMachine(kArchive) + "' | grep What");
}

TEST_F(Publishing, FollowsALinkInPlaceOfThePublishFolderButNoneInIt) {
    namespace fs = std::filesystem;
    const std::string publishFolder = places.machine("home/Sample/publish"), own = places.machine("home/own");
    fs::remove_all(publishFolder);
    fs::create_directories(own + "/day");
    fs::create_directory_symlink(own, publishFolder);
    fs::create_directory_symlink(own + "/day", files::toMachine(kToday));
    std::ofstream(own + "/day/Safety_SINGLESCO.zip") << "the user's own";
    const PublishResult refused = publish();
    EXPECT_FALSE(refused.written);
    EXPECT_THAT(refused.issues(), HasSubstr("is a link to " + own + "/day. A real folder must take its place."));
    EXPECT_EQ(files::read("C:\\own\\day\\Safety_SINGLESCO.zip"), "the user's own");

    fs::remove(files::toMachine(kToday));
    EXPECT_TRUE(publish());
    EXPECT_TRUE(files::exists(kArchive));
}

TEST_F(Publishing, HoldsTheTakeThatHasReplacedASound) {
    ASSERT_TRUE(publish());
    narrate(order.source.ImagesUser + "talk.MP3", 1);
    ASSERT_TRUE(publish());
    EXPECT_TRUE(archives::read(kArchive, "images/user/talk.mp3") == files::read(order.source.ImagesUser + "talk.mp3"));
    EXPECT_EQ(files::size(order.source.ImagesUser + "talk.mp3") / 1000, 4) << "a second of 32 kbit/s";
}
