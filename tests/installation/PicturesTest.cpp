// The pictures that the build renders: all that the program's tables and code name are there, in the right size.
#include <fnmatch.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <vector>

#include "catalogue/DesignFiles.h"
#include "catalogue/Resources.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "tests/support/Sources.h"

namespace fs = std::filesystem;

namespace {

const fs::path kInstallation = files::places().installation;
const fs::path kCompiledIn = kInstallation.parent_path() / "pictures";
const fs::path kSource = inSources("");

std::set<std::string> filesOf(const std::string& folder) {
    std::set<std::string> names;
    for (const auto& file : fs::directory_iterator(kInstallation / folder)) names.insert(file.path().filename());
    return names;
}

std::string contentOf(const fs::path& file) {
    std::ostringstream content;
    content << std::ifstream(file).rdbuf();
    return content.str();
}

// --- The tables ----------------------------------------------------------------------------------------------------

TEST(Installation, SystemFolderHoldsTheSystemFilesAndTheWorkspace) {
    std::set<std::string> named{"testBack.bmp", "testFillBack.bmp"};
    for (const ResourceEntry& entry : garrResources) {
        named.insert(std::string(entry.stFile) + (entry.bJpgOrGif ? ".gif" : ""));
    }
    EXPECT_EQ(filesOf("system"), named);
}

TEST(Installation, EveryDesignHoldsItsButtonsBackgroundsAndDescriptions) {
    std::set<std::string> named{"buttons.ini", "backgrounds.ini"};
    for (const DesignFileEntry& file : garrDesignFiles) {
        named.emplace(file.stFile);
        if (file.bRollover) named.insert(modThemes::gThemes_Designs_Check_Rollover(file));
    }
    for (const ResourceEntry& entry : garrResources) {
        if (entry.bJpgOrGif) named.insert(std::string(entry.stFile) + ".gif");
    }
    for (const char* design : {"aqua", "purple", "yellow", "green", "pink"}) {
        EXPECT_EQ(filesOf(std::string("design6/") + design), named) << design;
    }
}

// A build copies Resources/system over the project's own pictures.
TEST(Installation, ResourcesDoNotReplaceWhatADesignBrings) {
    const std::set<std::string> design = filesOf("design6/aqua");
    for (const std::string& name : filesOf("Resources/system")) EXPECT_FALSE(design.contains(name)) << name;
}

// --- The code ------------------------------------------------------------------------------------------------------

std::set<std::string> allPictureNames() {
    std::set<std::string> names;
    for (const fs::path& folder : {kInstallation, kCompiledIn}) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) names.insert(file.path().filename());
    }
    return names;
}

// The names of pictures that stand in quotes, brackets or paths, such as url("../images/system/bullet.png").
std::set<std::string> picturesNamedIn(const std::string& code) {
    const std::string letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_-";
    std::set<std::string> names;
    for (const std::string ending : {".png", ".gif", ".jpg", ".ico", ".bmp"}) {
        for (auto dot = code.find(ending, 1); dot != std::string::npos; dot = code.find(ending, dot + 1)) {
            const auto before = code.find_last_not_of(letters, dot - 1);
            const auto end = dot + ending.size();
            if (before == std::string::npos || before + 1 == dot || end == code.size()) continue;
            if (std::strchr("\"'/(", code[before]) && std::strchr("\"')\\", code[end])) {
                names.insert(code.substr(before + 1, end - before - 1));
            }
        }
    }
    return names;
}

TEST(Installation, EveryPictureThatTheCodeNamesIsThere) {
    // Two logos, a tile and a banner that the code names for courses that bring their own.
    std::set<std::string> present = allPictureNames();
    present.insert({"left_logo.gif", "right_logo.gif", "background_tile_main.gif", "backgroundbottom.jpg"});
    int named = 0;
    for (const auto& file : fs::recursive_directory_iterator(kSource)) {
        const std::string path = fs::relative(file.path(), kSource);
        if (path.starts_with("build") || path.starts_with("tests") || path.starts_with("node_modules")) continue;
        if (path.starts_with("bench")) continue;  // they use the sample course of the tests
        if (!std::set<std::string>{".cpp", ".h", ".js", ".css"}.contains(file.path().extension())) continue;
        for (const std::string& name : picturesNamedIn(contentOf(file.path()))) {
            // Scripts put some names together, such as "play" and "f1.jpg".
            EXPECT_TRUE(std::any_of(present.begin(), present.end(), [&](auto& one) { return one.ends_with(name); }))
                << path << " names " << name;
            ++named;
        }
    }
    EXPECT_GT(named, 0);
}

// --- The sizes -----------------------------------------------------------------------------------------------------

struct Picture {
    std::string name;
    int width, height;
};

// Every rendered picture, by the name that the table of pictures uses.
std::vector<Picture> renderedPictures() {
    std::vector<Picture> pictures;
    for (const auto& [folder, prefix] :
         std::map<fs::path, std::string>{{kInstallation, ""}, {kCompiledIn, ":/pictures/"}}) {
        const std::string command = "cd '" + folder.string() +
                                    "' && find * -regex '.*\\.\\(png\\|gif\\|jpg\\|bmp\\|ico\\)' -printf '%p[0]\\n' | "
                                    "xargs identify -ping -format '%w %h %d/%f\\n'";
        const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), pclose);
        char name[200];
        for (Picture one; std::fscanf(output.get(), "%d %d %199s", &one.width, &one.height, name) == 3;) {
            one.name = prefix + (name[0] == '/' ? name + 1 : name);
            pictures.push_back(one);
        }
    }
    return pictures;
}

TEST(Installation, EveryPictureHasTheSizeThatPagesAndPanelsRelyOn) {
    struct Row {
        std::string without, with;  // a part of the name in brackets stands for two pictures
        int width, height, scale = 1;
    };
    std::vector<Row> rows;
    std::istringstream table(contentOf(kSource / "installation/art/pictures.txt"));
    for (std::string line; std::getline(table, line);) {
        char name[200];
        Row row;
        if (line.starts_with('#') ||
            std::sscanf(line.c_str(), "%199s %dx%d@%d", name, &row.width, &row.height, &row.scale) < 3)
            continue;
        const std::vector<std::string> parts = text::split(text::replaceAll(name, "]", "["), "[");
        row.without = parts.front() + (parts.size() > 1 ? parts.back() : "");
        row.with = text::join(parts, "");
        rows.push_back(row);
    }
    const std::vector<Picture> pictures = renderedPictures();
    EXPECT_GT(pictures.size(), rows.size());
    for (const Picture& picture : pictures) {
        const std::string name = text::replaceAll(picture.name, "@2x", "");
        const auto row = std::find_if(rows.begin(), rows.end(), [&](const Row& one) {
            return fnmatch(one.without.c_str(), name.c_str(), FNM_PATHNAME) == 0 ||
                   fnmatch(one.with.c_str(), name.c_str(), FNM_PATHNAME) == 0;
        });
        ASSERT_NE(row, rows.end()) << name << " is not in the table";
        const int scale = picture.name.ends_with("@2x.png") ? 2 : row->scale;
        EXPECT_EQ(picture.width, row->width * scale) << picture.name;
        EXPECT_EQ(picture.height, row->height * scale) << picture.name;
    }
}

TEST(Installation, PicturesTakeLessThanThreeMegabytes) {
    std::uintmax_t total = 0;
    for (const Picture& picture : renderedPictures()) {
        if (!picture.name.starts_with(':')) total += fs::file_size(kInstallation / picture.name);
    }
    EXPECT_GT(total, 0u);
    EXPECT_LT(total, 3'000'000u);
}

// --- The colours ---------------------------------------------------------------------------------------------------

using Palette = std::map<std::string, std::string>;

Palette readPalette(const fs::path& file) {
    Palette palette;
    std::istringstream rows(contentOf(file));
    char name[50], colour[8];
    for (std::string row; std::getline(rows, row);) {
        if (std::sscanf(row.c_str(), "%49s = %7s", name, colour) == 2) palette[name] = colour;
    }
    return palette;
}

double luminance(const std::string& colour) {
    double sum = 0;
    for (const auto& [start, weight] : std::map<int, double>{{1, .2126}, {3, .7152}, {5, .0722}}) {
        const double part = std::stoi(colour.substr(start, 2), nullptr, 16) / 255.0;
        sum += weight * (part <= .03928 ? part / 12.92 : std::pow((part + .055) / 1.055, 2.4));
    }
    return sum;
}

double contrast(const std::string& text, const std::string& ground) {
    const auto [dark, light] = std::minmax({luminance(text), luminance(ground)});
    return (light + .05) / (dark + .05);
}

TEST(Installation, TextIsLegibleInEveryDesign) {
    std::vector<fs::path> palettes{kSource / "installation/art/plain.txt"};
    for (const auto& file : fs::directory_iterator(kSource / "installation/art/designs")) palettes.push_back(file);
    EXPECT_EQ(palettes.size(), 6u);
    for (const fs::path& file : palettes) {
        Palette colour = readPalette(file);
        EXPECT_GE(contrast(colour["ink"], "#ffffff"), 4.5) << file << ": labels of buttons, in both states";
        EXPECT_GE(contrast(colour["ink"], colour["tint"]), 4.5) << file << ": signs on the bar";
        EXPECT_GE(contrast("#000000", colour["tint"]), 4.5) << file << ": the page number on the bar";
        EXPECT_GE(contrast("#000000", colour["ground"]), 4.5) << file << ": a section under the pointer";
    }
}

}  // namespace
