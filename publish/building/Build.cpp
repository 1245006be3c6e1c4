#include "publish/building/Build.h"

#include <algorithm>
#include <utility>

#include "common/LinkedFolders.h"
#include "output/Lines.h"
#include "platform/Text.h"

namespace {

// The converter's colours and font size belong to the one build that runs.
bool running = false;

class Running {
  public:
    Running(const ProjectHeader& header, ColourClasses& colours) : colours_(colours) {
        running = true;
        giDefaultFontSize = header.CourseFont.iSize;
    }
    ~Running() {
        colours_ = std::exchange(garrColourClasses, {});
        running = false;
    }
    Running(const Running&) = delete;

  private:
    ColourClasses& colours_;
};

// A course of the current design never does, whatever the project's switch says.
bool offersAlternatives(const Project& project, Design design) {
    return design != Design::Current && project.recProject.bAccess != kFalse;
}

// A build deletes what the course does not need, which it must never do in the project.
std::string refusal(const BuildOrder& order) {
    if (running) return "Another course is being built. Try again when it is done.";
    const std::string course = files::toMachine(order.folders.Root), project = files::toMachine(order.source.Root);
    if (course.empty()) return "There is no folder to build the course in.";
    if (project.empty()) return "The project has no folder yet.";
    if ((project + "/").starts_with(course + "/")) return "A course cannot be built in the folder of its project.";
    return linkedFoldersOf(order.source);
}

}  // namespace

Build::Build(Project& built, const BuildOrder& wish, Design design, BuildLog& buildLog)
    : project(built),
      order(wish),
      log(buildLog),
      course{project, order.settings, order.source, order.folders, {}, {}, design, offersAlternatives(project, design)},
      pages(coursePages(course)),
      memory_(memoryOf(order.folders)),
      root_(order.folders.Root, memory_.copies, log),
      systemPictures_(order.source.ImagesSystem, log),
      userPictures_(order.source.ImagesUser, log),
      named_(modPage::Publish_CreatePreview_GetUserImages(project)) {}

BuildResult Build::run(Project& project, const BuildOrder& order, Design design, Progress& progress, int parts,
                       const std::function<void(Build&)>& steps) {
    if (const std::string why = refusal(order); !why.empty()) return {.failures = {why}};
    BuildLog log(progress);
    try {
        Build build(project, order, design, log);
        const Running alone(project.recProject, build.memory_.colours);
        build.planPages(parts);
        steps(build);
        build.warnOfMistakes();
        return log.finish();
    } catch (const BuildLog::Ended&) {
        // The log knows why.
    } catch (const std::bad_alloc&) {
        log.fail("There is not enough memory to build the course.");
    } catch (const std::exception& error) {
        log.fail(error.what());
    }
    // Nobody is to start what is half built.
    for (const char* start : {"index.htm", "demo.htm", "imsmanifest.xml"}) {
        const files::Outcome removed = files::removeFile(order.folders.Root + start);
        if (!removed && !log.hasFailed()) log.fail("Could not delete " + removed.reason() + ".");
    }
    return log.finish();
}

std::string Build::nameOf(int entry) const {
    const auto& index = project.arrPageIndex;
    if (entry == 0 || !index.has(entry)) return "The course";
    const std::string title = "\"" + text::trim(index[entry].Title) + "\"";
    const auto page = std::ranges::lower_bound(pages, entry, {}, &CoursePage::entry);
    if (page == pages.end() || page->entry != entry) return "Section " + title;
    return Lines::line("Page ", page->section, ".", page->number, " ", title);
}

CourseFolder& Build::folder(std::initializer_list<const char*> names) {
    CourseFolder* found = &root_;
    for (const char* name : names) {
        found = found->subfolder(name);
        if (!found) throw BuildLog::Ended();
    }
    return *found;
}
