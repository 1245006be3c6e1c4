// The builder of the accessible text version.
#include "publish/Builder.h"

#include "catalogue/CourseScripts.h"
#include "publish/accessible/IndexPage.h"
#include "publish/accessible/MenuAndGlossary.h"
#include "publish/accessible/StyleSwitch.h"
#include "publish/building/Steps.h"
#include "publish/classic/Frameset.h"
#include "publish/course/Controller.h"
#include "publish/course/CourseOptions.h"
#include "publish/styles/StyleSheets.h"

using namespace modPage;

namespace {

void gWrite_PreviewHTML2(Build& build) {
    const Lines glossary = gWriteHTML_PAGE_GLOSSARY2(build.project);
    steps::writeGlossary(build, "glossaryAccess.htm", glossary);
    steps::writeCommonFiles(build);
    if (!isMultiSco(build.order.settings)) return;
    // Each section then stands in a frameset, whose bar of buttons knows the glossary by this name.
    steps::writeFrames(build);
    build.folder({}).write("glossary.htm", glossary);
}

void writePages(Build& build) {
    const std::vector<SectionEntry> sections = controller::sectionsOf(build.project);
    build.folder({}).write("index.htm", gWriteHTML_PAGE_INDEX2(sections, build.course));
    steps::writeLaunchPages(build, sections, [&](const SectionEntry& section) {
        return gWriteHTML_SCOFILE(section, build.course, build.order, 0);
    });
    build.writeHomePage([&] { return gWriteHTML_PAGE_MENU2(build.course); });
    build.writePages();
}

void finish(Build& build) {
    for (const auto& [file, lines] : modAccessFiles::gHTML_STYLE_GENERIC()) {
        build.folder({}).write(std::string(file), lines);
    }
    build.folder({"js"}).write(std::string(garrScriptTable[STYLESWITCHER_JS]), modAccessFiles::gHTML_STYLE_SWITCH());
    steps::finish(build);
}

constexpr BuildStep kSteps[]{{"Updating System Images: [Checking]", steps::copyMedia},
                             {"Checking Folder integrity...", gWrite_PreviewHTML2},
                             {"Processing Menu...", writePages},
                             {"... Transferring Resources", finish}};

}  // namespace

BuildResult modPage::Publish_CreatePreview2(const Project& project, const BuildOrder& order, Progress& progress) {
    // The marks belong to the builds of the current design, so they say nothing about this folder.
    Project copy = project;
    copy.arrPageIndex[0].Changed = true;
    // This version asks no questions, so its packages have no pass mark.
    BuildOrder unscored = order;
    unscored.garrScoringSingle = unscored.garrScoringMulti = {};
    return steps::run(kSteps, copy, unscored, Design::Accessible, progress);
}
