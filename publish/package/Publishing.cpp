#include "publish/package/Publishing.h"

#include "common/LinkedFolders.h"
#include "document/ProjectFile.h"
#include "output/Lines.h"
#include "platform/Machine.h"
#include "platform/Text.h"
#include "platform/zip/ZipArchive.h"
#include "publish/checks/QuizChecks.h"
#include "publish/package/PackageFiles.h"

std::string PublishResult::issues() const {
    std::string text = written ? "" : "Zip did not Complete.\r\n\r\n";
    for (const auto& [isError, code, sentence] : garrZipMessages) {
        // With an archive, all of them are warnings.
        const std::string kind = written   ? "- "
                                 : isError ? Lines::line("Error", code == 0 ? "" : Lines::line(" ", code), ": ")
                                           : "Warning: ";
        text += kind + sentence + "\r\n";
    }
    return text;
}

namespace modPublish {
namespace {

constexpr int kNewestVersion = 61;
constexpr int kLongerThanAHeader = 64;

// The name of a catalogue's archive tells which program opens the project file in it.
int EnteredCorrectly_GetVersionNumber(const std::string& projectFile) {
    try {
        const Version version = versionOfProject(files::start(projectFile, kLongerThanAHeader));
        if (version < Version::a5) return 51;
        if (version < Version::c6) return version == Version::a5 ? 52 : version == Version::b5 ? 53 : 54;
    } catch (const RuntimeError&) {
        // The build tells of a file that cannot be read.
    }
    return kNewestVersion;
}

std::string zipName(const BuildOrder& order) {
    static constexpr const char* kEndings[] = {"_HTML", "_MULTISCO", "_SINGLESCO", "_WEB"};
    const PublishKind kind = order.settings.PublishType;
    std::string name = (text::isBlank(order.projectName) ? "Output" : order.projectName) + kEndings[kind];
    if (kind == PUBLISH_CATALOGUE) {
        name += std::to_string(EnteredCorrectly_GetVersionNumber(modManifest::projectFile(order)));
    }
    return name + ".zip";
}

void removeLeftoversOfAllDays(const std::string& publishFolder) {
    for (const files::Entry& day : files::list(publishFolder, "???_??_????", files::Listed::Everything)) {
        if (day.isFolder && !day.isLink) archives::removeLeftovers(publishFolder + day.name);
    }
}

files::Outcome doTheSave_ZipTempFiles(const std::string& course, const PublishResult& names, Progress& progress) {
    progress.setMaximum(100);
    progress.text("Creating Zip File");
    if (const files::Outcome made = files::createFolders(names.stOutputFolder); !made) return made;
    int shown = 0;
    return archives::packOver(course, names.stOutputFolder + names.stZipName, [&](int percent) {
        for (; shown < percent; ++shown) progress.step();
        progress.letEventsRun();
        return !progress.stopped();
    });
}

// Where the file that the result names is not what the designer would take it for.
const char* caveatOn(const PublishResult& result, const Project& project, const BuildOrder& order) {
    if (!result.written && files::exists(result.stOutputFolder + result.stZipName)) {
        return "The file of this name in the folder is that of an earlier publish.";
    }
    if (result.written && order.settings.PublishType == PUBLISH_CATALOGUE && project.bProjectChanged) {
        return "The project file in the catalogue lacks the changes that are not saved.";
    }
    return nullptr;
}

}  // namespace

std::string todaysFolder() {
    return text::upper(machine::presentMoment("%b_%d_%Y")) + "\\";
}

void setDefaultScoring(BuildOrder& order, const Project& project) {
    const Quiz quiz = modAssessment::Publish_QuizExamine(project);
    order.garrScoringSingle = {{.QuestionCount = quiz.QuestionCount(), .Section = 1}};
    order.garrScoringMulti.clear();
    for (const QuizSection& section : quiz.sections) {
        order.garrScoringMulti.append({.QuestionCount = section.QuestionCount(), .Section = section.Section});
    }
}

PublishResult publishCourse(Project& project, const BuildOrder& order, Progress& progress) {
    PublishResult result{order.source.Publish + todaysFolder(), zipName(order)};
    std::vector<ZipMessage>& messages = result.garrZipMessages;

    // The publish folder as a whole may be one.
    if (const std::string link = linkInPlaceOf(result.stOutputFolder); !link.empty()) {
        messages.push_back({true, 0, link});
        return result;
    }
    removeLeftoversOfAllDays(order.source.Publish);
    project.arrPageIndex[0].Changed = true;
    const BuildResult built = modPage::new_Publish_CreatePreview(project, order, progress);
    for (const std::string& failure : built.failures) messages.push_back({true, 0, failure});
    if (built) {
        const files::Outcome packed = doTheSave_ZipTempFiles(order.folders.Root, result, progress);
        result.written = static_cast<bool>(packed);
        if (!packed && !progress.stopped()) messages.push_back({true, packed.error, packed.reason()});
    }
    if (!result.written && progress.stopped()) messages.push_back({true, 0, "The publish was halted."});
    for (const std::string& warning : built.warnings) messages.push_back({false, 0, warning});
    if (const char* const caveat = caveatOn(result, project, order)) messages.push_back({false, 0, caveat});
    return result;
}

}  // namespace modPublish
