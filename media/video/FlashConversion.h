// Turns a stretch of a movie into a SWF file with picture and sound. The file takes its place only after it was read
// back; else an older one of its name is as it was.
#pragma once

#include <string>

#include "common/Progress.h"
#include "media/video/FlashSettings.h"

// What ffmpeg is told between source and target.
converter::Arguments flashRecipe(const Movie& movie, const FlashConvertSettings& settings);

// Takes settings that have passed their check; `progress` gets a step for each frame written. A conversion that breaks
// off is told to the user. One that was stopped, or never started within its attempts, ends quietly.
[[nodiscard]] bool convertToFlash(const Movie& movie, const FlashConvertSettings& settings, const std::string& target,
                                  Progress& progress);

// The warning for a file that cannot be converted, with the reason when there is one.
void warnUnableToConvert(const std::string& reason = {});
