#include "common/Namesakes.h"

#include "common/FileServices.h"
#include "common/Reporter.h"

namespace {

// By length and beginning: a video may be larger than the memory.
bool looksTheSame(const std::string& first, const std::string& second) {
    constexpr std::size_t kCompared = 16 << 20;
    return modSetup::Compare(first, second) && files::start(first, kCompared) == files::start(second, kCompared);
}

}  // namespace

void tellWhenAnother(const std::string& chosen, const std::string& inProject) {
    if (!files::exists(chosen) || looksTheSame(chosen, inProject)) return;
    modVorl::ShowWarning("The project already holds another file named \"" + files::nameOnDisk(inProject) +
                         "\", and goes on using that one.\r\rTo use yours, give it another name first.");
}
