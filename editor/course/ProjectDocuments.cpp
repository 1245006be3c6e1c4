#include "editor/course/ProjectDocuments.h"

#include "common/FileServices.h"
#include "common/Namesakes.h"
#include "common/Reporter.h"

std::string DoDocSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                        const std::string& folder) {
    return reported("cvMain", "DoDocSelect", std::string(), [&] {
        CD = {.title = "Please select " + kind + "...", .filter = filter, .folder = folder};
        const std::string file = questions::asker().openFile(CD), target = folder + CD.fileTitle;
        if (file.empty() || !modMain::CopyFileShell(file, target, false)) return std::string();
        tellWhenAnother(file, target);
        return files::nameOnDisk(target);
    });
}
