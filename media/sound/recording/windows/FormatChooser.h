// The dialog that picks the format of a recording.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "media/sound/recording/OutputFormat.h"

// Nothing after Cancel.
[[nodiscard]] std::optional<OutputFormat> chooseFormat(const std::vector<OutputFormat>& offered,
                                                       const OutputFormat& present, const std::string& title);
