// The files of the source tree, for tests that read them.
#pragma once

#include <string>

// The machine's path of a file or folder that is named from the root of the tree: "tests/output/Page.js".
std::string inSources(const std::string& path);
