// What a course takes over from its project and from the installation.
#include "common/ProgramSettings.h"
#include "platform/Text.h"
#include "publish/building/Build.h"

using files::Existing;

namespace {

SourceFolder installed(const char* folder, BuildLog& log) {
    return {program().gstAppPath + folder, log};
}

// Each file under the name that the pages call it by: a web server minds the letter case. A name that holds a path is
// no name of the source, so it leads nowhere.
void updateFolder_UserImages(const std::vector<UserFileEntry>& list, const SourceFolder& source, CourseFolder& target,
                             BuildLog& log) {
    for (const UserFileEntry& named : list) {
        log.now("Checking File integrity... " + named.FileName);
        if (named.FileName.find(':') == std::string::npos && target.copy(source, named.FileName, Existing::Replace)) {
            continue;
        }
        log.warn("The course names the file \"" + named.FileName + "\", which is not in " +
                 files::shown(source.folder.path()) + ".");
    }
}

}  // namespace

Existing Build::resourcesInCourse() const {
    return order.bCopyResources ? Existing::Replace : Existing::Keep;
}

void Build::new_Publish_UpdateDesignFiles() {
    CourseFolder& system = folder({"images", "system"});
    system.copyAll(installed("Resources\\system", log), resourcesInCourse());
    folder({"images", "system", "boards"}).copyAll(installed("boards", log), resourcesInCourse());
    system.copyAll(systemPictures_, Existing::Replace, "Checking File integrity(System Images: #C)...39%");
    system.copy(installed("design", log), "powered.png", Existing::Replace);
    system.removeOthers();
    root_.copy(installed("system", log), "blank.gif", Existing::Keep);
}

void Build::updateUserFiles() {
    const ProjectHeader& header = project.recProject;
    CourseFolder& pictures = folder({"images", "user"});
    modWrite::addSkinCompanions(named_.images, order.source.ImagesUser);
    updateFolder_UserImages(named_.images, userPictures_, pictures, log);
    if (header.bIncludeAllImages != kFalse) {
        pictures.copyAll(userPictures_, Existing::Replace, "Checking File integrity(User Images: #C)...11%");
    }
    pictures.removeOthers();
    // Pages that are written without one of their pictures must not be kept.
    if (log.hasFailed()) memory_.basis.reset();

    CourseFolder& included = folder({"included_files"});
    const SourceFolder documents(order.source.IncludedFiles, log);
    if (!text::isBlank(header.stHelpFile)) named_.included.push_back({text::trim(header.stHelpFile)});
    updateFolder_UserImages(named_.included, documents, included, log);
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
    const SourceFolder scripts = installed("Resources\\js", log), players = installed("Resources\\flash", log);
    if (scripts.entries.empty()) {
        log.fail("The scripts that run a course are missing from " + files::shown(scripts.folder.path()) +
                 ". Install the program again.");
    }
    folder({"js"}).copyAll(scripts, resourcesInCourse());
    if (!players.entries.empty()) folder({"images", "flash"}).copyAll(players, Existing::Keep);
    folder({"sections", "help"}).copyAll(installed("Resources\\help", log), resourcesInCourse());
}
