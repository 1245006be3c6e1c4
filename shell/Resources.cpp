#include "shell/Resources.h"

#include "catalogue/Resources.h"
#include "common/FileServices.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"

std::vector<std::string> missingResources() {
    const std::string system = program().gstAppPath + "system";
    if (!modSetup::FolderExists(system)) return {"system: Folder not found"};
    std::vector<std::string> missing;
    int number = 0;
    for (const ResourceEntry& entry : garrResources) {
        ++number;
        if (entry.iCode == kBackgroundTile || !nameIn(system, entry).empty()) continue;
        missing.push_back("system\\" + std::string(entry.stFile) + ": File not found ... " + std::to_string(number));
    }
    return missing;
}

void CheckResources_ProjectFolder() {
    reported("MDIForm1", "Check Resources", [] {
        std::string& folder = program().gstProjectPath;
        const bool isFirstStart = text::isBlank(folder);
        if (isFirstStart || !modSetup::FolderExists(folder)) {
            folder = program().gstAppPath.substr(0, 1) + ":\\Corvane\\";
            modSetup::CreateFolder(folder, "Could not create folder at");
            if (isFirstStart) static_cast<void>(settings::write("Setup", "ProjectPath", folder));
        }
        folder = modFolder::QualifyPath(folder);
    });
}

void MDIForm1_Load_CleanFiles() {
    for (const char* name : {"cleanInstallation.bat", "Assoc.exe"}) modSetup::delFile(program().gstAppPath + name);
}
