#include "media/items/Subtitles.h"

#include <optional>

#include "document/pages/SubtitleLines.h"
#include "platform/Numbers.h"
#include "platform/Text.h"

namespace modTranscript {
namespace {

std::optional<double> validate_subtitle_Seconds(const SubtitleStamp& stamp) {
    if (stamp.hours > 9 || stamp.minutes > 546 || stamp.seconds > 32767) return {};
    return stamp.hours * 3600 + stamp.minutes * 60 + stamp.seconds + number::leading("0." + stamp.fraction);
}

// The reason, "" for a line that is right; its time is then the previous one.
std::string validate_subtitle(std::string_view line, double& previous) {
    if (!line.starts_with('[')) return "Invalid Start of Subtitle Timestamp";
    const std::optional<SubtitleStamp> stamp = stampOf(line);
    if (!stamp || !stamp->isExact) return "Invalid Subtitle Timestamp Format";
    const std::optional<double> time = validate_subtitle_Seconds(*stamp);
    if (!time) return "Times not recognised.";
    if (*time < previous) return "Times out of sequence.";
    previous = *time;
    return {};
}

}  // namespace

std::string validate_subtitles(const std::string& subtitles, bool required) {
    double previous = 0;
    int lineNumber = 0;
    bool seen = false;
    for (const std::string& line : text::split(subtitles, "\r\n")) {
        ++lineNumber;
        if (text::isBlank(line)) continue;
        seen = true;
        const std::string reason = validate_subtitle(line, previous);
        if (!reason.empty()) return "Line " + std::to_string(lineNumber) + ": " + reason;
    }
    return required && !seen ? "No caption informtion entered." : "";
}

}  // namespace modTranscript
