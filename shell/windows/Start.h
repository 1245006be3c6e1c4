// The program from its first window to its last.
#pragma once

#include <string>
#include <vector>

namespace modMain {

// Shows the frame and opens the project that the words of the command line name. Returns when the user has left the
// program.
int Main(const std::vector<std::string>& words);

}  // namespace modMain
