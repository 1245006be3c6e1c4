#include "platform/media/WebCopy.h"

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "platform/Text.h"
#include "platform/files/MachinePaths.h"
#include "platform/files/SystemErrors.h"
#include "platform/media/PackedFilm.h"
#include "platform/media/WebRecipes.h"

namespace converter {
namespace {

// ffmpeg has no exit code for a full disk, and ends well when only the last of its bytes found no room. It speaks
// English, whatever the user's language.
int lackOfRoomIn(const std::string& said) {
    for (const int error : {ENOSPC, EDQUOT, EFBIG}) {
        if (said.find(::strerrordesc_np(error)) != std::string::npos) return error;
    }
    return 0;
}

// What ffmpeg or ffprobe said, for a sentence that has named the file already.
std::string reasonOf(const std::string& said, const std::string& source) {
    if (said.find("not on whitelist") != std::string::npos) return "It is a playlist, or of a kind that is not read.";
    const std::string lines = text::replaceAll(said, text::fromUtf8(files::toMachine(source)) + ": ", "");
    return text::replaceAll(text::replaceAll(lines, ".\n", "\n"), "\n", "; ");
}

// Looks into the source, then converts it by the recipe that fits.
class ConvertedCopy : public WebCopy {
  public:
    ConvertedCopy(Programs programs, Kind kind, std::string source, std::string target)
        : programs_(std::move(programs)), kind_(kind), source_(std::move(source)), target_(std::move(target)) {
        // Another project or program may be at this very film, and can take minutes.
        const std::string draft = files::fromMachine(files::besideOf(files::toMachine(target_)));
        const bool isTaken = files::exists(draft) && files::isMarked(draft);
        verdict_.written = files::outcome(target_, isTaken ? EBUSY : SafeFile(files::toMachine(target_)).error());
        if (verdict_.written) probe_.emplace(programs_, source_, Probe::Frames::NotCounted);
    }

    bool advance(std::chrono::milliseconds longest) override {
        if (!probe_) return true;
        if (!conversion_) return probe_->advance(longest) && !beginConversion(probe_->facts());
        if (!conversion_->advance(longest)) return false;
        const bool isInDoubt = kind_ == Kind::Video && !conversion_->complaints().empty();
        if (isInDoubt && !beginning_) beginning_.emplace(programs_, source_, probe_->facts().picture.value());
        if (isInDoubt && !beginning_->advance(longest)) return false;
        judge();
        return true;
    }
    int percent() const override {
        if (!conversion_ || !(probe_->facts().duration > 0)) return 0;
        return static_cast<int>(std::min(100 * conversion_->seconds() / probe_->facts().duration, 100.0));
    }
    files::Outcome keep() override { return conversion_.value().keep(); }

  private:
    bool beginConversion(const Facts& facts) {
        const bool isVideo = kind_ == Kind::Video;
        if (!facts.failure.empty()) {
            verdict_.badSource = files::size(source_) == 0 ? "It is empty." : reasonOf(facts.failure, source_);
        } else if (isVideo ? !facts.picture : !facts.sound) {
            verdict_.badSource = isVideo ? "It holds no picture." : "It holds no sound.";
        } else {
            conversion_.emplace(programs_, source_, isVideo ? webVideoRecipe(facts) : webSoundRecipe(facts), target_);
        }
        return conversion_.has_value();
    }

    void judge() {
        constexpr std::size_t kMostFlaws = 2;  // a damaged video has one for each frame
        std::vector<std::string> flaws = conversion_->complaints();
        const std::string failure = conversion_->failure();
        const bool isVideo = kind_ == Kind::Video;
        if (const int error = lackOfRoomIn(failure + text::join(flaws, "\n"))) {
            verdict_.written = files::outcome(target_, error);
        } else if (!failure.empty()) {
            verdict_.badSource = reasonOf(failure, source_);
        } else if (isVideo ? conversion_->frames() == 0 : conversion_->seconds() == 0) {
            verdict_.badSource = "Nothing in it can be read.";
        } else if (isVideo && !isWholeMp4(conversion_->written())) {
            verdict_.written = files::outcome(target_, EIO);
        } else {
            const std::vector<std::string> before = beginning_ ? beginning_->complaints() : std::vector<std::string>();
            std::erase_if(flaws, [&](const std::string& flaw) { return std::ranges::count(before, flaw) > 0; });
            flaws.resize(std::min(flaws.size(), kMostFlaws));
            verdict_.flaws = reasonOf(text::join(flaws, "\n"), source_);
        }
    }

    Programs programs_;
    Kind kind_;
    std::string source_, target_;
    std::optional<Probe> probe_;
    std::optional<Conversion> conversion_;
    std::optional<Beginning> beginning_;
};

}  // namespace

std::unique_ptr<WebCopy> WebCopy::start(const Programs& programs, Kind kind, const std::string& source,
                                        const std::string& target) {
    if (kind == Kind::Flash) return packFilm(source, target);
    return std::make_unique<ConvertedCopy>(programs, kind, source, target);
}

const char* WebCopy::ending(Kind kind) {
    return kind == Kind::Video ? ".mp4" : kind == Kind::Sound ? ".mp3" : ".js";
}

}  // namespace converter
