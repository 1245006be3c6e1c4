#include "media/items/Subtitles.h"

#include <optional>

#include "platform/Numbers.h"
#include "platform/Text.h"

namespace modTranscript {
namespace {

// The digits of each field; none stand for 0.
struct SubtitleTime {
    std::string hours, minutes, seconds, fraction;
};

// Of a line behind its "["; nothing when it has another form.
std::optional<SubtitleTime> stampOf(std::string_view rest) {
    const auto take = [&](const char* allowed, char end, std::string& field) {
        const std::size_t length = rest.find_first_not_of(allowed);
        if (length == std::string_view::npos || rest[length] != end) return false;
        field = text::replaceAll(rest.substr(0, length), " ", "");
        rest.remove_prefix(length + 1);
        return true;
    };
    constexpr const char* kDigits = "0123456789";
    SubtitleTime stamp;
    std::string nothing;
    const bool isRight = take(" 0123456789", ':', stamp.hours) && take(kDigits, ':', stamp.minutes) &&
                         take(kDigits, '.', stamp.seconds) && take(kDigits, ' ', stamp.fraction) &&
                         take(" ", ']', nothing) && rest.find('[') == std::string_view::npos;
    return isRight ? std::optional(stamp) : std::nullopt;
}

std::optional<double> validate_subtitle_Seconds(const SubtitleTime& stamp) {
    const auto hours = number::parse("0" + stamp.hours), minutes = number::parse("0" + stamp.minutes),
               seconds = number::parse("0" + stamp.seconds);
    if (!hours || !minutes || !seconds || *hours > 9 || *minutes > 546 || *seconds > 32767) return {};
    return *hours * 3600 + *minutes * 60 + *seconds + number::leading("0." + stamp.fraction);
}

// The reason, "" for a line that is right; its time is then the previous one.
std::string validate_subtitle(std::string_view line, double& previous) {
    if (!line.starts_with('[')) return "Invalid Start of Subtitle Timestamp";
    const std::optional<SubtitleTime> stamp = stampOf(line.substr(1));
    if (!stamp) return "Invalid Subtitle Timestamp Format";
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
