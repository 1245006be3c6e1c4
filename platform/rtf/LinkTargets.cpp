#include "platform/rtf/LinkTargets.h"

#include <algorithm>
#include <cctype>
#include <cstdio>

#include "platform/Text.h"
#include "platform/files/Files.h"

namespace richtext {
namespace {

std::string percentEncoded(std::string_view utf8) {
    constexpr std::string_view kPlainSigns = "/:-._~";
    std::string result;
    for (const unsigned char c : utf8) {
        char code[4];
        std::snprintf(code, sizeof code, "%%%02X", c);
        const bool isPlain =
            (c < 0x80 && std::isalnum(c)) || kPlainSigns.find(static_cast<char>(c)) != std::string_view::npos;
        result += isPlain ? std::string(1, static_cast<char>(c)) : code;
    }
    return result;
}

}  // namespace

bool isUsableTarget(std::u16string_view target) {
    const std::string address = text::lower(text::trim(text::fromUtf16(target)));
    if (address.empty() || address.starts_with('#')) return false;
    const std::size_t colon = address.find_first_of(":/\\");
    if (colon == std::string::npos || address[colon] != ':' || colon == 1) return true;  // a name or a path
    const std::string scheme = address.substr(0, colon);
    return scheme == "mailto" ||
           (address.compare(colon, 2, ":/") == 0 && !scheme.ends_with("script") && scheme != "data");
}

std::u16string wholeAddress(std::u16string target) {
    std::erase_if(target, [](char16_t c) { return c < u' '; });  // as browsers do
    const std::size_t start = std::min(target.find_first_not_of(u' '), target.size());
    const bool lacksScheme = text::startsWithIgnoringCase(text::fromUtf16(target.substr(start)), "www.");
    return lacksScheme ? target.insert(start, u"http://") : target;
}

bool isIncludedFile(std::string_view target) {
    return target.find_first_of("/\\") == std::string_view::npos && target.find("mailto:") == std::string_view::npos;
}

bool isFilePath(std::string_view target) {
    return target.substr(0, 3).find('\\') != std::string_view::npos;
}

bool isHere(const std::string& path) {
    return files::exists(path) || files::folderExists(path);
}

// The link dialog stores the name in that form already, other programs store its characters.
std::string includedFile(std::u16string_view target) {
    std::string name;
    for (const char16_t unit : target) {
        char escape[8];
        std::snprintf(escape, sizeof escape, "?%04X", static_cast<unsigned>(unit));
        const std::optional<char> plain = text::fromUnicode(unit);
        name += plain ? std::string(1, *plain) : escape;
    }
    return isIncludedFile(name) ? files::nameFromMachine(files::nameToMachine(name)) : "";
}

std::string fileUrl(std::string_view path) {
    const std::string machinePath = files::toMachine(path);
    return machinePath.empty() ? foreignFileUrl(path) : "file://" + percentEncoded(machinePath);
}

std::string foreignFileUrl(std::string_view path) {
    const std::string steps = percentEncoded(files::nameToMachine(text::replaceAll(path, "\\", "/")));
    return (steps.starts_with("//") ? "file:" : steps.starts_with('/') ? "file://" : "file:///") + steps;
}

}  // namespace richtext
