#include "designs/Backgrounds.h"

#include "common/Reporter.h"
#include "designs/Packages.h"
#include "platform/files/SafeFolder.h"
#include "platform/media/ImageDetails.h"

bool setBackground(const std::string& folder, const std::string& part, const std::string& picture) {
    try {
        ImageDetails details;
        details.ReadImageInfo(picture);
        const bool isJpeg = details.ImageType == ImageFileType::Jpeg;
        if (!isJpeg && details.ImageType != ImageFileType::Gif) {
            modVorl::ShowWarning("A background must be a JPEG or GIF picture.");
            return false;
        }
        SafeFolder changed(folder);
        const std::string start = changed.draft() + part;
        for (const char* ending : {".jpg", ".gif"}) files::removeFile(start + ending).orThrow();
        files::copyFile(picture, start + (isJpeg ? ".jpg" : ".gif"), files::Existing::Replace).orThrow();
        if (!changed.differs()) return true;
        writeDescription(PackageKind::Backgrounds, changed.draft(), {"Own backgrounds", "Own backgrounds"});
        changed.commit().orThrow();
        return true;
    } catch (const RuntimeError& error) {
        modVorl::ShowWarning(std::string("Could not copy the picture.\r\r") + error.what());
        return false;
    }
}

std::string globalBackgroundsFolder() {
    const std::string parent = files::fromMachine(files::places().configuration);
    putBackFolders(parent);
    return files::joined(parent, "Corvane5 Backgrounds\\");
}

bool holdsBackgrounds(const std::string& folder) {
    return missingFiles(PackageKind::Backgrounds, folder).required.empty();
}
