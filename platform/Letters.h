// The letters of every script and their case, whatever the language of the machine.
#pragma once

namespace letters {

bool isLetterOrDigit(char32_t character);
char32_t lower(char32_t character);
char32_t upper(char32_t character);

}  // namespace letters
