#include "common/Namesakes.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "platform/Text.h"

namespace {

// By length and beginning: a video may be larger than the memory.
bool looksTheSame(const std::string& first, const std::string& second) {
    constexpr std::size_t kCompared = 16 << 20;
    return modSetup::Compare(first, second) && files::start(first, kCompared) == files::start(second, kCompared);
}

}  // namespace

void tellWhenAnother(const std::string& chosen, const std::string& inProject) {
    Namesakes one;
    one.compare(chosen, inProject);
    one.tell();
}

void Namesakes::compare(const std::string& chosen, const std::string& inProject) {
    if (!files::exists(chosen) || !files::exists(inProject) || looksTheSame(chosen, inProject)) return;
    const std::string name = '"' + files::nameOnDisk(inProject) + '"';
    if (std::find(names_.begin(), names_.end(), name) == names_.end()) names_.push_back(name);
}

void Namesakes::tell() const {
    if (names_.size() == 1) {
        modVorl::ShowWarning("The project already holds another file named " + names_.front() +
                             ", and goes on using that one.\r\rTo use yours, give it another name first.");
    } else if (!names_.empty()) {
        modVorl::ShowWarning("The project already holds other files named " + text::join(names_, ", ") +
                             ", and goes on using those.\r\rTo use yours, give them other names first.");
    }
}
