// The order of the rooms: a file includes only from its own room and those above it, and the core never sees Qt.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>
#include "tests/support/Sources.h"

namespace fs = std::filesystem;

namespace {

const std::vector<std::string> kRooms = {
    "platform",  "platform/ui", "platform/browser", "platform/player", "richtext", "formatbar",
    "catalogue", "common",      "document/pages",   "document",        "output",   "pagetypes",
    "designs",   "media",       "publish",          "storyboard",      "editor",   "shell"};

// The room of a path below the source folder: the longest name that it starts with.
int roomOf(const std::string& path) {
    int room = -1;
    for (int i = 0; i < static_cast<int>(kRooms.size()); ++i) {
        if (path.starts_with(kRooms[i] + "/") && (room < 0 || kRooms[i].size() > kRooms[room].size())) room = i;
    }
    return room;
}

bool maySeeQt(const std::string& path) {
    return path.starts_with("richtext/") || path.starts_with("formatbar/") || path.starts_with("platform/ui/") ||
           path.starts_with("platform/browser/") || path.starts_with("platform/player/") ||
           path.find("/windows/") != std::string::npos || path == "shell/main.cpp";
}

void checkLine(const std::string& path, const std::string& line) {
    if (!maySeeQt(path)) {
        EXPECT_FALSE(line.starts_with("#include <Q")) << path << ": " << line;
    }
    const std::string start = "#include \"";
    if (!line.starts_with(start)) return;
    const std::string included = line.substr(start.size(), line.rfind('"') - start.size());
    if (roomOf(included) < 0) return;
    EXPECT_LE(roomOf(included), roomOf(path)) << path << " includes " << included;
    EXPECT_TRUE(path.starts_with("formatbar/") || !included.starts_with("formatbar/"))
        << path << " includes " << included;
    EXPECT_TRUE(maySeeQt(path) || !maySeeQt(included)) << path << " includes " << included;
}

}  // namespace

TEST(Rooms, IncludeOnlyFromTheRoomsAboveThem) {
    const fs::path source = inSources("");
    int files = 0;
    for (const std::string& room : kRooms) {
        if (room.find('/') != std::string::npos || !fs::exists(source / room)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(source / room)) {
            const std::string extension = entry.path().extension();
            if (extension != ".h" && extension != ".cpp") continue;
            ++files;
            const std::string path = fs::relative(entry.path(), source).string();
            std::ifstream text(entry.path());
            for (std::string line; std::getline(text, line);) checkLine(path, line);
        }
    }
    EXPECT_GT(files, 20);
}
