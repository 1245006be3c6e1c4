#include "editor/course/DesignFolders.h"

#include "common/FileServices.h"
#include "common/FileWarnings.h"
#include "common/LinkedFolders.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "platform/Text.h"

void updateDesignFiles(OpenProject& open) {
    reported("cvMain", "update Design Files", [&] {
        ProjectHeader& header = open.project.recProject;
        const std::string design = program().gstAppPath + "design\\" + garrDesignFolders[header.iDesign].stFolder;
        if (!checkNoLinkedFolders(open.ProjectFolder, "The design cannot be changed.")) return;
        keepWorkFolders();
        FileWarnings together;
        bool allCopied = true;
        for (const files::Entry& file : files::list(design)) {
            if (text::equalIgnoringCase(file.name, "Thumbs.db")) continue;
            for (const std::string& folder : {open.ProjectFolder.ImagesSystem, open.WorkFolder.ImagesSystem}) {
                allCopied &= modMain::CopyFileShell(files::joined(design, file.name), folder + file.name, true);
            }
        }
        if (allCopied) header.bDesignChanged = false;
    });
}
