#include "editor/MediaSelection.h"

#include "common/MediaFiles.h"
#include "common/Paths.h"
#include "common/Reporter.h"

namespace modVersion6 {

bool gDoImageFlashSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                         std::string& field, std::string& startFolder, const ProjectFolders& project,
                         const PublishFolders& working) {
    return reported("modVersion6", "gDoImageFlashSelect", false, [&] {
        CD = {.title = "Please select " + kind + "...", .filter = filter, .folder = startFolder};
        const std::string file = questions::asker().openFile(CD);
        if (file.empty() || !modMain::CopyFiles(file, modMain::FolderKind::IMAGES_USR, project, working)) return false;
        field = modPage::gMediaFileName_Clean(CD.fileTitle);
        modMain::DoImageFlashSelect_SetPath(CD.fileTitle, CD.fileName, startFolder);
        return true;
    });
}

}  // namespace modVersion6
