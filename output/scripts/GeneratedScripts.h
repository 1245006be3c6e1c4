// The files of a published course that the program carries as text: five scripts and a behaviour file.
#pragma once

#include <string>

#include "output/Lines.h"

struct ProjectHeader;

namespace modJS {

// The script of this number of garrScriptTable for the course's js folder; no line for the numbers whose scripts come
// with the installation. It names the buttons that the course holds at this moment.
Lines jsPopulate_CreateFile(int number, const std::string& folder, const ProjectHeader& header);

// The behaviour file that gives old browsers transparent PNG pictures; `prefix` leads from its pages to the blank
// picture in the course's root.
Lines htcPopulate_CreateFile(const std::string& prefix);

}  // namespace modJS
