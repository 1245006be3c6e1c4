#include "platform/files/Settings.h"

#include "platform/files/Files.h"
#include "platform/files/Ini.h"

namespace settings {
namespace {

std::string file() {
    return files::fromMachine(files::places().configuration + "/Corvane5.ini");
}

}  // namespace

std::string read(std::string_view section, std::string_view name) {
    return ini::find(section, name, file()).value_or(std::string());
}

bool write(std::string_view section, std::string_view name, std::string_view value) {
    if (value.find_first_of("\r\n") != std::string_view::npos) return false;
    return files::createFolders(files::fromMachine(files::places().configuration)) &&
           ini::write(section, name, value, file());
}

}  // namespace settings
