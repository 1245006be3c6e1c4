#include "media/sound/recording/RecordingTexts.h"

#include <cmath>

#include "common/Captions.h"
#include "media/sound/recording/Recording.h"
#include "platform/Numbers.h"
#include "platform/Text.h"
#include "platform/files/Files.h"

std::string lengthText(long long milliseconds) {
    const auto seconds = static_cast<long long>(number::rounded(milliseconds / 1000.0));
    return std::to_string(seconds / 60) + ":" + modVorl::PadString(2, std::to_string(seconds % 60), "0");
}

std::string sizeText(long long bytes) {
    constexpr long long kKB = 1024, kMB = kKB * kKB, kGB = kKB * kMB;
    if (bytes < 0) return {};
    if (bytes < kKB) return std::to_string(bytes) + " bytes";
    if (bytes < kMB) return std::to_string((bytes + kKB / 2) / kKB) + " KB";
    const long long tenths = std::llround(10.0 * bytes / (bytes < kGB ? kMB : kGB));
    return std::to_string(tenths / 10) + "." + std::to_string(tenths % 10) + (bytes < kGB ? " MB" : " GB");
}

std::optional<std::string> hintOfLine(LineType type, const std::string& name) {
    switch (type) {
        case LineType::LineInput:
            return "Record sound from an external source";
        case LineType::Microphone:
            return "Record sound from a microphone";
        case LineType::CompactDisc:
            return "Record sound from a playing CD";
        case LineType::Speaker:
            return "Record sound being played through speakers";
        case LineType::Analogue:
            if (name != "Stereo Mix") return std::nullopt;
            return "Record sound played through the speakers";
        default:
            return "";
    }
}

std::optional<int> checkedSamplerate(const std::string& typed) {
    const double rate = number::parse(typed).value_or(0);
    if (rate >= 1 && rate <= clsDSP::kHighestRate && rate == std::floor(rate)) return static_cast<int>(rate);
    showRecordingWarning("Invalid Samplerate.");
    return std::nullopt;
}

bool checkSoundName(const std::string& folder, const std::string& name) {
    const bool isVisible = !name.starts_with('.') && !text::isBlank(name.substr(0, name.rfind('.')));
    if (isVisible && files::fitsACourse(name) && !files::inside(folder, name).empty()) return true;
    showRecordingWarning("Invalid Sound Name.");
    return false;
}
