// The words for choices that a page stores as numbers, as its panel and the storyboard give them.
#pragma once

#include <array>

// By LockMode. Only quiz results can lock the back button alone.
inline constexpr std::array kLockModes{"No navigation locking", "Lock page forward", "Lock page forward and back",
                                       "Lock page forward, back and menu"};
inline constexpr const char* kLockBack = "Lock page back button";

// Of a Flash movie.
inline constexpr std::array kVerticalAlignments{"<Default>", "Top", "Middle", "Bottom"};
inline constexpr std::array kHorizontalAlignments{"<Default>", "Left", "Centre", "Right"};
