// The builder of the classic design, whose course is a frameset.
#include "publish/Builder.h"

#include <algorithm>

#include "document/Scoring.h"
#include "publish/building/Steps.h"
#include "publish/classic/Frameset.h"
#include "publish/classic/HomePages.h"
#include "publish/course/Controller.h"
#include "publish/course/CourseOptions.h"
#include "publish/course/Glossary.h"

using namespace modPage;

namespace {

// The pages take their widths from the top picture; without one, from the frame that they stand in.
void copyMedia(Build& build) {
    steps::copyMedia(build);
    int& width = build.course.backgrounds.iTopWidth;
    if (width <= 0) width = BannerHeights().iCourseWidth;
}

void gWrite_PreviewHTML(Build& build) {
    build.folder({}).write("printable.htm", gWriteHTML_PAGE_PRINTABLE());
    steps::writeFrames(build);
    steps::writeGlossary(build, "glossary.htm", gWriteHTML_PAGE_GLOSSARY(build.project));
    steps::writeCommonFiles(build);
}

// After the index, whose descriptions bring the colours of the sheets.
void writeInteractiveMenu(Build& build) {
    build.writeHomePage([&] { return gWriteHTML_PAGE_MENU(build.course); });
    if (CourseFolder* const home = build.sectionFolder(0)) home->write("menu.css", gWriteHTML_PAGE_MENU_CSS());
    steps::writeMenuBehaviour(build);
    steps::writeStyleSheets(build);
}

void writePages(Build& build) {
    std::vector<SectionEntry> sections = controller::sectionsOf(build.project);
    for (const CoursePage& page : build.pages) sections[page.section - 1].addQuestion(page.question);
    const int questions = std::ranges::max(questionNumbers(build.project));
    build.folder({}).write("index.htm", gWriteHTML_PAGE_INDEX(sections, build.course, build.order, questions));
    steps::writeLaunchPages(build, sections, [&](const SectionEntry& section) {
        return gWriteHTML_SCOFILE(section, build.course, build.order, questions);
    });
    if (build.project.recProject.iMenuStyle == INTERACTIVE_MENU) {
        writeInteractiveMenu(build);
    } else {
        // The editor's home page holds the titles of the sections, which change without a mark on the root.
        if (!build.order.settings.FullCourse) build.forgetHomePage();
        build.writeHomePage([&] { return gWriteHTML_PAGE_MENU_TRADITIONAL(sections, build.course); });
    }
    build.writePages();
}

constexpr BuildStep kSteps[]{{"Updating System Images: [Checking]", copyMedia},
                             {"Checking Folder integrity...", gWrite_PreviewHTML},
                             {"Processing Menu...", writePages},
                             {"... Transferring Resources", steps::finish}};

}  // namespace

BuildResult modPage::Publish_CreatePreview(Project& project, const BuildOrder& order, Progress& progress) {
    return steps::run(kSteps, project, order, Design::Classic, progress);
}
