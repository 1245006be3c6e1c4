#include "media/pictures/PictureSizes.h"

#include <algorithm>

#include "platform/Numbers.h"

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
