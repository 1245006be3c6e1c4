// Writes the files of a published course that the program carries as text: five scripts and a behaviour file.
#pragma once

#include <string>

struct ProjectHeader;

namespace modJS {

// Writes the script of this number of garrScriptTable into the course's js folder; the numbers whose scripts come with
// the installation write nothing. False after a failure, which was reported.
[[nodiscard]] bool jsPopulate_CreateFile(int number, const std::string& folder, const ProjectHeader& header);

// Writes the behaviour file that gives old browsers transparent PNG pictures; `prefix` leads from its pages to the
// blank picture in the course's root.
[[nodiscard]] bool htcPopulate_CreateFile(const std::string& path, const std::string& prefix);

}  // namespace modJS
