// The small ".ini" files that describe a design, a package or an edition of the program.
#pragma once

#include <string>

namespace modVorl {

// The value of a key up to its first ";", trimmed; a missing one reads as the fallback.
std::string ReadIni(const std::string& section, const std::string& key, const std::string& fallback,
                    const std::string& file);
bool WriteIni(const std::string& section, const std::string& key, const std::string& value, const std::string& file);

}  // namespace modVorl
