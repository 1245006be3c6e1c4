#include "media/pictures/GifFile.h"

#include <algorithm>
#include <array>
#include <unordered_map>
#include <vector>

namespace {

constexpr int kTableSize = 256;
constexpr int kTransparent = kTableSize - 1;  // its place in the table of a picture that needs it

bool isOpaque(std::uint32_t pixel) {
    return pixel >> 24 >= 128;
}
int channel(std::uint32_t colour, int which) {
    return colour >> (16 - 8 * which) & 0xFF;
}

// --- The table of colours ------------------------------------------------------------------------------------------

struct Used {
    std::uint32_t colour;
    double pixels;
};

// Colours that share one place of the table.
struct Group {
    explicit Group(std::span<Used> members) : colours(members) {
        for (int which = 0; which < 3; ++which) {
            double pixels = 0, sum = 0, squares = 0;
            for (const Used& used : colours) {
                const double value = channel(used.colour, which);
                pixels += used.pixels;
                sum += used.pixels * value;
                squares += used.pixels * value * value;
            }
            mean[which] = sum / pixels;
            const double spread = squares - sum * mean[which];
            if (colours.size() > 1 && spread > error) {
                error = spread;
                widest = which;
            }
        }
    }

    std::span<Used> colours;
    std::array<double, 3> mean;
    double error = 0;  // of its widest channel, when the mean stands for all
    int widest = 0;
};

// Cuts the group with the largest error in two until the table is full.
std::vector<Group> grouped(std::span<Used> colours, std::size_t places) {
    std::vector<Group> groups;
    if (!colours.empty()) groups.emplace_back(colours);
    while (!groups.empty() && groups.size() < places) {
        Group& worst = *std::ranges::max_element(groups, {}, &Group::error);
        const std::span<Used> all = worst.colours;
        const auto isLower = [&](const Used& used) {
            return channel(used.colour, worst.widest) <= worst.mean[worst.widest];
        };
        const std::size_t upper = all.end() - std::partition(all.begin(), all.end(), isLower);
        if (upper == 0 || upper == all.size()) break;
        worst = Group(all.first(all.size() - upper));
        groups.emplace_back(all.last(upper));
    }
    return groups;
}

struct ColourTable {
    ColourTable(std::span<const std::uint32_t> pixels, std::size_t places) {
        for (const std::uint32_t pixel : pixels) {
            if (isOpaque(pixel)) ++numbers[pixel & 0xFFFFFF];
        }
        std::vector<Used> colours;
        for (const auto& [colour, count] : numbers) colours.push_back({colour, static_cast<double>(count)});
        for (const Group& group : grouped(colours, places)) {
            for (const Used& used : group.colours) numbers[used.colour] = static_cast<int>(bytes.size() / 3);
            for (const double value : group.mean) bytes += static_cast<char>(static_cast<int>(value + 0.5));
        }
        bytes.resize(3 * kTableSize);
    }
    int placeOf(std::uint32_t pixel) const { return isOpaque(pixel) ? numbers.at(pixel & 0xFFFFFF) : kTransparent; }

    std::unordered_map<std::uint32_t, int> numbers;  // of each colour: first its pixels, then its place
    std::string bytes;
};

// --- The pixels ----------------------------------------------------------------------------------------------------

// LZW with codes of 9 to 12 bits, the lowest bit first.
std::string compressed(std::span<const std::uint32_t> pixels, const ColourTable& table) {
    constexpr int kClear = kTableSize, kEnd = kClear + 1, kCodes = 4096;
    std::string bytes;
    std::uint32_t waiting = 0;
    int bits = 0, width = 9, next = kEnd + 1;
    const auto put = [&](int code) {
        waiting |= static_cast<std::uint32_t>(code) << bits;
        for (bits += width; bits >= 8; bits -= 8, waiting >>= 8) bytes += static_cast<char>(waiting);
        if (next == 1 << width && next < kCodes) ++width;
    };
    std::unordered_map<int, int> codes;  // a known run and the pixel behind it
    put(kClear);
    int run = table.placeOf(pixels.front());
    for (const std::uint32_t pixel : pixels.subspan(1)) {
        const int place = table.placeOf(pixel);
        const auto [longer, isNew] = codes.try_emplace(run * kTableSize + place, next);
        if (!isNew) {
            run = longer->second;
            continue;
        }
        put(run);
        run = place;
        if (++next > kCodes) {
            put(kClear);
            codes.clear();
            width = 9;
            next = kEnd + 1;
        }
    }
    put(run);
    put(kEnd);
    if (bits > 0) bytes += static_cast<char>(waiting);
    return bytes;
}

std::string bytesOf(std::initializer_list<int> values) {
    return {values.begin(), values.end()};
}

}  // namespace

std::string gifFile(std::span<const std::uint32_t> pixels, PictureSize size) {
    if (pixels.empty() || std::max(size.width, size.height) > 0xFFFF) return {};
    const bool hasHoles = !std::ranges::all_of(pixels, isOpaque);
    const ColourTable table(pixels, hasHoles ? kTransparent : kTableSize);
    const std::string sides = bytesOf({size.width, size.width >> 8, size.height, size.height >> 8});

    std::string file = "GIF89a" + sides + bytesOf({0xF7, 0, 0}) + table.bytes;  // a table of 256 colours follows
    if (hasHoles) file += bytesOf({'!', 0xF9, 4, 1, 0, 0, kTransparent, 0});
    file += bytesOf({',', 0, 0, 0, 0}) + sides + bytesOf({0, 8});  // one picture of full size, 8 bits a pixel
    const std::string data = compressed(pixels, table);
    for (std::size_t at = 0; at < data.size(); at += 255) {
        const std::string block = data.substr(at, 255);
        file += static_cast<char>(block.size()) + block;
    }
    return file + bytesOf({0, ';'});
}
