#include "platform/files/Ini.h"

#include <vector>

#include "platform/Text.h"

namespace ini {
namespace {

constexpr std::size_t kLongestValue = 143;
constexpr std::size_t kNone = std::string::npos;

std::string withoutBlanks(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r");
    return first == kNone ? "" : std::string(text.substr(first, text.find_last_not_of(" \t\r") - first + 1));
}

// Numbers of lines; kNone for what is missing.
struct Location {
    std::size_t lastOfSection = kNone;  // its last line that holds something
    std::size_t key = kNone;
};

Location locate(const std::vector<std::string>& lines, std::string_view section, std::string_view key) {
    Location found;
    bool inside = false;
    for (std::size_t i = 0; i < lines.size() && found.key == kNone; ++i) {
        const std::string line = withoutBlanks(lines[i]);
        if (line.starts_with('[')) {
            // Of two sections with one name the first counts.
            inside = found.lastOfSection == kNone &&
                     text::equalIgnoringCase(withoutBlanks(line.substr(1, line.find(']') - 1)), section);
        }
        if (!inside || line.empty()) continue;
        found.lastOfSection = i;
        const std::size_t equals = line.find('=');
        if (equals != kNone && text::equalIgnoringCase(withoutBlanks(line.substr(0, equals)), key)) found.key = i;
    }
    return found;
}

std::string changed(std::string_view content, std::string_view section, std::string_view key, std::string_view value) {
    const std::string lineEnd = content.empty() || content.find("\r\n") != kNone ? "\r" : "";
    const std::string line = std::string(key) + "=" + std::string(value) + lineEnd;
    std::vector<std::string> lines = text::split(content, "\n");
    if (!lines.back().empty()) {
        lines.back() += lineEnd;
        lines.emplace_back();
    }
    const Location found = locate(lines, section, key);
    if (found.key != kNone) {
        lines[found.key] = line;
    } else if (found.lastOfSection != kNone) {
        lines.insert(lines.begin() + found.lastOfSection + 1, line);
    } else {
        lines.insert(lines.end() - 1, {"[" + std::string(section) + "]" + lineEnd, line});
    }
    return text::join(lines, "\n");
}

}  // namespace

std::optional<std::string> find(std::string_view section, std::string_view key, std::string_view path) {
    std::vector<std::string> lines;
    try {
        lines = text::split(files::read(path), "\n");
    } catch (const RuntimeError&) {
        return std::nullopt;
    }
    const std::size_t at = locate(lines, section, key).key;
    if (at == kNone) return std::nullopt;
    std::string value = lines[at].substr(lines[at].find('=') + 1);
    if (value.ends_with('\r')) value.pop_back();
    return value;
}

std::string read(std::string_view section, std::string_view key, std::string_view fallback, std::string_view path) {
    return withoutBlanks(find(section, key, path).value_or(std::string(fallback))).substr(0, kLongestValue);
}

files::Outcome write(std::string_view section, std::string_view key, std::string_view value, std::string_view path) {
    const std::string line = text::replaceAll(text::replaceAll(value, "\r", ""), "\n", " ");
    return files::change(path, [&](const std::string& content) { return changed(content, section, key, line); });
}

}  // namespace ini
