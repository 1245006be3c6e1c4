// The builder of the current design.
#include "publish/Builder.h"

#include "catalogue/CourseScripts.h"
#include "output/scripts/GeneratedScripts.h"
#include "publish/building/Build.h"
#include "publish/course/Glossary.h"
#include "publish/course/RootPages.h"
#include "publish/current/HomePages.h"
#include "publish/current/IndexPage.h"
#include "publish/current/ScriptManifest.h"
#include "publish/package/PackageFiles.h"
#include "publish/styles/StyleSheets.h"

using namespace modPage;
using namespace modPage_new;

namespace {

constexpr char kBehaviour[] = "iepngfix.htc";

void copyMedia(Build& build) {
    build.new_Publish_UpdateDesignFiles();
    build.updateUserFiles();
}

// Every file is made in each build, and touches the disk only when it differs.
void new_gWrite_PreviewHTML(Build& build) {
    ProjectHeader& header = build.project.recProject;
    const PublishSettings& settings = build.order.settings;
    CourseFolder& root = build.folder({});
    root.write("printable.htm", new_gWriteHTML_PAGE_PRINTABLE());
    root.write("upper.htm", gWriteHTML_PAGE_UPPER(build.course.backgrounds));
    root.write("lower.htm", gWriteHTML_PAGE_LOWER(build.project, settings, build.course.backgrounds));
    root.write("blank.htm", gWriteHTML_PAGE_BLANK());
    root.write(kBehaviour, modJS::htcPopulate_CreateFile(""));
    header.bRewriteStyleSheet = !root.write("module.css", gWriteHTML_PAGE_MODULE(header));
    header.bRewriteGlossary = !root.write("glossary.htm", gWriteHTML_PAGE_GLOSSARY(build.project)) ||
                              !root.writeList("glossary.xml", gWriteXML_PAGE_GLOSSARY(build.project.arrGlossary));
    if (settings.FullCourse && settings.PublishType == PUBLISH_HTML) {
        root.write("demo.htm", gWriteHTML_PAGE_DEMO());
    } else {
        root.remove("demo.htm");
    }
    for (int number = 1; number < std::ssize(garrScriptTable); ++number) {
        const Lines script = modJS::jsPopulate_CreateFile(number, build.order.folders.Js, header);
        if (script.count() > 0) build.folder({"js"}).write(std::string(garrScriptTable[number]), script);
    }
}

// The index comes before the pages, so that the colours of the front page have the first classes.
void writeCourseWindows(Build& build) {
    const std::vector<SectionEntry> sections = courseSections(build.project, build.pages);
    build.folder({}).write("index.htm", new_gWriteHTML_PAGE_INDEX(0, sections, build.course, build.order));
    if (!build.order.settings.FullCourse || build.order.settings.PublishType != PUBLISH_MULTI_SCO) return;
    for (const SectionEntry& section : sections) {
        CourseFolder* const target = build.sectionFolder(section.number);
        if (!target) continue;
        target->write(Lines::line("sco_", section.number, ".htm"),
                      new_gWriteHTML_PAGE_INDEX(section.number, {&section, 1}, build.course, build.order));
    }
}

void writeMenu(Build& build) {
    const int style = build.project.recProject.iMenuStyle;
    build.writeHomePage([&] {
        if (style == FLASH_MENU) return new_gWriteHTML_PAGE_MENU_Flash(build.course);
        return style == INTERACTIVE_MENU ? new_gWriteHTML_PAGE_MENU_Interactive(build.course)
                                         : gWriteHTML_PAGE_MENU(build.course);
    });
    if (style == FLASH_MENU) build.gFlashMenu_CopyToPublish();
    if (CourseFolder* const home = build.sectionFolder(0); home && style == INTERACTIVE_MENU) {
        home->write(kBehaviour, modJS::htcPopulate_CreateFile("../../"));
    }
}

void writePages(Build& build) {
    writeCourseWindows(build);
    writeMenu(build);
    build.writePages();
}

// After the pages, which bring the colours.
void writeStyleSheets(Build& build) {
    const BackgroundFiles& backgrounds = build.course.backgrounds;
    const BannerHeights heights = gWriteHTML_PAGE_INDEX_GetBannerHeights(build.order.folders.ImagesSystem, backgrounds);
    for (const auto& [file, lines] :
         modAccessFiles::gHTML_STYLE_FILES(build.project.recProject, backgrounds, heights, garrColourClasses.list())) {
        build.folder({}).write(std::string(file), lines);
    }
}

void finish(Build& build) {
    writeStyleSheets(build);
    build.copyResources();
    for (const char* name : {"images", "js", "sections"}) build.folder({name}).removeOthers();
    // A course that lacks a part must not look like a package.
    if (build.log.hasFailed()) {
        build.folder({}).remove("imsmanifest.xml");
    } else {
        modManifest::writePackageFiles(build.project, build.order);
    }
}

struct Step {
    const char* text;
    void (*run)(Build& build);
};
constexpr Step kSteps[]{{"Updating System Images: [Checking]", copyMedia},
                        {"Checking Folder integrity...", new_gWrite_PreviewHTML},
                        {"Processing Menu...", writePages},
                        {"... Transferring Resources", finish}};

}  // namespace

BuildResult modPage::new_Publish_CreatePreview(Project& project, const BuildOrder& order, Progress& progress) {
    return Build::run(project, order, Design::Current, progress, std::ssize(kSteps), [](Build& build) {
        for (const Step& step : kSteps) {
            build.log.begin(step.text);
            step.run(build);
        }
    });
}
