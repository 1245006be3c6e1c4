#include "common/PictureFiles.h"

#include <algorithm>

#include "platform/Text.h"

using namespace std::string_view_literals;

bool isNamedLikeAPicture(std::string_view name) {
    constexpr std::string_view kEndings[]{".png", ".jpg", ".jpeg", ".gif", ".bmp"};
    return std::ranges::any_of(kEndings, [&](auto ending) { return text::endsWithIgnoringCase(name, ending); });
}

bool startsAPicture(std::string_view bytes) {
    // "?" stands for any byte. A text may start with "BM" too, but has no header length below 256 behind that.
    constexpr std::string_view kStarts[]{"\x89PNG\r\n\x1A\n",       "\xFF\xD8\xFF", "GIF87a", "GIF89a",
                                         "BM?????????????\0\0\0"sv, "RIFF????WEBP"};
    return std::ranges::any_of(kStarts, [&](std::string_view start) {
        const auto fits = [](char wanted, char found) { return wanted == '?' || wanted == found; };
        return std::ranges::equal(start, bytes.substr(0, start.size()), fits);
    });
}
