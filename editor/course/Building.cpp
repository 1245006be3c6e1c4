#include "editor/course/Building.h"

#include <algorithm>

#include "common/ProgramSettings.h"
#include "document/PageNumber.h"
#include "output/DesignPictures.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"

namespace {

// Where the settings cannot be stored, the choice lasts until the program ends.
void remember(const char* name, Integer& setting, int value) {
    if (setting == value) return;
    setting = number::toInteger(value);
    static_cast<void>(settings::write("Setup", name, std::to_string(value)));
}

BuildOrder fullPreviewOrder(const OpenProject& open) {
    BuildOrder order = buildOrder(open);
    order.settings.FullCourse = true;
    order.settings.ExitButtonMode = EXIT_ON_ALL_PAGES;
    return order;
}

}  // namespace

BuildOrder buildOrder(const OpenProject& open) {
    keepWorkFolders();  // or the build would make them, open to every user
    return {.settings = {.PoweredBy = program().giPoweredBy != 0},
            .source = open.ProjectFolder,
            .folders = open.WorkFolder,
            .projectName = open.pub_stFile,
            .copies = open.webCopies.get()};
}

BuildOrder publishOrder(const OpenProject& open) {
    BuildOrder order = buildOrder(open);
    const std::string& title = open.project.recProject.stManifestTitle;
    order.settings.ManifestTitle = text::trim(text::isBlank(title) ? open.project.arrPageIndex[0].Title : title);
    const int lms = program().giOracleOutput;
    if (lms == ORACLE_LMS || lms == STANDARD_LMS) order.settings.LMSOutput = static_cast<LmsKind>(lms);
    return order;
}

void keepPublishChoices(OpenProject& open, const std::string& manifestTitle, const PublishSettings& chosen) {
    // One that only repeats the course's title is not kept, and the next publish offers that anew.
    const std::string title = text::trim(manifestTitle);
    const bool repeats = title == text::trim(open.project.arrPageIndex[0].Title);
    open.project.recProject.stManifestTitle = repeats ? "" : title;
    if (chosen.ScormVersion != 0) remember("Oracle", program().giOracleOutput, chosen.LMSOutput);
    remember("Powered", program().giPoweredBy, chosen.PoweredBy);
}

BuildResult buildEditorPreview(OpenProject& open, Progress& progress) {
    BuildOrder order = buildOrder(open);
    order.waitsForCopies = false;
    return modPage::new_Publish_CreatePreview(open.project, order, progress);
}

BuildResult buildFullPreview(OpenProject& open, Progress& progress) {
    open.project.arrPageIndex[0].Changed = true;
    return modPage::new_Publish_CreatePreview(open.project, fullPreviewOrder(open), progress);
}

BuildResult buildAccessiblePreview(OpenProject& open, Progress& progress) {
    BuildOrder order = fullPreviewOrder(open);
    order.folders = open.AccessWorkFolder;
    return modPage::Publish_CreatePreview2(open.project, order, progress);
}

std::string previewPageOf(const Project& project, int entry) {
    const std::string numbers =
        entry == 0 ? "0/page_0" : modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, "/page_");
    return numbers.empty() ? "" : "sections/section_" + numbers + ".htm";
}

int fullPageWidth(const OpenProject& open) {
    constexpr int kMargins = 10;
    const int top = modPage::Publish_CreatePreview_GetBackgrounds(open.WorkFolder.ImagesSystem).iTopWidth;
    return std::max(top, BannerHeights().iCourseWidth) + kMargins;
}

BuildResult restoreWorkFolder(OpenProject& open, Progress& progress) {
    BuildOrder order = buildOrder(open);
    order.bCopyResources = order.waitsForCopies = false;
    open.project.arrPageIndex[0].Changed = true;
    return modPage::new_Publish_CreatePreview(open.project, order, progress);
}
