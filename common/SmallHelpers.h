// Small helpers for keys, captions and description files.
#pragma once

#include <string>

namespace modVorl {

bool IsEnterKey(int keyCode);
// Lets digits, Enter and Backspace pass; any other key becomes 0, which is no key.
void DigitsOnlyKeyPress(int& keyCode);

// The trimmed text as a caption that shows it: every "&" doubled.
std::string EscapeAmpersands(const std::string& text);
// With fillers in front until the text has that length: "FF", 6, "0" gives "0000FF".
std::string PadString(int length, const std::string& text, const std::string& filler);

// The value of a key up to its first ";", trimmed; a missing one reads as the fallback.
std::string ReadIni(const std::string& section, const std::string& key, const std::string& fallback,
                    const std::string& file);
bool WriteIni(const std::string& section, const std::string& key, const std::string& value, const std::string& file);

}  // namespace modVorl

namespace modPage {

// Line breaks of a plain text as those of a web page.
std::string gWriteHTML_DoLineBreaks(const std::string& text);

}  // namespace modPage

namespace modVersion6 {

// Typographic quotation marks, dashes and blanks as plain ones, for subtitles.
std::string gASCII_ExtendClean(const std::string& text);

}  // namespace modVersion6
