// The walk over sections and pages, and the decision which of them are written.
#include <algorithm>
#include <utility>

#include "pagetypes/PageWriters.h"
#include "publish/building/Build.h"

namespace {

constexpr int kMostPageSteps = 100;  // each one paints the progress bar
constexpr std::pair kHome{0, 0};

FolderMemory::Place placeOf(const CoursePage& page) {
    return {page.project().arrPageIndex[page.entry].TemplateType, page.pages, page.question,
            std::string(page.sectionTitle), page.title()};
}

}  // namespace

// Afterwards the memory holds only pages that are still right, and the marks of root and sections have passed to their
// pages. So whenever the build ends, the next one knows what is left to do.
void Build::planPages(int parts) {
    project.recProject.bButtonRollover = kTrue;
    forgetOutdatedPages();
    garrColourClasses = memory_.colours;
    markDuePages();
    log.announce(parts + std::min(due_, kMostPageSteps));
}

// Every page, when something has changed that any of them may depend on.
void Build::forgetOutdatedPages() {
    PageEntry& root = project.arrPageIndex[0];
    const bool newDesign = std::exchange(project.recProject.bDesignChanged, false);
    if (std::exchange(root.Changed, false) || newDesign) memory_.forgetPages();

    FolderMemory::UserPictures pictures;
    for (const UserFileEntry& named : named_.images) {
        const auto* const file = userPictures_.file(named.FileName);
        pictures[named.FileName] = file ? file->second.stamp : files::Stamp();
    }
    memory_.rebase({course.design, order.settings, order.source.Root, root.Title, project.recProject,
                    project.recButtonTexts, systemPictures_.entries},
                   std::move(pictures));
}

// Those that were edited, that the memory does not hold, or that stand in another place now.
void Build::markDuePages() {
    auto& index = project.arrPageIndex;
    auto before = std::exchange(memory_.pages, {});
    memory_.pages.insert(before.extract(kHome));
    for (const CoursePage& page : pages) {
        bool& changed = index[page.entry].Changed;
        auto written = before.extract({page.section, page.number});
        const bool sectionChanged = index[page.entry - page.number].Changed;
        changed = changed || sectionChanged || !written || written.mapped().place != placeOf(page);
        if (!changed) memory_.pages.insert(std::move(written));
        due_ += changed;
    }
    for (PageEntry& entry : index) entry.Changed = entry.Changed && entry.Kind == PAGE_ENTRY;
}

// Those that play a file whose web copy has come, has gone or has another name now.
void Build::markPagesOfOtherCopies() {
    const auto before = std::exchange(memory_.webCopies, course.copies);
    const auto nameIn = [](const auto& copies, const std::string& name) {
        return copies.contains(name) ? copies.at(name) : "";
    };
    if (before == course.copies) return;
    for (const PlayedFile& file : named_.played) {
        const auto page = std::ranges::lower_bound(pages, file.entry, {}, &CoursePage::entry);
        if (page == pages.end() || nameIn(before, file.name) == nameIn(course.copies, file.name)) continue;
        project.arrPageIndex[page->entry].Changed = true;
        memory_.pages.erase({page->section, page->number});
    }
}

CourseFolder* Build::sectionFolder(int section) {
    return folder({"sections"}).subfolder(Lines::line("section_", section));
}

void Build::writeHomePage(const std::function<Lines()>& lines) {
    const std::string name = "page_0.htm";
    CourseFolder* const target = sectionFolder(0);
    if (!target || (memory_.pages.contains(kHome) && target->keep({name}))) return;
    memory_.pages.erase(kHome);
    if (target->write(name, lines(), "The home page could not be written")) memory_.pages[kHome] = {};
}

void Build::forgetHomePage() {
    memory_.pages.erase(kHome);
}

void Build::writePages() {
    const int sections = static_cast<int>(std::ranges::count(project.arrPageIndex, SECTION_ENTRY, &PageEntry::Kind));
    std::vector<CourseFolder*> folders;
    for (int section = 1; section <= sections; ++section) folders.push_back(sectionFolder(section));

    int written = 0, steps = 0;
    for (const CoursePage& page : pages) {
        bool& changed = project.arrPageIndex[page.entry].Changed;
        CourseFolder* const target = folders[page.section - 1];
        if (!changed && target && target->keep(memory_.pages.at({page.section, page.number}).files)) continue;
        changed = true;
        if (!target) continue;
        log.now("Processing ... " + page.title());
        changed = !writePage(page, *target);
        if (++written <= due_ && written * std::min(due_, kMostPageSteps) / due_ > steps) {
            ++steps;
            log.step();
        }
    }
}

bool Build::writePage(const CoursePage& page, CourseFolder& target) {
    const int code = project.arrPageIndex[page.entry].TemplateType;
    if (course.design != Design::Current && !hasWriter(code, course.design)) {
        log.warn(nameOf(page.entry) + " is left out: this kind of course has no pages of its template.");
        return true;
    }
    // A placeholder of early versions takes a number, and has no file.
    if (code == EMPTY) return true;
    const std::string what = nameOf(page.entry) + " could not be written";
    PageFiles made;
    std::string trouble;
    try {
        made = pageFiles(page);
    } catch (const RuntimeError& error) {
        trouble = error.what();
    }
    if (const std::string reports = log.takeReports(); !reports.empty()) {
        trouble = "One of its texts or pictures cannot be read (" + reports + ")";
    }
    if (!trouble.empty()) {
        log.fail(what + ": " + trouble + ".");
        return false;
    }
    std::vector<std::string> names{page.fileName(".htm")};
    for (const auto& [name, lines] : made.lists) {
        if (!target.writeList(name, lines, what)) return false;
        names.insert(names.end(), {name, name + ".js"});
    }
    if (!target.write(names.front(), made.page, what)) return false;
    memory_.pages[{page.section, page.number}] = {placeOf(page), std::move(names)};
    return true;
}
