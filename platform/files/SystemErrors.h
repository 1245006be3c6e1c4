// For the files of the layer: what a failed call of the system means to the program.
#pragma once

#include "platform/files/Files.h"

namespace files {

// Takes the system's number of the failure, 0 for success.
Outcome outcome(std::string_view path, int systemError);

}  // namespace files
