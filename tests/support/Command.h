// Runs programs of the machine that check the work of ours.
#pragma once

#include <gtest/gtest.h>

#include <cstdio>
#include <string>

// All that a command of the shell printed; one that fails, fails the test.
inline std::string runCommand(const std::string& command) {
    FILE* shell = popen(("(" + command + ") 2>&1").c_str(), "r");
    std::string output;
    for (int byte; (byte = fgetc(shell)) != EOF;) output += static_cast<char>(byte);
    EXPECT_EQ(pclose(shell), 0) << output;
    return output;
}
