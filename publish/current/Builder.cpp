// The builder of the current design.
#include "publish/Builder.h"

#include "publish/building/Steps.h"
#include "publish/course/CourseOptions.h"
#include "publish/course/Glossary.h"
#include "publish/course/RootPages.h"
#include "publish/current/HomePages.h"
#include "publish/current/IndexPage.h"

using namespace modPage;
using namespace modPage_new;

namespace {

void new_gWrite_PreviewHTML(Build& build) {
    build.folder({}).write("printable.htm", new_gWriteHTML_PAGE_PRINTABLE());
    steps::writeFrames(build);
    steps::writeGlossary(build, "glossary.htm", new_gWriteHTML_PAGE_GLOSSARY(build.project));
    steps::writeCommonFiles(build);
}

// The index comes before the pages, so that the colours of the front page have the first classes.
void writeCourseWindows(Build& build) {
    const std::vector<SectionEntry> sections = courseSections(build.project, build.pages);
    build.folder({}).write("index.htm", new_gWriteHTML_PAGE_INDEX(0, sections, build.course, build.order));
    steps::writeLaunchPages(build, sections, [&](const SectionEntry& section) {
        return new_gWriteHTML_PAGE_INDEX(section.number, {&section, 1}, build.course, build.order);
    });
}

void writeMenu(Build& build) {
    const int style = build.project.recProject.iMenuStyle;
    build.writeHomePage([&] {
        if (style == FLASH_MENU) return new_gWriteHTML_PAGE_MENU_Flash(build.course);
        return style == INTERACTIVE_MENU ? new_gWriteHTML_PAGE_MENU_Interactive(build.course)
                                         : gWriteHTML_PAGE_MENU(build.course);
    });
    if (style == FLASH_MENU) build.gFlashMenu_CopyToPublish();
    if (style == INTERACTIVE_MENU) steps::writeMenuBehaviour(build);
}

void writePages(Build& build) {
    writeCourseWindows(build);
    writeMenu(build);
    build.writePages();
}

void finish(Build& build) {
    steps::writeStyleSheets(build);
    steps::finish(build);
}

constexpr BuildStep kSteps[]{{"Updating System Images: [Checking]", steps::copyMedia},
                             {"Checking Folder integrity...", new_gWrite_PreviewHTML},
                             {"Processing Menu...", writePages},
                             {"... Transferring Resources", finish}};

}  // namespace

BuildResult modPage::new_Publish_CreatePreview(Project& project, const BuildOrder& order, Progress& progress) {
    return steps::run(kSteps, project, order, Design::Current, progress);
}
