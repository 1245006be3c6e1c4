// What a course takes over from its project and from the installation.
#include "common/ProgramSettings.h"
#include "platform/Text.h"
#include "publish/building/Build.h"
#include "publish/building/copies/CopyStep.h"
#include "publish/styles/StyleSheets.h"

using files::Existing;

namespace {

SourceFolder installed(const char* folder, BuildLog& log) {
    return {program().gstAppPath + folder, log};
}

}  // namespace

// Each file under the name that the pages call it by: a web server minds the letter case.
void Build::updateFolder_UserImages(const std::vector<UserFileEntry>& list, const SourceFolder& source,
                                    CourseFolder& target) {
    for (const auto& [name, entry] : list) {
        log.now("Checking File integrity... " + name);
        if (isBareName(name) && target.copy(source, name, Existing::Replace)) continue;
        // Old projects store a path, which leads out of this folder.
        const bool isElsewhere = isBareName(name) || name.find('\\') != std::string::npos;
        const std::string why = isElsewhere ? "which is not in " + files::shown(source.folder.path())
                                            : R"(but a course holds no file with "/" or ":" in its name)";
        log.warn(nameOf(entry) + " names the file \"" + name + "\", " + why + ".");
    }
}

Existing Build::resourcesInCourse() const {
    return order.bCopyResources ? Existing::Replace : Existing::Keep;
}

void Build::new_Publish_UpdateDesignFiles() {
    CourseFolder& system = folder({"images", "system"});
    system.copyAll(installed("Resources\\system", log), resourcesInCourse());
    folder({"images", "system", "boards"}).copyAll(installed("boards", log), resourcesInCourse());
    system.copyFiles(systemPictures_, Existing::Replace, "Checking File integrity(System Images: #C)...39%");
    system.copy(installed("design", log), "powered.png", Existing::Replace);
    system.removeOthers();
    root_.copy(installed("system", log), "blank.gif", Existing::Keep);
    course.backgrounds = modPage::Publish_CreatePreview_GetBackgrounds(order.folders.ImagesSystem);
}

const Lines& Build::sizesOfSharpPictures() {
    const std::string& folder = order.folders.ImagesSystem;
    std::pair now(SourceFolder(folder, log).entries, SourceFolder(modVersion6::gMainGetNewDesign(1), log).entries);
    if (now != memory_.measured) {
        memory_.sizes = modAccessFiles::sizesOfSharpPictures(folder);
        memory_.measured = std::move(now);
    }
    return memory_.sizes;
}

// The emulator for Flash films is heavy, so only a course with such a film gets it.
void Build::addWebCopies(CourseFolder& target) {
    CopyStep step(*this, userPictures_, target);
    course.copies = step.run(named_);
    std::erase_if(named_.images, [&](const UserFileEntry& file) { return course.copies.contains(file.FileName); });
    const Lines films = step.filmList();
    if (films.count() == 0) return;
    CourseFolder& emulator = folder({"js", "ruffle"});
    const SourceFolder scripts = installed("Resources\\ruffle", log);
    if (scripts.entries.empty()) log.fail("The player of Flash films is missing. Install the program again.");
    emulator.copyAll(scripts, resourcesInCourse());
    emulator.write("films.xml.js", modJS::listScript(films, "films.xml"));
}

void Build::updateUserFiles() {
    const ProjectHeader& header = project.recProject;
    CourseFolder& pictures = folder({"images", "user"});
    modWrite::addSkinCompanions(named_.images, order.source.ImagesUser);
    if (order.copies) addWebCopies(pictures);
    markPagesOfOtherCopies();
    updateFolder_UserImages(named_.images, userPictures_, pictures);
    if (header.bIncludeAllImages != kFalse) {
        pictures.copyAll(userPictures_, Existing::Replace, "Checking File integrity(User Images: #C)...11%");
    }
    pictures.removeOthers();
    course.logo = modPage::gWriteHTML_GetLogoDimensions(text::trim(header.Logo.stFile), order.folders.ImagesUser);
    // Pages that are written without one of their pictures must not be kept.
    if (log.hasFailed()) memory_.basis.reset();

    CourseFolder& included = folder({"included_files"});
    included.holdsDocuments();
    const SourceFolder documents(order.source.IncludedFiles, log);
    if (!text::isBlank(header.stHelpFile)) named_.included.push_back({text::trim(header.stHelpFile)});
    updateFolder_UserImages(named_.included, documents, included);
    if (header.bIncludeAllFiles != kFalse) {
        included.copyAll(documents, Existing::Replace, "Checking File integrity(Included Files: #C)...22%");
    }
    included.removeOthers();
}

void Build::gFlashMenu_CopyToPublish() {
    const SourceFolder menu(order.source.Images + "menu", log);
    if (menu.entries.empty()) log.warn("The project has no Flash menu, so the home page shows none.");
    folder({"images", "menu"}).copyAll(menu, Existing::Replace);
}

void Build::copyResources() {
    constexpr const char* kScripts[]{"Resources\\js", "Resources\\accessible", "Resources\\classic"};  // by Design
    const SourceFolder scripts = installed(kScripts[static_cast<int>(course.design)], log);
    if (scripts.entries.empty()) {
        log.fail("The scripts that run a course are missing from " + files::shown(scripts.folder.path()) +
                 ". Install the program again.");
    }
    folder({"js"}).copyAll(scripts, resourcesInCourse());
    if (course.design != Design::Current) return;
    const SourceFolder players = installed("Resources\\flash", log);
    if (!players.entries.empty()) folder({"images", "flash"}).copyAll(players, Existing::Keep);
    folder({"sections", "help"}).copyAll(installed("Resources\\help", log), resourcesInCourse());
}
