#include "platform/spelling/Dictionary.h"

#include <cstdlib>
#include <fstream>
#include <hunspell.hxx>

#include "platform/Errors.h"
#include "platform/Text.h"

namespace spelling {
namespace {

bool hasContent(const std::string& machinePath) {
    char first = 0;
    return static_cast<bool>(std::ifstream(machinePath).get(first));
}

// The machine's path of the two files, without their endings; "" when they are missing. Hunspell would not complain
// then, but call every word wrong.
std::string installedFiles() {
    const char* const chosen = std::getenv("XDG_DATA_DIRS");
    for (const std::string& folder : text::split(chosen && *chosen ? chosen : "/usr/local/share:/usr/share", ":")) {
        const std::string stem = folder + "/hunspell/en_GB";
        if (hasContent(stem + ".aff") && hasContent(stem + ".dic")) return stem;
    }
    return {};
}

}  // namespace

Dictionary::Dictionary() = default;
Dictionary::~Dictionary() = default;

Dictionary& Dictionary::shared() {
    static Dictionary& dictionary = *new Dictionary;  // freeing it word by word would delay the program's end
    return dictionary;
}

bool Dictionary::isInstalled() {
    return !installedFiles().empty();
}

Hunspell& Dictionary::loaded() {
    if (!hunspell_) {
        const std::string stem = installedFiles();
        if (stem.empty()) throw RuntimeError(errors::kFileNotFound);
        hunspell_ = std::make_unique<Hunspell>((stem + ".aff").c_str(), (stem + ".dic").c_str());
    }
    return *hunspell_;
}

bool Dictionary::knows(const std::string& word) {
    if (const auto known = verdicts_.find(word); known != verdicts_.end()) return known->second;
    return verdicts_.emplace(word, loaded().spell(word)).first->second;
}

std::vector<std::string> Dictionary::suggestions(const std::string& word) {
    return loaded().suggest(word);
}

}  // namespace spelling
