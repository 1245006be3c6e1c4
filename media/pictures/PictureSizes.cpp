#include "media/pictures/PictureSizes.h"

#include <algorithm>

#include "platform/Numbers.h"
#include "platform/Text.h"

namespace {

int scaled(int side, int times, int over) {
    return std::max(1, number::toLong(static_cast<double>(side) * times / over));
}

}  // namespace

PictureSize withWidth(PictureSize size, int width) {
    return {width, scaled(size.height, width, size.width)};
}

PictureSize withHeight(PictureSize size, int height) {
    return {scaled(size.width, height, size.height), height};
}

PictureSize byPercent(PictureSize size, int percent) {
    return {scaled(size.width, percent, 100), scaled(size.height, percent, 100)};
}

PictureSize onTimeline(PictureSize size) {
    if (size.height > kTimelineRoom.height) size = withHeight(size, kTimelineRoom.height);
    if (size.width > kTimelineRoom.width) size = withWidth(size, kTimelineRoom.width);
    return size;
}

std::optional<PictureFormat> formatOfName(const std::string& fileName) {
    const std::size_t point = fileName.find('.');
    if (point == std::string::npos) return {};
    const std::string type = text::upper(text::trim(fileName.substr(point + 1)));
    if (type.ends_with("JPEG") || type.ends_with("JPG")) return PictureFormat::Jpeg;
    if (type.ends_with("GIF")) return PictureFormat::Gif;
    if (type.ends_with("PNG")) return PictureFormat::Png;
    return {};
}
