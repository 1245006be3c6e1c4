#include "media/video/FlashConversion.h"

#include <algorithm>
#include <cmath>

#include "common/LinkedFolders.h"
#include "common/Reporter.h"
#include "platform/Numbers.h"
#include "platform/files/Links.h"
#include "platform/media/SwfHeader.h"

namespace {

using std::to_string;

constexpr std::chrono::milliseconds kBetweenEvents{20};
constexpr char kUnableToConvert[] = "Unable to convert this file.";

// The stretch at the chosen rate, cut by frame number. Frames that come unevenly are cut by their time, which keeps
// them with their sound.
std::string stretchFilters(const Movie& movie, const FlashConvertSettings& settings) {
    const std::string fps = "fps=" + to_string(settings.lngFrameRate);
    if (movie.picture().isUneven) {
        const long long first = std::llround(movie.secondsTo(settings.lngStartFrame) * settings.lngFrameRate);
        return "setpts=PTS-STARTPTS," + fps + "," + kHoldLastFrame + ",trim=start_frame=" + to_string(first) +
               ",setpts=PTS-STARTPTS," + fps;  // which names the rate again: in ffmpeg 7, "setpts" drops it
    }
    return "trim=start_frame=" + to_string(settings.lngStartFrame) + ":end_frame=" + to_string(settings.lngEndFrame) +
           ",settb=AVTB,setpts=N/(" + movie.picture().rate.fraction() + ")/TB," + fps + "," + kHoldLastFrame;
}

// Without this "trim", "fps" fills in frames behind the end of the stretch.
std::string pictureFilters(const Movie& movie, const FlashConvertSettings& settings) {
    return stretchFilters(movie, settings) + ",trim=end_frame=" + to_string(framesToWrite(settings, movie)) +
           ",scale=" + to_string(settings.lngWidth) + ":" + to_string(settings.lngHeight);
}

// Where ffmpeg sets its clock to 0: at the start of the file, in MPEG at that of the tracks that it reads.
double startOfClock(const converter::Facts& facts) {
    return facts.isMpeg() ? std::min(facts.picture->start, facts.sound->start) : facts.start;
}

// Silence fills what the sound lacks at either end. It must not outlast the picture, whose frames carry it.
std::string soundFilters(const Movie& movie, const FlashConvertSettings& settings) {
    const double start = movie.picture().start - startOfClock(movie.facts) + movie.secondsTo(settings.lngStartFrame);
    const double length = static_cast<double>(framesToWrite(settings, movie)) / settings.lngFrameRate;
    return "aresample=44100:async=1:first_pts=0,apad,atrim=start=" + converter::seconds(start) +
           ":duration=" + converter::seconds(length) + ",asetpts=PTS-STARTPTS";
}

// False when the user has stopped it.
bool runToItsEnd(converter::Conversion& conversion, Progress& progress) {
    int written = 0;
    for (bool ended = false; !ended && !progress.stopped();) {
        ended = conversion.advance(kBetweenEvents);
        for (; written < conversion.frames(); ++written) progress.step();
        progress.letEventsRun();
    }
    return !progress.stopped();
}

// The reason when it cannot be kept. On a full disk ffmpeg may end well, and one that is asked to end leaves a film
// that is well-formed and short.
std::string keepWhenWhole(converter::Conversion& conversion, int expected) {
    if (const std::string failure = conversion.failure(); !failure.empty()) return failure;
    const std::optional<int> frames = framesOfWholeSwf(conversion.written());
    if (!frames) return "The Flash file could not be written whole. The disk may be full.";
    if (*frames != expected) {
        return "Only " + to_string(*frames) + " of " + to_string(expected) + " frames could be converted.";
    }
    const files::Outcome kept = conversion.keep();
    return kept ? "" : kept.reason();
}

}  // namespace

converter::Arguments flashRecipe(const Movie& movie, const FlashConvertSettings& settings) {
    converter::Arguments recipe = {"-f", "swf", "-map", "0:" + to_string(movie.picture().index)};
    recipe.insert(recipe.end(), {"-vf", pictureFilters(movie, settings), "-c:v", "flv", "-q:v", "4"});
    if (movie.facts.sound) {
        // The format refuses 48000 Hz, which most sources have.
        recipe.insert(recipe.end(), {"-map", "0:" + to_string(movie.facts.sound->index), "-af",
                                     soundFilters(movie, settings), "-c:a", "libmp3lame", "-ar", "44100", "-ac", "2"});
    }
    return recipe;
}

bool convertToFlash(const Movie& movie, const FlashConvertSettings& settings, const std::string& target,
                    Progress& progress) {
    if (files::isSameFile(movie.path, target)) {
        warnUnableToConvert("The Flash file cannot take the place of its own video.");
        return false;
    }
    if (!checkNoLinkOut(target, kUnableToConvert)) return false;
    const int frames = number::toLong(framesToWrite(settings, movie));
    progress.setMaximum(frames);
    std::string failure;
    for (int iRetriesLeft = settings.lngErrorRetry; iRetriesLeft > 0 && failure.empty(); --iRetriesLeft) {
        converter::Conversion conversion(movie.programs, movie.path, flashRecipe(movie, settings), target);
        if (!runToItsEnd(conversion, progress)) return false;
        if (conversion.lacksProgram()) continue;
        failure = keepWhenWhole(conversion, frames);
        if (failure.empty()) return true;
    }
    if (!failure.empty()) warnUnableToConvert(failure);
    return false;
}

void warnUnableToConvert(const std::string& reason) {
    modVorl::ShowWarning(kUnableToConvert + (reason.empty() ? "" : "\r\n\r\n" + reason));
}
