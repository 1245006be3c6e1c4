#include "media/FileTypes.h"

#include <algorithm>
#include <initializer_list>

#include "platform/Text.h"

namespace {

std::string typeOf(std::string fileName) {
    modImageManip::gString_TakeFirst(fileName, '.');
    return text::upper(text::trim(fileName));
}

bool hasType(const std::string& fileName, std::initializer_list<const char*> words) {
    const std::string type = typeOf(fileName);
    return std::any_of(words.begin(), words.end(), [&](const char* word) { return type.ends_with(word); });
}

}  // namespace

ImageFileType formatOfName(const std::string& fileName) {
    const PictureKind* const kind = pictureKindNamed(typeOf(fileName));
    return kind ? kind->type : ImageFileType::Unknown;
}

bool isMovieName(const std::string& fileName) {
    return hasType(fileName, {"MPEG", "MPG", "WMV", "AVI", "MOV"});
}

std::optional<SoundFormat> soundFormatOfName(const std::string& fileName) {
    if (hasType(fileName, {"MP3", "WMA", "OGG", "APE"})) return SoundFormat::Other;
    if (hasType(fileName, {"WAV"})) return SoundFormat::Wave;
    return {};
}

std::string modImageManip::gString_TakeFirst(std::string& source, char delimiter) {
    const std::string first = source.substr(0, source.find(delimiter));
    source.erase(0, first.size() + 1);
    return first;
}
