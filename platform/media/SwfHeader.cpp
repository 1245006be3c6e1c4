#include "platform/media/SwfHeader.h"

#include <zlib.h>

#include <array>
#include <cstdint>
#include <fstream>

#include "platform/files/Files.h"

namespace {

constexpr std::size_t kUncompressed = 8;  // signature, version and length come first, never compressed
constexpr double kTwipsPerPixel = 20;

// The frame's rectangle: five bits tell how wide each of its four numbers is.
using Rectangle = std::array<unsigned char, 17>;

bool unpack(std::string_view packed, Rectangle& rectangle) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) return false;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    stream.next_out = rectangle.data();
    stream.avail_out = rectangle.size();
    const int result = inflate(&stream, Z_SYNC_FLUSH);
    inflateEnd(&stream);
    return result == Z_OK || result == Z_STREAM_END;
}

bool readRectangle(const std::string& start, Rectangle& rectangle) {
    if (start.size() <= kUncompressed) return false;
    const std::string_view content = std::string_view(start).substr(kUncompressed);
    if (start.starts_with("CWS")) return unpack(content, rectangle);
    content.copy(reinterpret_cast<char*>(rectangle.data()), rectangle.size());
    return start.starts_with("FWS");
}

// A signed number of `width` bits.
std::int64_t bits(const Rectangle& rectangle, int from, int width) {
    std::int64_t value = 0;
    for (int at = from; at < from + width; ++at) value = value * 2 + (rectangle[at / 8] >> (7 - at % 8) & 1);
    return width > 0 && value >> (width - 1) ? value - (std::int64_t{1} << width) : value;
}

std::string startOf(const std::string& path) {
    try {
        return files::start(path, 4096);
    } catch (const RuntimeError&) {
        return {};
    }
}

long long littleEndian(std::istream& file, int bytes) {
    long long value = 0;
    for (int at = 0; at < bytes; ++at) value |= static_cast<long long>(file.get() & 0xFF) << 8 * at;
    return value;
}

}  // namespace

SwfFrameSize swfFrameSize(const std::string& path) {
    Rectangle rectangle{};
    if (!readRectangle(startOf(path), rectangle)) return {};
    const int width = rectangle[0] >> 3;
    const auto pixels = [&](int number) {
        return (bits(rectangle, 5 + (number + 1) * width, width) - bits(rectangle, 5 + number * width, width)) /
               kTwipsPerPixel;
    };
    const double across = pixels(0), down = pixels(2);
    const auto isSize = [](double size) { return size >= 1 && size <= 32767; };
    if (!isSize(across) || !isSize(down)) return {};
    return {number::toInteger(across), number::toInteger(down)};
}

// Behind the header stand tags: ten bits for the kind, six for the length, and a longer length in four more bytes.
std::optional<int> framesOfWholeSwf(const std::string& path) {
    constexpr int kPlainSignature = 'F' | 'W' << 8 | 'S' << 16, kEnd = 0, kShowFrame = 1, kLongTag = 0x3F;
    std::ifstream file(files::toMachine(path), std::ios::binary);
    if (littleEndian(file, 3) != kPlainSignature) return {};
    file.ignore();  // the version
    const long long length = littleEndian(file, 4);
    const int rectangleBits = 5 + 4 * ((file.peek() & 0xFF) >> 3);
    file.ignore((rectangleBits + 7) / 8 + 2);  // and the rate
    const long long named = littleEndian(file, 2);
    int frames = 0;
    while (file) {
        const long long tag = littleEndian(file, 2);
        if (tag >> 6 == kEnd) break;
        frames += tag >> 6 == kShowFrame;
        file.seekg((tag & kLongTag) == kLongTag ? littleEndian(file, 4) : tag & kLongTag, std::ios::cur);
    }
    if (file.tellg() != length || files::size(path) != length || frames != named) return {};
    return frames;
}
