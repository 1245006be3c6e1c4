#include "media/MediaSelection.h"

#include <algorithm>

#include "common/LinkedFolders.h"
#include "common/MediaFiles.h"
#include "common/Namesakes.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/files/Links.h"
#include "platform/media/PictureKinds.h"
#include "platform/media/SoundKinds.h"

bool isRefused(const std::string& file, const std::string& filter) {
    try {
        const std::string start = files::start(file, std::max(kPictureStartLength, kSoundStartLength));
        const bool isFalsePicture = filter == kImageFilter && !pictureKindOf(start);
        const bool isFalseSound = filter == kPodcastFilter && !startsASound(start);
        if (isFalsePicture || isFalseSound) modVorl::ShowWarning(isFalsePicture ? kIsNoPicture : kIsNoSound);
        return isFalsePicture || isFalseSound;
    } catch (const RuntimeError&) {
        return false;  // the copy tells why it cannot be read
    }
}

std::string pictureFilter() {
    std::vector<std::string> usual, all;
    for (const PictureKind& kind : kPictureKinds) {
        usual.push_back("*." + std::string(kind.ending));
        all.push_back(usual.back());
        if (kind.name != kind.ending) all.push_back("*." + std::string(kind.name));
    }
    return "Image Files (" + text::join(usual, ";") + ")|" + text::join(all, ";");
}

std::string MediaPlace::pathOf(const std::string& name) const {
    return files::inside(project.ImagesUser, text::trim(name));
}

bool MediaPlace::DoFileSelect(const std::string& filter, const std::string& kind, std::string& field) const {
    questions::FileDialog CD;
    return modVersion6::gDoImageFlashSelect(CD, filter, kind, field, lastFolder, project, working);
}

bool MediaPlace::selectFromUserImages(const std::string& filter, const std::string& kind, std::string& field) const {
    std::string start = project.ImagesUser;
    return MediaPlace{project, working, start}.DoFileSelect(filter, kind, field);
}

std::string bringIntoProject(const std::string& file, const ProjectFolders& project, const PublishFolders& working) {
    if (!files::exists(file)) {
        modVorl::ShowWarning("Could not copy " + files::Outcome{errors::kFileNotFound, file}.reason());
        return {};
    }
    // The copy of a stranger's link would be a real file, and get published.
    const std::string refusal = "The file was not taken into the project.";
    const bool isTheProjects = files::isSameFile(modMain::GetFolderOfPath(file), project.ImagesUser);
    if (!checkNoLinkedFolders(project, refusal) || (isTheProjects && !checkNoLinkOut(file, refusal))) return {};
    // The next take of a recording, or the picture that the user edits, is to be the one that pages show.
    if (const std::string name = files::nameOnDisk(file); isTheProjects && files::fitsACourse(name)) return name;
    if (!modMain::CopyFiles(file, modMain::FolderKind::IMAGES_USR, project, working)) return {};
    const std::string copy = project.ImagesUser + modPage::gMediaFileName_Clean(modMain::GetFileNameOfPath(file));
    tellWhenAnother(file, copy);
    // A file that was there already may be spelt in another letter case, which a web server minds.
    return files::nameOnDisk(copy);
}

namespace modVersion6 {

bool gDoImageFlashSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                         std::string& field, std::string& startFolder, const ProjectFolders& project,
                         const PublishFolders& working) {
    return reported("modVersion6", "gDoImageFlashSelect", false, [&] {
        CD = {.title = "Please select " + kind + "...", .filter = filter, .folder = startFolder};
        const std::string file = questions::asker().openFile(CD);
        if (file.empty() || isRefused(file, filter)) return false;
        const std::string name = bringIntoProject(file, project, working);
        if (name.empty()) return false;
        field = name;
        modMain::DoImageFlashSelect_SetPath(CD.fileTitle, CD.fileName, startFolder);
        return true;
    });
}

}  // namespace modVersion6
