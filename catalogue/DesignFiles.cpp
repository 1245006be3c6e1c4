#include "catalogue/DesignFiles.h"

std::string modThemes::gThemes_Designs_Check_Rollover(const DesignFileEntry& file) {
    const auto dot = file.stFile.find('.');
    if (dot == std::string_view::npos) return "";
    return std::string(file.stFile).insert(dot, "_rollover");
}
