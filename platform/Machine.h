// The clock and the dice. A test can hold both still.
#pragma once

#include <cstdint>
#include <ctime>
#include <optional>
#include <string>

namespace machine {

std::tm now();
// Holds the clock at this moment. Without one, it runs again.
void holdClock(std::optional<std::tm> moment);
// By a pattern of strftime; months have their English names wherever the program runs.
std::string presentMoment(const char* pattern);
// The present moment as "YYMMDDHHMMSS".
std::string timeStamp();

// Uniform in [0, 1), different in every run.
double random();

}  // namespace machine
