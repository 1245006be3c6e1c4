#include "common/InputChecks.h"

#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Files.h"

namespace modCheck {
namespace {

bool refused(const std::string& field, const std::string& reason = "") {
    modVorl::ShowWarning("Please enter a valid " + field + "." + reason);
    return false;
}

}  // namespace

bool gCheckTextEntry(const std::string& text, const std::string& field) {
    const std::string trimmed = text::trim(text);
    if (trimmed.empty()) return refused(field);
    if (field != "Project Name") return true;
    if (trimmed.find_first_of("?*:/\\\"<>|") != std::string::npos) {
        return refused(field, "\r\nA project name cannot contain the following characters.\r\n   \\/:*?<>|\"");
    }
    // The project's folder gets this name. With a point in front no file dialog would show it.
    return !trimmed.starts_with('.') || refused(field, "\r\nIt cannot begin with a point.");
}

bool gCheckTextNoSpaces(const std::string& text, const std::string& field) {
    const std::string trimmed = text::trim(text);
    return (trimmed.size() >= 3 && trimmed.find(' ') == std::string::npos) || refused(field);
}

bool gCheckFolderExists(const std::string& path, bool report) {
    if (files::folderExists(path) || files::exists(path)) return true;
    if (report) modVorl::ShowWarning(files::shown(path) + " not recognised as a valid folder.");
    return false;
}

}  // namespace modCheck

bool modVorl::IsEnterKey(int keyCode) {
    return keyCode == '\r';
}

void modVorl::DigitsOnlyKeyPress(int& keyCode) {
    const bool isDigit = keyCode >= '0' && keyCode <= '9';
    if (!isDigit && !IsEnterKey(keyCode) && keyCode != '\b') keyCode = 0;
}
