// Builds the sample course into a folder, for the tests that run it in a browser and for a look at it:
//   build_sample <folder> [<setting>=<value> ...]
// The settings are those of settingsOf. Without any it is a published web course. With "PublishType=3 zipped=1" it is
// an archive that, unpacked, opens in the editor: it holds the project file too.
#include <functional>
#include <iostream>
#include <map>

#include "document/ProjectFile.h"
#include "document/Scoring.h"
#include "platform/Text.h"
#include "publish/package/Publishing.h"
#include "tests/support/Narration.h"
#include "tests/support/OlderDesigns.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/TemporaryPlaces.h"
#include "tests/tools/SampleChanges.h"
#include "tests/tools/SampleLooks.h"

namespace {

struct Wish {
    SampleCourse sample;
    bool soundsEverywhere = false;
    BuildOrder order{.settings = {.FullCourse = true,
                                  .ExitButtonMode = EXIT_ON_ALL_PAGES,
                                  .LMSOutput = STANDARD_LMS,
                                  .IsPublish = true,
                                  .PoweredBy = true,
                                  .ManifestTitle = "Safe at Work"},
                     .projectName = "Sample"};
    ScoringSettings scoring;
    Design design = Design::Current;  // an older one gets only the pages that it has
    int designPackage = 0;            // as usePackage counts them
    bool darkPage = false;
    int pictureWidth = 0;  // 0 leaves each picture its own
    bool zipped = false;   // the folder then is the project's publish folder
    int narration = -1;    // the position of a format in which a take is recorded
};

// Each value is a number: that of the enumerator or the stored field, 0 and 1 for a switch.
std::map<std::string, std::function<void(int)>> settingsOf(Wish& wish) {
    const auto to = [](auto& field) {
        return [&field](int value) { field = static_cast<std::remove_reference_t<decltype(field)>>(value); };
    };
    const auto toFlag = [](Integer& field) { return [&field](int value) { field = flag(value != 0); }; };
    const auto inEach = [](auto& records, auto field) {
        return [&records, field](int value) {
            for (auto& record : records) record.*field = static_cast<Integer>(value);
        };
    };
    PublishSettings& settings = wish.order.settings;
    Project& project = wish.sample.project;
    ProjectHeader& header = project.recProject;
    const auto lockQuestions = [&project](int mode) {
        project.arrMCQ[1].iLockMode = project.arrSELECTLIST[1].iLockMode = project.arrDRAGDROP[1].iLockMode =
            project.arrSINGLECOL[1].iLockMode = project.arrFILLGAP[1].iLockMode = static_cast<Integer>(mode);
    };
    return {{"zipped", to(wish.zipped)},
            {"design", to(wish.design)},
            {"awkwardTexts",  // before the settings that change the project
             [&project](int are) {
                 if (are)
                     project = SampleCourse(
                                   " R&D ?id=5&copy=1 \xDC"
                                   R"(ber "uns" it's a\b </script>)")
                                   .project;
             }},
            {"longWords",
             [&project](int are) {
                 if (are) project = SampleCourse(" Donaudampfschifffahrtsgesellschaftskapit\xE4nsm\xFCtze").project;
             }},
            {"narration", to(wish.narration)},
            {"designPackage", to(wish.designPackage)},
            {"darkPage", to(wish.darkPage)},
            {"pictureWidth", to(wish.pictureWidth)},
            {"longTexts",
             [&project](int areLong) {
                 if (areLong) lengthenTexts(project);
             }},
            {"withoutRightAnswers",
             [&project](int are) {
                 if (are) unmarkAnswers(project);
             }},
            {"lookAlikes",
             [&project](int are) {
                 if (are) askForLookAlikes(project);
             }},
            {"FullCourse", to(settings.FullCourse)},
            {"PublishType", to(settings.PublishType)},
            {"ShowLMSErrors", to(settings.ShowLMSErrors)},
            {"ExitButtonMode", to(settings.ExitButtonMode)},
            {"LMSOutput", to(settings.LMSOutput)},
            {"IsPublish", to(settings.IsPublish)},
            {"SectionAccess", to(settings.SectionAccess)},
            {"BookmarkPages", to(settings.BookmarkPages)},
            {"PoweredBy", to(settings.PoweredBy)},
            {"RecordScore", to(wish.scoring.RecordScore)},
            {"StatusMode", to(wish.scoring.StatusMode)},
            {"PassMark", to(wish.scoring.PassMark)},
            {"ReleaseLocking", to(wish.scoring.ReleaseLocking)},
            {"iMenuStyle", to(header.iMenuStyle)},
            {"bAudio", toFlag(header.bAudio)},
            {"bResizeLogo", toFlag(header.bResizeLogo)},
            {"largeLogo",
             [&header](int is) {
                 if (is) header.Logo.stFile = "workshop.png";
             }},
            {"soundsEverywhere", to(wish.soundsEverywhere)},
            {"embedCode", [&project](int row) { project.arrYOUTUBE[1].stEmbedCode = kEmbedCodes.at(row); }},
            {"quizLength", [&project](int count) { shortenQuiz(project, count); }},
            {"earlierQuestions", [&project](int count) { askEarlier(project, count); }},
            {"iBookmarking", to(header.iBookmarking)},
            {"bSectionMove", toFlag(header.bSectionMove)},
            {"iLockMode", lockQuestions},
            {"lockedChoice", inEach(project.arrMCQ, &MCQRecord::bLockForward)},
            {"lockedList", inEach(project.arrSELECTLIST, &SELECTLISTRecord::bLockForward)},
            {"iOrientation", inEach(project.arrTEXTGRAPH, &TEXTGRAPHRecord::iOrientation)},
            {"iEffect", [&project](int row) { project.arrTEXTGRAPH[1].recImage.iEffect = number::toInteger(row); }},
            {"jukeboxOrientation", inEach(project.arrJUKEBOX, &JUKEBOXRecord::iOrientation)},
            {"hotTextStyle", inEach(project.arrHOTTEXT, &HOTTEXTRecord::iPageStyle)},
            {"graphicStyle", inEach(project.arrCLICKGRAPH, &CLICKGRAPHRecord::iPageStyle)},
            {"withoutResponses",
             [&project](int areGone) {
                 if (areGone) leaveResponsesBlank(project);
             }},
            {"withoutGraphic",
             [&project](int isGone) {
                 if (isGone) project.arrCLICKGRAPH[1].recImage = {};
             }},
            {"iInputType", inEach(project.arrFILLGAP, &FILLGAPRecord::iInputType)},
            {"iPageStyle", inEach(project.arrDRAGDROP, &DRAGDROPRecord::iPageStyle)}};
}

// The same scoring for the course and for its quiz, which is the last section.
void score(Wish& wish) {
    const Project& project = wish.sample.project;
    wish.scoring.QuestionCount = std::ranges::max(questionNumbers(project));
    wish.scoring.Section = static_cast<int>(std::ranges::count(project.arrPageIndex, SECTION_ENTRY, &PageEntry::Kind));
    wish.order.garrScoringSingle = wish.order.garrScoringMulti = {wish.scoring};
    const PublishKind kind = wish.order.settings.PublishType;
    wish.order.settings.ScormVersion = kind == PUBLISH_MULTI_SCO || kind == PUBLISH_SINGLE_SCO;
}

// The take becomes the sound of the first page and the jukebox's podcast.
void attachTake(Wish& wish) {
    const OutputFormat& format = offeredFormats().at(wish.narration);
    const std::string name = "take 1" + format.extension();
    narrate(wish.order.source.ImagesUser + name, 1, format);
    Project& project = wish.sample.project;
    project.arrINTRO[1].stAudio = name;
    for (auto& item : project.arrJUKEBOXItems) {
        if (item.stPath == "talk.mp3") item.stPath = name;
    }
}

bool publish(Wish& wish, Progress& progress) {
    const std::string projectFile = wish.order.source.Root + wish.order.projectName + ".qx6";
    files::write(projectFile, writeProject(wish.sample.project)).orThrow();
    wish.order.source.Publish = wish.order.folders.Root;
    wish.order.folders = publishFolders("T:\\Work");
    const PublishResult result = modPublish::publishCourse(wish.sample.project, wish.order, progress);
    std::cerr << text::toUtf8(result.issues());
    return static_cast<bool>(result);
}

}  // namespace

int main(int argc, char** argv) {
    Wish wish;
    auto settings = settingsOf(wish);
    for (const auto& [name, update] : kUpdates) settings[name] = [&wish, update](int) { update(wish.sample); };
    bool understood = argc > 1;
    for (int i = 2; i < argc && understood; ++i) {
        const std::vector<std::string> pair = text::split(argv[i], "=");
        understood = pair.size() == 2 && settings.contains(pair[0]) && number::parse(pair[1]);
        if (understood) settings.at(pair[0])(std::stoi(pair[1]));
    }
    if (!understood) {
        std::cerr << "build_sample <folder> [<setting>=<number> ...]\nSettings:";
        for (const auto& setting : settings) std::cerr << ' ' << setting.first;
        std::cerr << '\n';
        return 2;
    }
    TemporaryPlaces places;
    places.useRealInstallation();
    wish.order.source = wish.sample.makeFolder();
    if (wish.narration >= 0) attachTake(wish);
    if (wish.designPackage > 0) usePackage(wish.order.source, wish.designPackage);
    if (wish.darkPage) useDarkPage(wish.sample.project, wish.order.source);
    if (wish.pictureWidth > 0) widenPictures(wish.sample.project, wish.order.source, wish.pictureWidth);
    wish.order.folders = publishFolders(files::fromMachine(argv[1]));
    if (wish.soundsEverywhere) giveEveryPageASound(wish.sample.project, wish.order.source);
    if (wish.design != Design::Current) keepPagesOf(wish.design, wish.sample.project);
    score(wish);
    Progress silent;
    if (wish.zipped) return publish(wish, silent) ? 0 : 1;
    const BuildResult result = buildIn(wish.design, wish.sample.project, wish.order, silent);
    for (const auto* sentences : {&result.failures, &result.warnings}) {
        for (const std::string& sentence : *sentences) std::cerr << text::toUtf8(sentence) << '\n';
    }
    return result ? 0 : 1;
}
