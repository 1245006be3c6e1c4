#include "common/SmallHelpers.h"

#include "common/FileWarnings.h"
#include "platform/Text.h"
#include "platform/files/Ini.h"

namespace modVorl {

constexpr int kEnter = 13;
constexpr int kBackspace = 8;

bool IsEnterKey(int keyCode) {
    return keyCode == kEnter;
}

void DigitsOnlyKeyPress(int& keyCode) {
    const bool isDigit = keyCode >= '0' && keyCode <= '9';
    if (!isDigit && keyCode != kEnter && keyCode != kBackspace) keyCode = 0;
}

std::string EscapeAmpersands(const std::string& text) {
    return text::replaceAll(text::trim(text), "&", "&&");
}

std::string PadString(int length, const std::string& text, const std::string& filler) {
    std::string padded;
    for (int missing = length - static_cast<int>(text.size()); missing > 0; --missing) padded += filler;
    return padded + text;
}

std::string ReadIni(const std::string& section, const std::string& key, const std::string& fallback,
                    const std::string& file) {
    const std::string value = ini::read(section, key, fallback, file);
    return text::trim(value.substr(0, value.find(';')));
}

bool WriteIni(const std::string& section, const std::string& key, const std::string& value, const std::string& file) {
    return FileWarnings::succeeded(ini::write(section, key, value, file), "Could not write");
}

}  // namespace modVorl

namespace modPage {

std::string gWriteHTML_DoLineBreaks(const std::string& text) {
    return text::replaceAll(text, "\r\n", "<br>");
}

}  // namespace modPage

namespace modVersion6 {

std::string gASCII_ExtendClean(const std::string& text) {
    constexpr std::string_view kTypographic = "\x82\x91\x92\x93\x94\x96\x97\xA0\xAD", kPlain = ",''\"\"-- -";
    std::string clean = text;
    for (char& character : clean) {
        const std::size_t position = kTypographic.find(character);
        if (position != std::string_view::npos) character = kPlain[position];
    }
    return clean;
}

}  // namespace modVersion6
