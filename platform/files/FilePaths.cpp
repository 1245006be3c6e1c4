// Program paths and the machine's paths.
#include <dirent.h>
#include <pwd.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <optional>

#include "platform/Text.h"
#include "platform/files/Files.h"

namespace fs = std::filesystem;

namespace files {
namespace {

// --- Names ---------------------------------------------------------------------------------------------------------
// An escape holds one UTF-16 unit. A byte that is no UTF-8 stands as a lone surrogate, 0xDC00 and the byte.

constexpr char32_t kNoUtf8 = 0xDC00;

bool isRawByte(char32_t unit) {
    return unit >= kNoUtf8 + 0x80 && unit <= kNoUtf8 + 0xFF;
}

void appendEscape(std::string& name, char32_t unit) {
    char escape[8];
    std::snprintf(escape, sizeof escape, "?%04X", static_cast<unsigned>(unit));
    name += escape;
}

std::optional<char32_t> unitAt(std::string_view name, std::size_t position) {
    if (position + 5 > name.size() || name[position] != '?') return std::nullopt;
    unsigned unit = 0;
    const char* const end = name.data() + position + 5;
    const auto [stopped, error] = std::from_chars(name.data() + position + 1, end, unit, 16);
    if (error != std::errc() || stopped != end) return std::nullopt;
    return unit;
}

// --- Places --------------------------------------------------------------------------------------------------------

std::string environment(const char* name) {
    const char* const value = std::getenv(name);
    return value && *value == '/' ? value : "";
}

// The folder `installation` beside the program or beside a folder above it: the same rule finds it in an installed
// program and in a build.
std::string installationOfThisProgram() {
    std::error_code error;
    const fs::path program = fs::read_symlink("/proc/self/exe", error).parent_path();
    for (fs::path folder = program; folder.has_relative_path(); folder = folder.parent_path()) {
        if (fs::is_directory(folder / "installation", error)) return (folder / "installation").string();
    }
    return program.string();
}

Places usualPlaces() {
    std::string home = environment("HOME");
    if (const passwd* user = home.empty() ? ::getpwuid(::getuid()) : nullptr) home = user->pw_dir;
    const std::string temporary = environment("TMPDIR");
    return {home, installationOfThisProgram(), temporary.empty() ? "/tmp" : temporary, environment("XDG_CONFIG_HOME")};
}

void dropClosingSlash(std::string& path) {
    while (path.ends_with('/')) path.pop_back();
}

Places completed(Places places) {
    dropClosingSlash(places.home);
    if (places.configuration.empty()) places.configuration = places.home + "/.config";
    for (std::string* path : {&places.installation, &places.temporary, &places.configuration}) dropClosingSlash(*path);
    return places;
}

Places& current() {
    static Places places = completed(usualPlaces());
    return places;
}

// --- Paths ---------------------------------------------------------------------------------------------------------

struct Root {
    std::string_view program;
    std::string machine;
};

// The first root that a program path begins with holds it.
std::array<Root, 4> roots() {
    const Places& places = current();
    return {
        {{"C:\\Program Files\\Brisa", places.installation}, {"C:", places.home}, {"T:", places.temporary}, {"Z:", ""}}};
}

const Root* rootOf(const std::array<Root, 4>& all, std::string_view path) {
    for (const Root& root : all) {
        if (text::startsWithIgnoringCase(std::string(path) + "\\", std::string(root.program) + "\\")) return &root;
    }
    return nullptr;
}

// Without doubled separators and steps, and without a closing backslash: "c:\a/b\\..\c\" gives "c:\a\c".
std::string plainForm(std::string_view path) {
    std::vector<std::string> steps;
    for (std::string& step : text::split(text::replaceAll(path, "/", "\\"), "\\")) {
        if (steps.empty()) {
            steps.push_back(std::move(step));
        } else if (step == "..") {
            if (steps.size() > 1) steps.pop_back();
        } else if (!step.empty() && step != ".") {
            steps.push_back(std::move(step));
        }
    }
    return text::join(steps, "\\");
}

// The entry of a folder that has this program name in another letter case; of several the first by name.
std::string otherSpelling(const std::string& folder, std::string_view name) {
    std::string found;
    DIR* const entries = ::opendir(folder.empty() ? "/" : folder.c_str());
    if (!entries) return found;
    while (const dirent* const entry = ::readdir(entries)) {
        const std::string_view machineName = entry->d_name;
        if (!found.empty() && found < machineName) continue;
        if (text::equalIgnoringCase(nameFromMachine(machineName), name)) found = machineName;
    }
    ::closedir(entries);
    return found;
}

bool isThere(const std::string& machinePath) {
    std::error_code error;
    return fs::exists(fs::symlink_status(machinePath, error));
}

// Follows the names from a folder of the machine downwards, each in its own spelling or the one that exists.
std::string followed(std::string machinePath, const std::vector<std::string>& names) {
    std::string asSpelled = machinePath;
    for (const std::string& name : names) asSpelled += "/" + nameToMachine(name);
    if (isThere(asSpelled)) return asSpelled;
    bool exists = true;
    for (const std::string& name : names) {
        std::string machineName = nameToMachine(name);
        if (exists && !isThere(machinePath + "/" + machineName)) {
            const std::string other = otherSpelling(machinePath, name);
            exists = !other.empty();
            if (exists) machineName = other;
        }
        machinePath += "/" + machineName;
    }
    return machinePath;
}

}  // namespace

void setPlaces(Places places) {
    current() = completed(std::move(places));
}
const Places& places() {
    return current();
}

const std::vector<std::string>& drives() {
    static const std::vector<std::string> roots = {"C:\\", "T:\\", "Z:\\"};
    return roots;
}

// Takes back only what nameFromMachine writes: no escape may stand for a "/", a point or the end of a text.
std::string nameToMachine(std::string_view name) {
    std::string machineName;
    for (std::size_t position = 0; position < name.size();) {
        const char32_t unit = unitAt(name, position).value_or(0);
        const char32_t next = unitAt(name, position + 5).value_or(0);
        const bool pair = unit >= 0xD800 && unit < 0xDC00 && next >= 0xDC00 && next < 0xE000;
        const bool single =
            unit == '\\' || unit == '?' || (!text::fromUnicode(unit) && (unit < 0xD800 || unit >= 0xE000));
        if (pair) {
            text::appendUtf8(machineName, 0x10000 + ((unit - 0xD800) << 10) + (next - 0xDC00));
        } else if (isRawByte(unit)) {
            machineName += static_cast<char>(unit - kNoUtf8);
        } else if (single) {
            text::appendUtf8(machineName, unit);
        } else {
            text::appendUtf8(machineName, text::toUnicode(static_cast<unsigned char>(name[position])));
        }
        position += pair ? 10 : isRawByte(unit) || single ? 5 : 1;
    }
    return machineName;
}

std::string nameFromMachine(std::string_view machineName) {
    std::string name;
    for (std::size_t position = 0; position < machineName.size();) {
        const std::size_t start = position;
        const char32_t character = text::nextUtf8(machineName, position);
        const std::optional<char> plain = text::fromUnicode(character);
        if (character == 0xFFFD && position == start + 1) {
            appendEscape(name, kNoUtf8 | static_cast<unsigned char>(machineName[start]));
        } else if (character >= 0x10000) {
            appendEscape(name, 0xD7C0 + (character >> 10));
            appendEscape(name, 0xDC00 | (character & 0x3FF));
        } else if (plain && *plain != '\\' && *plain != '?') {
            name += *plain;
        } else {
            appendEscape(name, character);
        }
    }
    return name;
}

std::string toMachine(std::string_view path) {
    if (path.find('\0') != std::string_view::npos) return {};
    const std::string plain = plainForm(path);
    const std::array<Root, 4> all = roots();
    const Root* const root = rootOf(all, plain);
    if (!root) return {};
    std::vector<std::string> names = text::split(std::string_view(plain).substr(root->program.size()), "\\");
    names.erase(names.begin());
    const std::string machinePath = followed(root->machine, names);
    return machinePath.empty() ? "/" : machinePath;
}

std::string fromMachine(std::string_view machinePath) {
    if (machinePath.empty()) return {};
    std::error_code error;
    fs::path path = fs::absolute(machinePath, error);
    if (path.string().find("/..") != std::string::npos) path = fs::weakly_canonical(path, error);
    const std::string plain = path.lexically_normal().string();

    const std::array<Root, 4> all = roots();
    const auto programPath = [&](const Root& root) {
        std::string result(root.program);
        for (const std::string& name : text::split(std::string_view(plain).substr(root.machine.size()), "/")) {
            if (!name.empty()) result += "\\" + nameFromMachine(name);
        }
        return result;
    };
    // The nearest place gives the path, unless another place hides it there.
    const Root* nearest = &all.back();
    for (const Root& root : all) {
        const bool holdsPath = (plain + "/").starts_with(root.machine + "/");
        if (holdsPath && root.machine.size() > nearest->machine.size()) nearest = &root;
    }
    std::string result = programPath(*nearest);
    if (rootOf(all, result) != nearest) result = programPath(all.back());
    return plain.ends_with('/') || result.size() == 2 ? result + "\\" : result;
}

std::string shown(std::string_view path) {
    std::string machinePath = toMachine(path);
    if (machinePath.empty()) return std::string(path);
    if (path.ends_with('\\') && !machinePath.ends_with('/')) machinePath += '/';
    return nameFromMachine(machinePath);
}

std::string fromShown(std::string_view typed) {
    if (typed == "~" || typed.starts_with("~/")) return fromMachine(places().home + nameToMachine(typed.substr(1)));
    return typed.starts_with('/') ? fromMachine(nameToMachine(typed)) : std::string(typed);
}

std::string joined(std::string_view folder, std::string_view name) {
    while (folder.ends_with('\\')) folder.remove_suffix(1);
    while (name.starts_with('\\')) name.remove_prefix(1);
    return folder.empty() ? std::string(name) : std::string(folder) + "\\" + std::string(name);
}

std::string inside(std::string_view folder, std::string_view name) {
    if (text::isBlank(name) || name.find_first_of("\\/") == 0 || name.find(':') == 1) return {};
    for (const std::string& step : text::split(text::replaceAll(name, "/", "\\"), "\\")) {
        if (step == ".." || step == ".") return {};
    }
    const std::string path = joined(folder, name);
    const std::string machinePath = toMachine(path);
    std::error_code error;
    // A bare name leads elsewhere only when it is a link.
    const bool isBare = name.find_first_of("\\/") == std::string_view::npos;
    if (isBare && !folder.empty() && !machinePath.empty() && !fs::is_symlink(machinePath, error)) return path;
    const fs::path root = fs::weakly_canonical(toMachine(folder), error);
    const fs::path target = fs::weakly_canonical(machinePath, error);
    const bool below = !error && !root.empty() &&
                       std::mismatch(root.begin(), root.end(), target.begin(), target.end()).first == root.end();
    return below ? path : std::string();
}

bool fitsACourse(std::string_view name) {
    if (text::isBlank(name) || name.back() == '.' || name.back() == ' ') return false;
    // A letter that a program path cannot hold stands there behind a "?".
    const auto isForbidden = [](unsigned char c) { return c < ' ' || std::strchr("\\/:*?\"<>|", c); };
    if (std::ranges::any_of(name, isForbidden)) return false;
    std::string device = text::lower(text::trim(name.substr(0, name.find('.'))));
    if (device.size() == 4 && device[3] >= '1' && device[3] <= '9') device[3] = '1';
    return std::ranges::count(std::array{"con", "prn", "aux", "nul", "com1", "lpt1"}, device) == 0;
}

}  // namespace files
