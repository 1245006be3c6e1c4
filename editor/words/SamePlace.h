// Finds a place in a text again after words of it were replaced.
#pragma once

#include <string_view>

// Between the same words, and in a word only where `place` was in that one. Behind a word that was replaced, it is
// behind the new one.
int samePlace(std::u16string_view before, int place, std::u16string_view now);
