// Looks into videos and converts them, through the programs ffprobe and ffmpeg: a source may hold any bytes, so none is
// decoded inside the editor. Each piece of work starts when its object is made, goes on by `advance`, which waits no
// longer than it is told to, and is halted when the object goes. Paths are the program's own.
#pragma once

#include <chrono>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/files/Files.h"
#include "platform/files/SafeFile.h"
#include "platform/media/ChildProcess.h"

namespace converter {

using Arguments = std::vector<std::string>;

// Names along PATH, or paths of the machine.
struct Programs {
    std::string ffmpeg = "ffmpeg";
    std::string ffprobe = "ffprobe";
};

// The start of every call of ffmpeg, up to its source. Whatever the source holds, no other file is read and no
// connection is made. `options` are those for reading it.
Arguments reading(const Programs& programs, const std::string& source, const Arguments& options = {});

// A time as ffmpeg reads it, whatever the user's language.
std::string seconds(double time);

// Frames in a second, as an exact fraction.
struct Rate {
    int frames = 0;
    int seconds = 1;

    double perSecond() const { return static_cast<double>(frames) / seconds; }
    std::string fraction() const { return std::to_string(frames) + "/" + std::to_string(seconds); }
};

struct Track {
    int index = 0;  // among all tracks of the file, for "-map 0:<index>"
    std::string codec;
    double start = 0;  // seconds, by the file's own clock
};

// As ffmpeg names them; "unknown" or "" when the file does not say.
struct Colours {
    std::string transfer, primaries, matrix;
};

struct PictureTrack : Track {
    int width = 0, height = 0;  // upright
    Rate rate;
    int frames = 0;  // only when they were counted
    std::string pixelFormat, fieldOrder;
    // Phones and recorders of the screen leave frames out. The rate of such a track is the mean one, once it was
    // counted.
    bool isUneven = false;
    int heldBack = 0;       // frames that a decoder reads before it gives the first
    double pixelShape = 1;  // how many times as wide as high a pixel is, upright
    Colours colours;
};

struct SoundTrack : Track {
    int channels = 0;
};

// What a file holds; one that cannot be opened has no track.
struct Facts {
    std::string format;              // as ffprobe names it: "avi", "mov,mp4,m4a,3gp,3g2,mj2"
    double start = 0, duration = 0;  // seconds
    // The first of each kind. A cover is no picture, and a file with a picture that is too large is not opened.
    std::optional<PictureTrack> picture;
    std::optional<SoundTrack> sound;
    std::string failure;  // why there is no track
    bool lacksProgram = false;

    bool isMpeg() const { return format.starts_with("mpeg"); }
};

class Probe {
  public:
    // Counting reads the whole file: many formats name no count, and a file that was cut off names a wrong one.
    enum class Frames { Counted, NotCounted };
    Probe(const Programs& programs, const std::string& source, Frames frames);

    // True once the facts are there.
    bool advance(std::chrono::milliseconds longest = {});
    const Facts& facts() const { return facts_.value(); }

  private:
    // The time from a track's first packet to its last.
    struct Span {
        std::optional<double> last;
        double steps = 0, leaps = 0;
    };
    void hear(const std::string& line);
    void judgeRate(Facts& facts);

    ChildProcess program_;
    std::string unfinished_;  // the start of a line
    std::string said_;        // but for what concerns packets
    int track_ = 0;           // of the packet that is being described
    std::map<int, Span> spans_;
    std::optional<Facts> facts_;
};

// Looks at what a video holds before its first whole picture. One that was cut out of another begins with the rest of a
// scene, which is no damage.
class Beginning {
  public:
    Beginning(const Programs& programs, const std::string& source, const Track& picture);

    // True once it is known.
    bool advance(std::chrono::milliseconds longest = {});
    // What ffmpeg objects to there, each line once.
    std::vector<std::string> complaints() const;

  private:
    ChildProcess program_;
};

// Writes a file beside its target. Without `keep` the target stays as it was, and nothing is left beside it.
class Conversion {
  public:
    // The recipe is all that stands between source and target; it names the format, which the target's name does not.
    Conversion(const Programs& programs, const std::string& source, const Arguments& recipe, const std::string& target);

    // False when ffmpeg is missing or the target cannot be written; the conversion has ended then.
    bool started() const { return program_ && program_->startError() == 0; }
    bool lacksProgram() const { return program_ && program_->startError() != 0; }
    // True once it has ended.
    bool advance(std::chrono::milliseconds longest = {});
    // What was written so far.
    int frames() const { return frames_; }
    double seconds() const { return seconds_; }

    // Why it did not start or broke off, "" when ffmpeg ended well. That alone does not prove the file whole.
    std::string failure() const;
    // What ffmpeg objected to, each line once. It converts a file that was cut off, and only these tell.
    std::vector<std::string> complaints() const;
    // The new file, to be read back before it is kept.
    std::string written() const;
    // Puts it in the target's place; fails for a conversion that has not ended well.
    files::Outcome keep();

  private:
    void hear(const std::string& line);

    std::string target_;
    SafeFile file_;
    std::optional<ChildProcess> program_;  // goes before the file
    std::string unfinished_;               // the start of a line
    int frames_ = 0;
    double seconds_ = 0;
};

}  // namespace converter
