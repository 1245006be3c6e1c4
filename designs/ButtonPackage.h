// Packages of buttons, with what they lack as a number.
#pragma once

#include <optional>
#include <string>

namespace modVersion6 {

// The results below are sums of these: 0 to 3.
constexpr int kOptionalMissing = 1;
constexpr int kTargetIncomplete = 1;
constexpr int kRequiredMissing = 2;

int gSwapButtons_Check(const std::string& package);

// Puts the package in the place of the buttons in a folder, unless it lacks a required picture. kTargetIncomplete tells
// that the folder lacked one before. Nothing comes back when the copy failed, which the user was told.
std::optional<int> gSwapButtons(const std::string& target, const std::string& package);

}  // namespace modVersion6
