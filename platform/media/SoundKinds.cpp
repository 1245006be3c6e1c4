#include "platform/media/SoundKinds.h"

#include <algorithm>

#include "platform/Text.h"

namespace {

// A recording that was cut may begin within a frame. The frames behind that all start with the same two bytes.
bool holdsFrames(std::string_view bytes) {
    constexpr std::size_t kFewestFrames = 4;
    return std::ranges::any_of(
        std::initializer_list<std::string_view>{"\xFF\xFB", "\xFF\xFA", "\xFF\xF3", "\xFF\xF2", "\xFF\xE3", "\xFF\xE2"},
        [&](std::string_view start) { return text::split(bytes, start).size() > kFewestFrames; });
}

}  // namespace

bool startsASound(std::string_view bytes) {
    const auto fits = [&](std::string_view start) {  // "?" stands for any byte
        const auto isSame = [](char wanted, char found) { return wanted == '?' || wanted == found; };
        return std::ranges::equal(start, bytes.substr(0, start.size()), isSame);
    };
    // An MP3 begins with its tags or with a frame, whose first eleven bits are set. Some recorders put zeros before it.
    const bool isFrame = bytes.size() > 1 && bytes[0] == '\xFF' && (bytes[1] & 0xE0) == 0xE0;
    return isFrame || bytes.starts_with('\0') || holdsFrames(bytes) ||
           std::ranges::any_of(
               std::initializer_list<std::string_view>{"ID3", "RIFF????WAVE", "OggS", "fLaC", "????ftyp"}, fits);
}
