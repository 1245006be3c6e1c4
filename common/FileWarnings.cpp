#include "common/FileWarnings.h"

#include <utility>

#include "common/Reporter.h"
#include "platform/Text.h"

namespace {

constexpr std::size_t kLinesInBox = 15;

FileWarnings* gathering = nullptr;

}  // namespace

FileWarnings::FileWarnings() {
    if (!gathering) gathering = this;
}

FileWarnings::~FileWarnings() {
    if (gathering != this) return;
    gathering = nullptr;
    if (lines_.empty()) return;
    const std::size_t hidden = lines_.size() > kLinesInBox ? lines_.size() - kLinesInBox : 0;
    if (hidden > 0) {
        lines_.resize(kLinesInBox);
        lines_.push_back("... and " + std::to_string(hidden) + " more");
    }
    modVorl::ShowWarning(text::join(lines_, "\r"));
}

bool FileWarnings::succeeded(const files::Outcome& outcome, const std::string& failed) {
    if (!outcome) tell(failed + " " + outcome.reason());
    return static_cast<bool>(outcome);
}

void FileWarnings::tell(const std::string& warning) {
    if (gathering) {
        gathering->lines_.push_back(warning);
    } else {
        modVorl::ShowWarning(warning);
    }
}

std::vector<std::string> FileWarnings::take() {
    return std::exchange(lines_, {});
}
