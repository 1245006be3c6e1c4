#include "publish/building/Steps.h"

#include "catalogue/CourseScripts.h"
#include "output/scripts/GeneratedScripts.h"
#include "publish/course/CourseOptions.h"
#include "publish/course/Glossary.h"
#include "publish/course/RootPages.h"
#include "publish/package/PackageFiles.h"
#include "publish/styles/StyleSheets.h"

using namespace modPage;

namespace steps {
namespace {

constexpr char kBehaviour[] = "iepngfix.htc";

}  // namespace

BuildResult run(std::span<const BuildStep> list, Project& project, const BuildOrder& order, Design design,
                Progress& progress) {
    return Build::run(project, order, design, progress, static_cast<int>(list.size()), [&](Build& build) {
        for (const BuildStep& step : list) {
            build.log.begin(step.text);
            step.run(build);
        }
    });
}

void copyMedia(Build& build) {
    build.new_Publish_UpdateDesignFiles();
    build.updateUserFiles();
}

void writeCommonFiles(Build& build) {
    ProjectHeader& header = build.project.recProject;
    const PublishSettings& settings = build.order.settings;
    CourseFolder& root = build.folder({});
    root.write(kBehaviour, modJS::htcPopulate_CreateFile(""));
    Lines sheet = gWriteHTML_PAGE_MODULE(header);
    if (build.course.design != Design::Current) sheet.addAll(build.sizesOfSharpPictures());
    header.bRewriteStyleSheet = !root.write("module.css", sheet);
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

void writeFrames(Build& build) {
    CourseFolder& root = build.folder({});
    root.write("upper.htm", gWriteHTML_PAGE_UPPER(build.course.backgrounds));
    root.write("lower.htm", gWriteHTML_PAGE_LOWER(build.project, build.order.settings, build.course.backgrounds));
    root.write("blank.htm", gWriteHTML_PAGE_BLANK());
}

void writeGlossary(Build& build, const std::string& name, const Lines& page) {
    CourseFolder& root = build.folder({});
    build.project.recProject.bRewriteGlossary =
        !root.write(name, page) || !root.writeList("glossary.xml", gWriteXML_PAGE_GLOSSARY(build.project.arrGlossary));
}

void writeLaunchPages(Build& build, std::span<const SectionEntry> sections,
                      const std::function<Lines(const SectionEntry&)>& pageOf) {
    if (!isMultiSco(build.order.settings)) return;
    for (const SectionEntry& section : sections) {
        CourseFolder* const target = build.sectionFolder(section.number);
        if (target) target->write(Lines::line("sco_", section.number, ".htm"), pageOf(section));
    }
}

void writeMenuBehaviour(Build& build) {
    CourseFolder* const home = build.sectionFolder(0);
    if (home) home->write(kBehaviour, modJS::htcPopulate_CreateFile("../../"));
}

void writeStyleSheets(Build& build) {
    const BackgroundFiles& backgrounds = build.course.backgrounds;
    const BannerHeights heights = gWriteHTML_PAGE_INDEX_GetBannerHeights(build.order.folders.ImagesSystem, backgrounds);
    for (auto& [file, lines] :
         modAccessFiles::gHTML_STYLE_FILES(build.project.recProject, backgrounds, heights, garrColourClasses.list())) {
        if (file == "sizes.css") lines.addAll(build.sizesOfSharpPictures());
        build.folder({}).write(std::string(file), lines);
    }
}

void finish(Build& build) {
    build.copyResources();
    for (const char* name : {"images", "js", "sections"}) build.folder({name}).removeOthers();
    // A course that lacks a part must not look like a package.
    if (build.log.hasFailed()) {
        build.folder({}).remove("imsmanifest.xml");
    } else {
        modManifest::writePackageFiles(build.project, build.order);
    }
}

}  // namespace steps
