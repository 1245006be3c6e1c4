// The order of the rooms: a file includes only from its own room and those above it, and the core never sees Qt.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

const std::vector<std::string> kRooms = {"platform",   "platform/ui", "richtext",  "catalogue",    "common", "document/pages",
                                         "document",   "output",      "pagetypes", "designs",      "media",  "publish",
                                         "storyboard", "legacyimport", "editor",   "shell"};

// The room of a path below the source folder: the longest name that it starts with.
int roomOf(const std::string& path) {
    int room = -1;
    for (int i = 0; i < static_cast<int>(kRooms.size()); ++i) {
        if (path.starts_with(kRooms[i] + "/") && (room < 0 || kRooms[i].size() > kRooms[room].size())) room = i;
    }
    return room;
}

bool maySeeQt(const std::string& path) {
    return path.starts_with("richtext/") || path.starts_with("platform/ui/") || path.find("/windows/") != std::string::npos ||
           path == "shell/main.cpp";
}

}  // namespace

TEST(Rooms, IncludeOnlyFromTheRoomsAboveThem) {
    const fs::path source = BRISA_SOURCE_DIR;
    const std::regex ownInclude(R"re(^\s*#include "([^"]+)")re");
    const std::regex qtInclude(R"re(^\s*#include <Q[A-Za-z]+)re");
    int files = 0;
    for (const std::string& room : kRooms) {
        if (room.find('/') != std::string::npos || !fs::exists(source / room)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(source / room)) {
            const std::string extension = entry.path().extension();
            if (extension != ".h" && extension != ".cpp") continue;
            ++files;
            const std::string path = fs::relative(entry.path(), source).string();
            std::ifstream text(entry.path());
            for (std::string line; std::getline(text, line);) {
                std::smatch match;
                if (std::regex_search(line, match, ownInclude) && roomOf(match[1]) >= 0) {
                    EXPECT_LE(roomOf(match[1]), roomOf(path)) << path << " includes " << match[1];
                    if (!maySeeQt(path)) EXPECT_FALSE(maySeeQt(match[1])) << path << " includes " << match[1];
                }
                if (!maySeeQt(path)) EXPECT_FALSE(std::regex_search(line, qtInclude)) << path << ": " << line;
            }
        }
    }
    EXPECT_GT(files, 20);
}
