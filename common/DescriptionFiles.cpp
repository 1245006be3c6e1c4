#include "common/DescriptionFiles.h"

#include "common/FileWarnings.h"
#include "platform/Text.h"
#include "platform/files/Ini.h"

std::string modVorl::ReadIni(const std::string& section, const std::string& key, const std::string& fallback,
                             const std::string& file) {
    const std::string value = ini::read(section, key, fallback, file);
    return text::trim(value.substr(0, value.find(';')));
}

bool modVorl::WriteIni(const std::string& section, const std::string& key, const std::string& value,
                       const std::string& file) {
    return FileWarnings::succeeded(ini::write(section, key, value, file), "Could not write");
}
