#include "editor/ProjectDocuments.h"

#include "common/FileServices.h"
#include "common/Reporter.h"

std::string bringIntoProject(const std::string& file, const std::string& folder, const std::string& name) {
    const std::string target = folder + name;
    if (!files::exists(target)) return modMain::CopyFileShell(file, target, true) ? files::nameOnDisk(target) : "";
    if (!modSetup::Compare(file, target) || files::read(file) != files::read(target)) {
        modVorl::ShowWarning("The project already holds another file named \"" + files::nameOnDisk(target) +
                             "\", and goes on using that one.\r\rTo use yours, give it another name first.");
    }
    return files::nameOnDisk(target);
}

std::string DoDocSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                        const std::string& folder) {
    return reported("cvMain", "DoDocSelect", std::string(), [&] {
        CD = {.title = "Please select " + kind + "...", .filter = filter, .folder = folder};
        const std::string file = questions::asker().openFile(CD);
        return file.empty() ? file : bringIntoProject(file, folder, CD.fileTitle);
    });
}
