#include "common/LinkedFolders.h"

#include <vector>

#include "common/Paths.h"
#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/files/Links.h"

std::string linkInPlaceOf(const std::string& folder) {
    const std::string target = files::linkTarget(folder);
    if (target.empty()) return {};
    return files::shown(modFolder::UnqualifyPath(folder)) + " is a link to " + files::shown(target) +
           ". A real folder must take its place.";
}

std::string linkedFoldersOf(const MediaFolders& project) {
    std::vector<std::string> sentences;
    const auto isLink = [&](const std::string& folder) {
        const std::string sentence = linkInPlaceOf(folder);
        if (!sentence.empty()) sentences.push_back(sentence);
        return !sentence.empty();
    };
    if (!isLink(project.Images)) {
        for (const std::string& folder : {project.ImagesUser, project.ImagesSystem, project.Images + "menu\\"}) {
            isLink(folder);
        }
    }
    isLink(project.IncludedFiles);
    return text::join(sentences, " ");
}

bool checkNoLinkedFolders(const MediaFolders& project, const std::string& refusal) {
    const std::string links = linkedFoldersOf(project);
    if (!links.empty()) modVorl::ShowWarning(refusal + "\r\r" + links);
    return links.empty();
}

bool checkNoLinkOut(const std::string& file, const std::string& refusal) {
    const std::string target = files::linkTarget(file);
    if (target.empty() || !files::inside(modMain::GetFolderOfPath(file), modMain::GetFileNameOfPath(file)).empty()) {
        return true;
    }
    modVorl::ShowWarning(refusal + "\r\r" + files::shown(file) + " is a link to " + files::shown(target) +
                         ", outside its folder.");
    return false;
}
