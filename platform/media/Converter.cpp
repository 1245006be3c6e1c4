#include "platform/media/Converter.h"

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <cstring>
#include <limits>
#include <map>

#include "platform/Numbers.h"
#include "platform/Text.h"
#include "platform/files/SystemErrors.h"

namespace converter {
namespace {

// A playlist is a format too, and would bring other files into the result, whatever its name ends in.
constexpr char kFormats[] = "mpeg,mpegvideo,mpegts,avi,asf,mov,flv,matroska,wav";
// A small file can claim a picture that fills the memory.
constexpr long long kMostPixels = 36'000'000;
// Files whose frames come unevenly name the beat of their clock as their rate.
constexpr double kHighestRate = 250;

constexpr char kEntries[] =
    "format=format_name,start_time,duration:stream=index,codec_type,codec_name,start_time,width,height,pix_fmt,"
    "field_order,has_b_frames,avg_frame_rate,r_frame_rate,nb_read_packets,channels,sample_aspect_ratio,color_transfer,"
    "color_primaries,color_space:stream_disposition=attached_pic:stream_side_data=rotation";
constexpr char kPacketEntries[] = ":packet=stream_index,dts_time";

Arguments operator+(Arguments first, const Arguments& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

// With "file:" no name is taken for an option or a protocol.
Arguments guarded(const std::string& source) {
    return Arguments{"-protocol_whitelist", "file", "-format_whitelist", kFormats} +
           Arguments{"-max_pixels", std::to_string(kMostPixels), "-i", "file:" + files::toMachine(source)};
}

int whole(double value) {
    return value >= 0 && value <= std::numeric_limits<int>::max() ? static_cast<int>(value) : 0;
}

// What has arrived in whole lines.
std::vector<std::string> newLines(ChildProcess& program, std::string& unfinished) {
    std::vector<std::string> lines = text::split(unfinished + program.read(), "\n");
    unfinished = lines.back();
    lines.pop_back();
    return lines;
}

// Without the tags "[mpeg4 @ 0x55d0c0]", which differ from run to run, and without the "file:" before paths.
std::vector<std::string> complaintsOf(const ChildProcess& program) {
    std::vector<std::string> lines;
    for (std::string line : text::split(text::fromUtf8(program.complaints()), "\n")) {
        while (line.starts_with('[') && line.find("] ") != std::string::npos) line.erase(0, line.find("] ") + 2);
        line = text::trim(text::replaceAll(line, "file:/", "/"));
        const bool isNew = std::find(lines.begin(), lines.end(), line) == lines.end();
        if (!line.empty() && isNew && !line.starts_with("Last message repeated")) lines.push_back(line);
    }
    return lines;
}

std::string failureOf(const ChildProcess& program) {
    if (program.startError() == ENOENT) return "The program ffmpeg is not installed.";
    if (program.startError() != 0) {
        return "The converter could not be started: " + text::fromUtf8(std::strerror(program.startError()));
    }
    if (program.exitCode() == 0) return {};
    const std::vector<std::string> lines = complaintsOf(program);
    if (!program.exitCode() || lines.empty()) return "The converter ended before its work was done.";
    // The cause comes late, and the very last lines are often only its consequences.
    constexpr std::size_t kLastLines = 3;
    return text::join({lines.end() - std::min(lines.size(), kLastLines), lines.end()}, "\n");
}

// What ffprobe says of the file or of one track.
struct Section {
    std::map<std::string, std::string> values;

    std::string word(const std::string& key) const { return values.contains(key) ? values.at(key) : ""; }
    double value(const std::string& key) const { return number::parse(word(key)).value_or(0); }
    Rate rate(const std::string& key) const {
        const std::vector<std::string> parts = text::split(word(key), "/");
        if (parts.size() != 2 || whole(number::leading(parts[1])) == 0) return {};
        return {whole(number::leading(parts[0])), whole(number::leading(parts[1]))};
    }
    // "64:45"; 1 when it is not known.
    double ratio(const std::string& key) const {
        const std::vector<std::string> sides = text::split(word(key), ":");
        const double first = number::leading(sides.front()), last = number::leading(sides.back());
        return first > 0 && last > 0 ? first / last : 1;
    }
    Track track() const { return {whole(value("index")), word("codec_name"), value("start_time")}; }
};

struct Sections {
    Section format;
    std::map<int, Section> tracks;
};

// The lines read format.duration="4.0" and streams.stream.0.disposition.attached_pic=0.
Sections sectionsOf(const std::string& said) {
    Sections sections;
    for (const std::string& line : text::split(said, "\n")) {
        const std::size_t sign = line.find('=');
        if (sign == std::string::npos) continue;
        const std::vector<std::string> key = text::split(line.substr(0, sign), ".");
        const std::string value = text::replaceAll(line.substr(sign + 1), "\"", "");
        if (key[0] == "format") sections.format.values[key.back()] = value;
        if (key[0] == "streams" && key.size() > 3) {
            sections.tracks[whole(number::leading(key[2]))].values[key.back()] = value;
        }
    }
    return sections;
}

Rate rateOf(const Section& track, double duration) {
    constexpr int kThousand = 1000;
    const Rate counted{duration > 0 ? whole(kThousand * track.value("nb_read_packets") / duration) : 0, kThousand};
    for (const Rate rate : {track.rate("avg_frame_rate"), track.rate("r_frame_rate"), counted}) {
        if (rate.frames > 0 && rate.perSecond() <= kHighestRate) return rate;
    }
    return {25, 1};
}

PictureTrack pictureOf(const Section& track, double duration) {
    PictureTrack picture{track.track(),
                         whole(track.value("width")),
                         whole(track.value("height")),
                         rateOf(track, duration),
                         whole(track.value("nb_read_packets")),
                         track.word("pix_fmt"),
                         track.word("field_order")};
    picture.pixelShape = track.ratio("sample_aspect_ratio");
    picture.colours = {track.word("color_transfer"), track.word("color_primaries"), track.word("color_space")};
    if (std::abs(std::fmod(std::abs(track.value("rotation")), 180) - 90) < 1) {
        std::swap(picture.width, picture.height);
        picture.pixelShape = 1 / picture.pixelShape;
    }
    picture.isUneven =
        track.rate("avg_frame_rate").frames > 0 && track.word("avg_frame_rate") != track.word("r_frame_rate");
    picture.heldBack = whole(track.value("has_b_frames"));
    return picture;
}

Facts factsOf(const std::string& said) {
    const auto [format, tracks] = sectionsOf(said);
    Facts facts{format.word("format_name"), format.value("start_time"), format.value("duration")};
    for (const auto& [index, track] : tracks) {
        const std::string kind = track.word("codec_type");
        if (kind == "audio" && !facts.sound && track.value("channels") > 0) {
            facts.sound = {track.track(), whole(track.value("channels"))};
        }
        if (kind == "video" && !facts.picture && track.value("attached_pic") == 0) {
            facts.picture = pictureOf(track, facts.duration);
            const long long pixels = 1LL * facts.picture->width * facts.picture->height;
            if (pixels == 0 || pixels > kMostPixels) return {.failure = "Its picture is too large or cannot be read."};
        }
    }
    if (!facts.picture && !facts.sound) facts.failure = "It holds neither picture nor sound.";
    return facts;
}

}  // namespace

Arguments reading(const Programs& programs, const std::string& source, const Arguments& options) {
    return Arguments{programs.ffmpeg, "-nostdin", "-v", "error"} + options + guarded(source);
}

std::string seconds(double time) {
    return std::to_string(std::llround(time * 1e6)) + "us";
}

Probe::Probe(const Programs& programs, const std::string& source, Frames frames)
    : program_(Arguments{programs.ffprobe, "-v", "error", "-of", "flat", "-show_entries"} +
               (frames == Frames::Counted ? Arguments{std::string(kEntries) + kPacketEntries, "-count_packets"}
                                          : Arguments{kEntries}) +
               guarded(source)) {}

bool Probe::advance(std::chrono::milliseconds longest) {
    if (facts_) return true;
    program_.wait(longest);
    for (const std::string& line : newLines(program_, unfinished_)) hear(line);
    if (!program_.hasEnded()) return false;
    const std::string failure = failureOf(program_);
    facts_ = failure.empty() ? factsOf(said_) : Facts{.failure = failure, .lacksProgram = program_.startError() != 0};
    if (facts_->picture) judgeRate(*facts_);
    return true;
}

// Packets come as packets.packet.7.stream_index=0 and packets.packet.7.dts_time="0.280000".
void Probe::hear(const std::string& line) {
    constexpr double kLeap = 10;  // seconds
    if (!line.starts_with("packets.")) {
        said_ += line + "\n";
        return;
    }
    const std::size_t sign = line.find('=');
    const std::optional<double> value = number::parse(text::replaceAll(line.substr(sign + 1), "\"", ""));
    if (!value) return;
    if (!std::string_view(line).substr(0, sign).ends_with("dts_time")) {
        track_ = whole(*value);
        return;
    }
    Span& span = spans_[track_];
    const double step = *value - span.last.value_or(*value);
    if (step > 0) (step > kLeap ? span.leaps : span.steps) += step;
    span.last = value;
}

// By its named rate, a track that leaves frames out would end before its time.
void Probe::judgeRate(Facts& facts) {
    constexpr double kFewFrames = 2.5;  // some writers leave out one or two at the start
    constexpr int kFineness = 100'000;
    PictureTrack& picture = *facts.picture;
    const Span& span = spans_[picture.index];
    // In MPEG a leap is a clock that was set anew, and ffmpeg closes it.
    const double length = span.steps + (facts.isMpeg() ? 0 : span.leaps);
    if (picture.frames < 2 || length * picture.rate.perSecond() < picture.frames - 1 + kFewFrames) return;
    const double mean = picture.frames / (length + 1 / picture.rate.perSecond());
    picture.rate = {std::max(1, whole(kFineness * mean)), kFineness};
    picture.isUneven = true;
}

// With one thread it reads no further than to that picture.
Beginning::Beginning(const Programs& programs, const std::string& source, const Track& picture)
    : program_(reading(programs, source, {"-threads", "1"}) + Arguments{"-map", "0:" + std::to_string(picture.index),
                                                                        "-map", "0:a?", "-frames:v", "1", "-f", "null",
                                                                        "-"}) {}

bool Beginning::advance(std::chrono::milliseconds longest) {
    program_.wait(longest);
    return program_.hasEnded();
}

std::vector<std::string> Beginning::complaints() const {
    return complaintsOf(program_);
}

Conversion::Conversion(const Programs& programs, const std::string& source, const Arguments& recipe,
                       const std::string& target)
    : target_(target), file_(files::toMachine(target)) {
    if (file_.error() != 0) return;
    program_.emplace(reading(programs, source) + recipe +
                     Arguments{"-progress", "pipe:1", "-stats_period", "0.2", "-y", "file:" + file_.beside()});
}

bool Conversion::advance(std::chrono::milliseconds longest) {
    if (!program_) return true;
    program_->wait(longest);
    for (const std::string& line : newLines(*program_, unfinished_)) hear(line);
    return program_->hasEnded();
}

void Conversion::hear(const std::string& line) {
    const double value = number::leading(line.substr(line.find('=') + 1));
    if (line.starts_with("frame=")) frames_ = whole(value);
    if (line.starts_with("out_time_us=")) seconds_ = std::max(seconds_, value / 1e6);
}

std::string Conversion::failure() const {
    if (!program_) return files::outcome(target_, file_.error()).reason();
    return text::replaceAll(failureOf(*program_), text::fromUtf8(file_.beside()), files::shown(target_));
}

std::vector<std::string> Conversion::complaints() const {
    return program_ ? complaintsOf(*program_) : std::vector<std::string>();
}

std::string Conversion::written() const {
    return files::fromMachine(file_.beside());
}

files::Outcome Conversion::keep() {
    if (program_ && program_->exitCode() != 0) return {errors::kDevice, target_, failure()};
    return files::outcome(target_, file_.commit());
}

}  // namespace converter
