// A build into a new folder: what the course holds, and what happens when it cannot be had.
#include <regex>
#include <set>

#include "common/Reporter.h"
#include "document/PageIndex.h"
#include "output/Lines.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"
#include "tests/publish/Rebuild.h"
#include "tests/support/ClosedPath.h"
#include "tests/support/FullDisk.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

namespace {

namespace fs = std::filesystem;

std::string linkTo(const std::string& file) {
    RichText text;
    text.paragraphs = {{{richtext::link(u"Read", text::toUtf16(file))}}};
    return text.toRtf();
}

// As a web server reads an address.
std::string decoded(std::string address) {
    for (std::size_t at = 0; (at = address.find('%', at)) != std::string::npos; ++at) {
        address.replace(at, 3, 1, static_cast<char>(std::stoi(address.substr(at + 1, 2), nullptr, 16)));
    }
    return address;
}

class Builder : public Rebuild {
  protected:
    // The files that the course's files name, as paths from its root; every one that is not there fails the test.
    std::set<std::string> namedFiles(const Files& all) const {
        static const std::regex kName(
            R"(((?:src|href|background)=["']?|url\(["']?)?([\w./-]+\.(?:htm|css|js|png|gif|jpg|ico|htc|xml|swf|mp3|webm|txt))\b)");
        // No browser asks for these: the sheets name two logos for elements that no page has, and the names of the
        // Flash players only tell cv_flash.js what to show in their place. The tile stands in a comment. Only a
        // course with the copy of a Flash film has the emulator, and asks for it.
        static const std::regex kNeverLoaded(
            R"(((left|right)_logo|tile_main)\.gif$|(MediaPlayer|playerProductInstall|[12])\.swf$|ruffle/cv_film\.js$)");
        std::set<std::string> named;
        for (const auto& [path, content] : all) {
            if (!std::regex_search(path, std::regex(R"(\.(htm|css|js|xml|htc)$)"))) continue;
            for (const std::string& word : wordsWithPoints(content)) {
                for (std::sregex_iterator match(word.begin(), word.end(), kName), end; match != end; ++match) {
                    const std::string name = (*match)[2];
                    // Only the open input pages of the other designs call the function that opens it.
                    if (design == Design::Accessible && path.ends_with(".js") && name.ends_with("printable.htm"))
                        continue;
                    // A launch page writes its buttons into a frame of the root.
                    const bool isButton = path.find("/sco_") != std::string::npos && word.starts_with("src=images/");
                    const bool isExact = (*match)[1].matched && !path.ends_with(".js") && !path.ends_with(".xml");
                    const std::string found = resolved(all, isButton ? "lower.htm" : path, name, isExact);
                    EXPECT_TRUE(!found.empty() || std::regex_search(name, kNeverLoaded)) << path << " names " << name;
                    named.insert(found);
                }
            }
        }
        return named;
    }

    // A progress that does something while events run.
    struct Watching : Progress {
        void text(const std::string& shown) override { texts.push_back(shown); }
        void step() override { ++steps; }
        void setMaximum(int most) override { maximum = most; }
        void letEventsRun() override { meanwhile(); }
        bool stopped() const override { return steps >= stopAtStep; }

        std::function<void()> meanwhile = [] {};
        std::vector<std::string> texts;
        int steps = 0, maximum = 0, stopAtStep = 1000;
    } watching;
    BuildResult buildWatched() { return buildIn(design, project, order, watching); }

    int markedPages() const {
        return static_cast<int>(std::ranges::count(project.arrPageIndex, true, &PageEntry::Changed));
    }

  private:
    // Comments of scripts are for their readers.
    static std::vector<std::string> wordsWithPoints(const std::string& content) {
        std::vector<std::string> words;
        for (const std::string& line : text::split(content, "\n")) {
            if (text::trim(line).starts_with("//")) continue;
            for (std::string& word : text::split(line.substr(0, line.find("  // ")), " ")) {
                if (word.find('.') != std::string::npos && word.find("://") == std::string::npos) words.push_back(word);
            }
        }
        return words;
    }
    // An attribute or a style sheet names a file from its own place. A script or a list puts a path together, so the
    // end of one is all that can be asked for.
    static std::string resolved(const Files& all, const std::string& from, const std::string& name, bool isExact) {
        const std::string beside = (fs::path(from).parent_path() / name).lexically_normal().string();
        if (all.contains(beside) || isExact) return all.contains(beside) ? beside : "";
        const std::string end = name.substr(std::min(name.find_first_not_of("./"), name.size()));
        const auto found = std::ranges::find_if(all, [&](const auto& file) { return file.first.ends_with(end); });
        return found == all.end() ? "" : found->first;
    }
};

struct Kind {
    int menuStyle;
    PublishKind publishType;
    bool fullCourse = true;
};
class EveryKindOfBuild : public Builder, public testing::WithParamInterface<Kind> {};

class EveryOlderBuild : public Builder, public testing::WithParamInterface<std::tuple<Design, Kind>> {
  protected:
    EveryOlderBuild() {
        design = std::get<Design>(GetParam());
        header.iMenuStyle = static_cast<Integer>(std::get<Kind>(GetParam()).menuStyle);
        order.settings.PublishType = std::get<Kind>(GetParam()).publishType;
        order.settings.PoweredBy = true;
        keepPagesOf(design, project);
    }
};

}  // namespace

TEST_P(EveryKindOfBuild, HoldsEveryFileThatIsNamedAndNoOther) {
    header.iMenuStyle = static_cast<Integer>(GetParam().menuStyle);
    order.settings.PublishType = GetParam().publishType;
    order.settings.FullCourse = GetParam().fullCourse;
    order.settings.LMSOutput = STANDARD_LMS;
    order.settings.PoweredBy = true;
    // The pages spell these in another way than the disk.
    project.arrINTRO[1].stAudio = "TALK.mp3";
    project.arrTEXT[1].stText1 = linkTo("CheckList.txt");
    project.arrTEXT[1].stText2 = asRichText(R"(<img src="../../images/user/Helmet.png">)");
    files::write(order.source.ImagesUser + "unused.png", "on no page").orThrow();
    files::write(order.source.IncludedFiles + "private.txt", "on no page").orThrow();

    const BuildResult result = tryBuild();
    EXPECT_THAT(result.failures, IsEmpty());
    EXPECT_THAT(result.warnings, IsEmpty());

    const Files all = filesIn(order.folders);
    std::set<std::string> named = namedFiles(all);
    // Where a course is entered, the frames of classic pages, and the pages, which the scripts reach by their numbers.
    named.insert({"index.htm", "demo.htm", "imsmanifest.xml", "upper.htm", "lower.htm", "blank.htm"});
    named.insert({"adlcp_rootv1p2.xsd", "ims_xml.xsd", "imscp_rootv1p1p2.xsd", "imsmd_rootv1p2p1.xsd"});
    int section = 0, page = 0;
    for (const PageEntry& entry : project.arrPageIndex) {
        if (entry.Kind == SECTION_ENTRY) ++section, page = 0;
        if (entry.Kind == SECTION_ENTRY) continue;
        const std::string path = Lines::line("sections/section_", section, "/page_", section ? ++page : 0, ".htm");
        EXPECT_TRUE(all.contains(path)) << path;
        named.insert(path);
    }
    const std::regex copiedWhole("^(js|images/system|images/menu|sections/help)/");
    for (const auto& [path, content] : all) {
        if (path.ends_with('/') || std::regex_search(path, copiedWhole)) continue;
        const std::string file = path.ends_with(".xml.js") ? path.substr(0, path.size() - 3) : path;
        EXPECT_TRUE(named.contains(file)) << "nothing names " << path;
    }
    EXPECT_EQ(has("demo.htm"), GetParam().fullCourse && GetParam().publishType == PUBLISH_HTML);
    EXPECT_EQ(has("images/menu"), GetParam().menuStyle == 3);
}
INSTANTIATE_TEST_SUITE_P(Builder, EveryKindOfBuild,
                         testing::Values(Kind{1, PUBLISH_MULTI_SCO}, Kind{2, PUBLISH_HTML}, Kind{3, PUBLISH_SINGLE_SCO},
                                         Kind{1, PUBLISH_HTML, false}));

TEST_P(EveryOlderBuild, HoldsEveryFileThatIsNamedAndNoScriptOfAnotherDesign) {
    order.settings.LMSOutput = STANDARD_LMS;
    const BuildResult result = tryBuild();
    EXPECT_THAT(result.failures, IsEmpty());
    EXPECT_THAT(result.warnings, IsEmpty());
    EXPECT_THAT(namedFiles(filesIn(order.folders)),
                testing::IsSupersetOf({"images/user/workshop.png", "images/user/talk.mp3", "js/cv_cookie.js",
                                       "included_files/checklist.txt", "included_files/help.txt"}));
    EXPECT_FALSE(has("js/page_src.js"));
    EXPECT_EQ(has("js/cv_hottext.js"), design == Design::Classic);

    design = Design::Current;
    build();
    EXPECT_FALSE(has("js/cv_scorm.js"));
}

TEST_P(EveryOlderBuild, TellsOfAFailedPageAndOfAStop) {
    project.arrTEXT.clear();
    EXPECT_THAT(tryBuild().failures, ElementsAre(StartsWith("Page 1.2 \"Rights and duties\" could not be written")));
    EXPECT_FALSE(has("imsmanifest.xml"));
    watching.stopAtStep = 3;
    EXPECT_TRUE(buildWatched().stopped);
    EXPECT_FALSE(has("index.htm"));
}
INSTANTIATE_TEST_SUITE_P(Builder, EveryOlderBuild,
                         testing::Combine(testing::Values(Design::Classic, Design::Accessible),
                                          testing::Values(Kind{1, PUBLISH_MULTI_SCO}, Kind{2, PUBLISH_HTML},
                                                          Kind{3, PUBLISH_SINGLE_SCO})));

TEST_F(Builder, AFileThatTheProjectLacksIsAWarningOnceThatTellsWhoNamesIt) {
    project.arrTEXT[1].stAudio = project.arrINTRO[1].stAudio = "lost.mp3";
    project.arrJUKEBOXPictures[1].stImageFile = "D:\\Old\\slide.png";
    project.arrPageIndex[1].Description = linkTo("10:30.pdf");
    header.stHelpFile = "manual.pdf";
    const auto title = [&](int entry) { return "\"" + project.arrPageIndex[entry].Title + "\" names the file "; };
    const BuildResult result = tryBuild();
    EXPECT_TRUE(result);
    EXPECT_THAT(
        result.warnings,
        ElementsAre(
            AllOf(StartsWith("Page 1.1 " + title(2) + "\"lost.mp3\""), HasSubstr("/Sample/images/user")),
            HasSubstr(title(sample.entryOf(JUKEBOX)) + "\"D:\\Old\\slide.png\", which is not in "),
            StartsWith("Section " + title(1) + "\"10:30.pdf\", but a course holds no file with"),
            AllOf(StartsWith("The course names the file \"manual.pdf\""), HasSubstr("/Sample/included_files"))));
}

TEST_F(Builder, ALinkLeadsToItsFileWhateverTheName) {
    struct Case {
        std::string onDisk;  // UTF-8
        std::string text;
        std::string address;
    };
    const auto foreign = [](const std::string& target) {
        return R"({\rtf1{\field{\*\fldinst HYPERLINK ")" + target + R"("}{\fldrslt Read}}})";
    };
    const Case cases[]{
        {"caf\xC3\xA9 #1 50%.txt", linkTo("CAF\xC9 #1 50%.txt"), "CAF%C3%89 %231 50%25.txt"},
        {"Q&copy.txt", linkTo("Q&copy.txt"), "Q%26copy.txt"},
        {"why?.txt", linkTo("why?.txt"), "why%3F.txt"},
        {"\xD0\x96.txt", linkTo("?0416.txt"), "%D0%96.txt"},
        {"\xD0\xAF\xF0\x9F\x98\x80.txt", foreign(R"(\u1071?\u-10179?\u-8704?.txt)"), "%D0%AF%F0%9F%98%80.txt"},
        {"pasted.txt", foreign("pasted.txt"), "pasted.txt"}};
    for (const auto& [onDisk, text, address] : cases) {
        files::write(order.source.IncludedFiles + files::nameFromMachine(onDisk), onDisk).orThrow();
        project.arrTEXT[1].stText1 = text;
        MarkChanged(project, sample.entryOf(TEXT));
        EXPECT_EQ(tryBuild().warnings.size(), onDisk == "why?.txt" ? 1U : 0U) << "Windows cannot hold that name";
        EXPECT_THAT(read("sections/section_1/page_2.htm"), HasSubstr("\"../../included_files/" + address + "\""));
        EXPECT_TRUE(has("included_files/" + decoded(address))) << address;
    }
}

TEST_F(Builder, NoNameLeadsOutOfTheProjectOrTheCourse) {
    files::write("C:\\secret.txt", "the secret").orThrow();
    fs::create_symlink(places.machine("home/secret.txt"), places.machine("home/Sample/images/user/link.mp3"));
    fs::create_directory_symlink(places.machine("home"), places.machine("home/Sample/included_files/home"));
    header.bIncludeAllFiles = header.bIncludeAllImages = kTrue;
    for (const char* name :
         {"..\\..\\..\\secret.txt", "../../../secret.txt", "C:\\secret.txt", "..", ".", "link.mp3"}) {
        project.arrINTRO[1].stAudio = project.arrMCQ[1].Image.stFile = header.Logo.stFile = header.stHelpFile = name;
        const BuildResult result = tryBuild();
        EXPECT_TRUE(result);
        EXPECT_THAT(result.warnings, testing::Contains(HasSubstr("\"" + std::string(name) + "\"")));
        for (const auto& [path, content] : filesIn(publishFolders("T:\\"))) {
            EXPECT_TRUE(path.starts_with("Course/")) << path;
            EXPECT_EQ(content.find("the secret"), std::string::npos) << path;
            EXPECT_EQ(content.find("../secret.txt"), std::string::npos) << path;
        }
    }
    EXPECT_EQ(files::read("C:\\secret.txt"), "the secret");
}

TEST_F(Builder, RefusesAFolderWhereItWouldDeleteTheUsersFiles) {
    files::write(order.source.ImagesUser + "unused.png", "on no page").orThrow();
    for (const std::string& root : {order.source.Root, std::string("C:\\"), std::string()}) {
        order.folders = publishFolders(root);
        EXPECT_THAT(tryBuild().failures, testing::SizeIs(1)) << root;
    }
    EXPECT_TRUE(files::exists(order.source.ImagesUser + "unused.png"));
}

TEST_F(Builder, WholeFoldersComeAlongWhenTheProjectAsksForThem) {
    files::createFolders(order.source.IncludedFiles + "forms").orThrow();
    for (const char* name : {"images\\user\\unused.png", "images\\user\\Thumbs.db", "included_files\\forms\\a.txt",
                             "images\\user\\intro_skin.swf", "images\\user\\intro2.swf"}) {
        files::write(order.source.Root + name, name).orThrow();
    }
    header.bIncludeAllFiles = header.bIncludeAllImages = kTrue;
    build();
    EXPECT_TRUE(has("images/user/unused.png") && has("included_files/forms/a.txt"));
    EXPECT_FALSE(has("images/user/Thumbs.db"));

    const std::array folders{"images\\system", "images\\user", "images\\menu", "included_files"};
    for (const std::string folder : folders) {
        files::createFolders(order.source.Root + folder + "\\.git").orThrow();
        files::write(order.source.Root + folder + "\\.git\\config", "password").orThrow();
        files::write(order.source.Root + folder + "\\.~lock.plan.odt#", "Ann").orThrow();
    }
    files::createFolders(order.source.ImagesSystem + "drafts").orThrow();
    files::write(order.source.ImagesSystem + "drafts\\exit.psd", "drawing").orThrow();
    build();
    for (const auto& [path, content] : filesIn(order.folders)) {
        EXPECT_TRUE(path.find("/.") == std::string::npos && path.find("drafts") == std::string::npos) << path;
    }

    header.bIncludeAllFiles = header.bIncludeAllImages = kFalse;
    project.arrFLASH_TEXT[1].stFlashFile = "intro_skin.swf";
    build();
    EXPECT_FALSE(has("images/user/unused.png") || has("included_files/forms"));
    EXPECT_TRUE(has("images/user/intro2.swf"));
}

TEST_F(Builder, APageThatFailsIsNamedOnceAndStaysMarked) {
    const Records<TEXTRecord> texts = std::exchange(project.arrTEXT, {});
    order.settings.PublishType = PUBLISH_SINGLE_SCO;
    const BuildResult result = tryBuild();
    EXPECT_FALSE(result);
    EXPECT_THAT(result.failures,
                ElementsAre("Page 1.2 \"Rights and duties\" could not be written: The page has lost its content."));
    EXPECT_TRUE(project.arrPageIndex[sample.entryOf(TEXT)].Changed);
    EXPECT_EQ(markedPages(), 1);
    EXPECT_TRUE(has("sections/section_1/page_3.htm"));
    EXPECT_FALSE(has("imsmanifest.xml"));

    project.arrTEXT = texts;
    build();
    EXPECT_TRUE(has("sections/section_1/page_2.htm") && has("imsmanifest.xml"));
    EXPECT_EQ(markedPages(), 0);
}

TEST_F(Builder, AFullDiskIsToldOnceAndLeavesNoCourse) {
    build();
    project.arrTEXT[1].stText1 = asRichText(std::string(100'000, 'x'));
    MarkChanged(project, 0);
    {
        const FullDisk full(90'000);
        EXPECT_THAT(tryBuild().failures, ElementsAre(AllOf(HasSubstr("disk is full"), HasSubstr("page_2.htm"))));
    }
    EXPECT_FALSE(has("index.htm") || has("sections/section_1/page_2.htm"));
    EXPECT_TRUE(project.arrPageIndex[sample.entryOf(TEXT)].Changed);
    build();
    EXPECT_TRUE(has("index.htm"));
    EXPECT_GT(read("sections/section_1/page_2.htm").size(), 100'000U);
}

TEST_F(Builder, AFolderThatCannotBeMadeIsToldOnce) {
    files::write("T:\\Course", "a file in the way").orThrow();
    EXPECT_THAT(tryBuild().failures,
                ElementsAre(HasSubstr("Could not create folder at " + places.machine("temporary"))));
}

TEST_F(Builder, WhatItMayNotReadOrWriteIsToldOnceAndMadeGoodLater) {
    const fs::path source = files::toMachine(order.source.Root);
    const std::tuple<fs::path, mode_t, std::string> cases[]{
        {source / "images/user/workshop.png", 0, "Could not copy "},
        {source / "images/user" / header.Logo.stFile, 0, "Could not copy "},
        {source / "images/system/backgroundtop.gif", 0, "Could not copy "},
        {source / "images/user", 0, "Could not read "},
        {source / "included_files", 0400, "Could not read "},
        {onMachine("sections/section_2"), 0500, "Could not write into "},
        {onMachine("."), 0500, "Could not write into "}};
    build();
    for (const auto& [path, mode, words] : cases) {
        SCOPED_TRACE(path);
        project.arrPageIndex[0].Title += "!";  // every page shows it
        {
            const ClosedPath closed(path, mode);
            const BuildResult result = tryBuild();
            EXPECT_THAT(result.failures, ElementsAre(StartsWith(words + fs::canonical(path).string())));
            EXPECT_THAT(result.warnings, IsEmpty());
        }
        build();
        expectSameAsNew();
    }
}

TEST_F(Builder, AnInstallationWithoutScriptsGivesNoCourse) {
    files::Places bare = files::places();
    bare.installation = places.machine("installation");
    files::setPlaces(bare);
    EXPECT_THAT(tryBuild().failures, ElementsAre(HasSubstr("Install the program again")));
}

TEST_F(Builder, TheProgressMovesToItsEnd) {
    EXPECT_TRUE(buildWatched());
    EXPECT_GT(watching.steps, 19);
    EXPECT_EQ(watching.steps, watching.maximum);
    EXPECT_THAT(watching.texts, testing::Contains("Processing Menu..."));
}

TEST_F(Builder, StopEndsItAtOnceAndTheNextBuildGoesOn) {
    watching.stopAtStep = 5;
    const BuildResult result = buildWatched();
    EXPECT_FALSE(result);
    EXPECT_TRUE(result.stopped);
    EXPECT_THAT(result.failures, IsEmpty());
    EXPECT_EQ(watching.steps, 5);
    EXPECT_FALSE(has("index.htm") || has("demo.htm") || has("sections/section_1/page_3.htm"));
    EXPECT_EQ(markedPages(), 17);

    build();
    EXPECT_TRUE(has("index.htm") && has("sections/section_1/page_3.htm"));
    EXPECT_THAT(read("standard-colours.css"), HasSubstr("#C00000"));  // of the first page, written before the stop
}

TEST_F(Builder, StopDoesNotWaitForALongFilm) {
    struct StopsInTheFilm : Progress {
        bool stopped() const override { return fs::exists(film); }
        fs::path film;
    } progress;
    progress.film = onMachine("images/user/drill.webm");
    files::write(order.source.ImagesUser + "drill.webm", std::string(3'000'000, 'x')).orThrow();
    EXPECT_TRUE(modPage::new_Publish_CreatePreview(project, order, progress).stopped);
    EXPECT_FALSE(fs::exists(progress.film));
}

TEST_F(Builder, WhatHappensWhileEventsRunIsNotTheBuilds) {
    header.bAccess = kTrue;
    project.arrINTRO[1].stAltContent = asRichText("Told in other words");
    SampleCourse other;
    BuildOrder otherOrder = order;
    otherOrder.folders = publishFolders("T:\\Other");
    noBox.expect("Routine: timer");
    bool first = true;
    watching.meanwhile = [&] {
        EXPECT_EQ(header.bAccess, kTrue) << "a save would lose the switch";
        EXPECT_THAT(modPage::new_Publish_CreatePreview(other.project, otherOrder, silent).failures,
                    ElementsAre(HasSubstr("Another course is being built")));
        if (std::exchange(first, false)) modVorl::ReportError("window", "timer", 9);
    };
    EXPECT_TRUE(buildWatched());
    EXPECT_THAT(read("sections/section_1/page_1.htm"), Not(HasSubstr("Told in other words")));
    EXPECT_TRUE(modPage::new_Publish_CreatePreview(other.project, otherOrder, silent));
}
