// Runs scripts of published courses in Node.
#pragma once

#include <gtest/gtest.h>

#include <cstdio>
#include <string>

// What a script of the machine's path printed; a script that fails, fails the test.
inline std::string runInNode(const std::string& script, const std::string& argument = "") {
    FILE* node = popen(("node \"" + script + "\" \"" + argument + "\" 2>&1").c_str(), "r");
    std::string output;
    for (int byte; (byte = fgetc(node)) != EOF;) output += static_cast<char>(byte);
    EXPECT_EQ(pclose(node), 0) << output;
    return output;
}
