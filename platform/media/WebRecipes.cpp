#include "platform/media/WebRecipes.h"

#include <algorithm>
#include <cstdint>
#include <fstream>

#include "platform/Text.h"

namespace converter {
namespace {

// Titles, chapters and the place where it was filmed stay behind.
constexpr char kAnonymous[] = "-map_metadata -1 -map_chapters -1";
// Without "vfr", a source with a fine clock gets a frame for each of its beats.
constexpr char kH264[] = "-fps_mode vfr -c:v libx264 -preset veryfast -crf 23";
constexpr char kAac[] = "-c:a aac -ac 2 -ar 44100 -b:a 128k";

Arguments wordsOf(const std::vector<std::string>& parts) {
    return text::split(text::join(parts, " "), " ");
}

std::string taking(const Track& track) {
    return "-map 0:" + std::to_string(track.index);
}

// By how much a picture shrinks to fit into 1920 x 1080, or 1080 x 1920 when it stands upright.
double reduction(const PictureTrack& picture) {
    const auto [shorter, longer] = std::minmax({picture.width * picture.pixelShape, 1.0 * picture.height});
    return std::min({1.0, 1920 / longer, 1080 / shorter});
}

// A phone's film in the wide colours and brightness of its own screen.
bool isHdr(const PictureTrack& picture) {
    return picture.colours.transfer == "arib-std-b67" || picture.colours.transfer == "smpte2084";
}

// By way of the light itself, of which 203 nits are the white of a page. What is darker than 0.6 of it stays as it is;
// the rest is pressed together, to make room for what outshines a page.
std::string toUsualColours(const Colours& colours) {
    const auto known = [](const std::string& said, const char* usual) {
        return said.empty() || said == "unknown" ? usual : said;
    };
    return ",zscale=tin=" + colours.transfer + ":pin=" + known(colours.primaries, "bt2020") +
           ":min=" + known(colours.matrix, "bt2020nc") +
           ":t=linear:npl=203,format=gbrpf32le,zscale=p=bt709,tonemap=mobius:param=0.6:desat=0,zscale=t=bt709:m=bt709:"
           "r=tv";
}

// Square pixels and even sides.
std::string filters(const PictureTrack& picture) {
    const double scale = reduction(picture);
    const auto side = [&](double length) {
        constexpr double kRounding = 1e-6;
        return std::to_string(std::max(2, 2 * static_cast<int>(length * scale / 2 + kRounding)));
    };
    return "-vf yadif=deint=interlaced,scale=" + side(picture.width * picture.pixelShape) + ":" + side(picture.height) +
           ":out_range=tv,setsar=1" + (isHdr(picture) ? toUsualColours(picture.colours) : "") + ",format=yuv420p";
}

// The other formats do not say when each frame is shown, which H.264 in MP4 must.
bool hasWebPicture(const Facts& source) {
    const PictureTrack& picture = source.picture.value();
    const bool isTimed =
        source.format.starts_with("mov") || source.format == "flv" || source.format.starts_with("matroska");
    return isTimed && picture.codec == "h264" && picture.pixelFormat == "yuv420p" &&
           picture.fieldOrder == "progressive" && reduction(picture) == 1 && !isHdr(picture);
}

// Shorter at the end of the file.
std::string bytesAt(std::istream& file, std::uint64_t position, std::size_t length) {
    std::string bytes(length, '\0');
    file.clear();
    file.seekg(static_cast<std::streamoff>(position)).read(bytes.data(), std::ssize(bytes));
    bytes.resize(static_cast<std::size_t>(file.gcount()));
    return bytes;
}

std::uint64_t bigEndian(const std::string& bytes) {
    std::uint64_t value = 0;
    for (const unsigned char byte : bytes) value = value << 8 | byte;
    return value;
}

std::uint64_t littleEndian(const std::string& bytes) {
    return bigEndian({bytes.rbegin(), bytes.rend()});
}

}  // namespace

Arguments webVideoRecipe(const Facts& source) {
    const PictureTrack& picture = source.picture.value();
    std::vector<std::string> parts{taking(picture)};
    if (hasWebPicture(source)) {
        parts.push_back("-c:v copy");
    } else {
        parts.insert(parts.end(), {filters(picture), kH264});
    }
    if (const auto& sound = source.sound) {
        parts.insert(parts.end(), {taking(*sound), sound->codec == "aac" && sound->channels <= 2 ? "-c:a copy" : kAac});
    }
    parts.insert(parts.end(), {kAnonymous, "-movflags +faststart -f mp4"});
    return wordsOf(parts);
}

Arguments webSoundRecipe(const Facts& source) {
    const SoundTrack& sound = source.sound.value();
    return wordsOf({taking(sound), sound.channels == 1 ? "-ac 1" : "-ac 2", "-c:a libmp3lame -ar 44100 -q:a 4",
                    kAnonymous, "-f mp3"});
}

// The file is a row of chunks: a name, a length, and the content, filled up to an even length.
bool isUnplayableWav(const std::string& path) {
    constexpr std::uint64_t kPlayable[] = {1, 3, 6, 7, 0x55, 0xFFFE};  // PCM, float, A-law, mu-law, MP3, extensible
    constexpr int kMostChunks = 100;                                   // before that of the format
    std::ifstream file(files::toMachine(path), std::ios::binary);
    if (bytesAt(file, 0, 4) != "RIFF" || bytesAt(file, 8, 4) != "WAVE") return false;
    std::uint64_t position = 12;
    for (int chunk = 0; chunk < kMostChunks; ++chunk) {
        const std::string head = bytesAt(file, position, 10);
        if (head.size() < 10) break;
        if (head.starts_with("fmt ")) return std::ranges::count(kPlayable, littleEndian(head.substr(8))) == 0;
        position += 8 + (littleEndian(head.substr(4, 4)) + 1) / 2 * 2;
    }
    return false;
}

// The file is a row of boxes, each with its whole length and a name. The length 1 stands for a longer one behind them.
bool isWholeMp4(const std::string& path) {
    std::ifstream file(files::toMachine(path), std::ios::binary);
    const auto size = static_cast<std::uint64_t>(files::size(path));
    bool hasIndex = false;
    for (std::uint64_t position = 0; position < size;) {
        std::uint64_t length = bigEndian(bytesAt(file, position, 4));
        if (length == 1) length = bigEndian(bytesAt(file, position + 8, 8));
        if (length < 8 || length > size - position) return false;
        hasIndex = hasIndex || bytesAt(file, position + 4, 4) == "moov";
        position += length;
    }
    return hasIndex;
}

}  // namespace converter
