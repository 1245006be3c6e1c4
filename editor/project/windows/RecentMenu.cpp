#include "editor/project/windows/RecentMenu.h"

#include "common/Captions.h"
#include "common/Reporter.h"
#include "editor/project/RecentFiles.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/MenuCommands.h"

namespace modRecent {
namespace {

void GetRecentFiles_PathFile(const std::string& entry) {
    const std::string file = GetRecentFiles_SplitEntry(entry);
    if (!file.empty()) {
        modForms::OpenFile(file);
    } else if (entry.find('|') != std::string::npos) {
        modVorl::ShowWarning("File not found.");
    }
}

}  // namespace

void addRecentFiles(QMenu& mnuFile) {
    const qsizetype commands = mnuFile.actions().size();
    ui::on(&mnuFile, &QMenu::aboutToShow, &mnuFile, "modRecent", "GetRecentFiles", [&mnuFile, commands] {
        while (mnuFile.actions().size() > commands) delete mnuFile.actions().last();
        const std::vector<RecentFile> files = GetRecentFiles();
        if (!files.empty()) mnuFile.addSeparator();
        for (const RecentFile& file : files) {
            const char* const key = GetRecentFiles_SplitEntry(file.entry).empty() ? "" : "&";  // its number
            addCommand(mnuFile, key + modVorl::EscapeAmpersands(file.caption),
                       [entry = file.entry] { GetRecentFiles_PathFile(entry); });
        }
    });
}

}  // namespace modRecent
