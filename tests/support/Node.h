// Runs scripts of published courses in Node.
#pragma once

#include "tests/support/Command.h"

// What a script of the machine's path printed; a script that fails, fails the test.
inline std::string runInNode(const std::string& script, const std::string& argument = "") {
    return runCommand("node \"" + script + "\" \"" + argument + "\"");
}
