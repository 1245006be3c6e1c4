// The pictures that the build renders: all that the program's tables and code name are there, in the right size.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "catalogue/DesignFiles.h"
#include "catalogue/Resources.h"
#include "platform/Files.h"

namespace fs = std::filesystem;

namespace {

const fs::path kInstallation = files::places().installation;
const fs::path kCompiledIn = kInstallation.parent_path() / "pictures";
const fs::path kSource = BRISA_SOURCE_DIR;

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

TEST(Installation, EveryPictureThatTheCodeNamesIsThere) {
    // Two logos and a tile that the style sheets name for courses that bring their own.
    std::set<std::string> present = allPictureNames();
    present.insert({"left_logo.gif", "right_logo.gif", "background_tile_main.gif"});
    const std::regex literal(R"(["'/(]([\w-]+\.(?:png|gif|jpg|ico|bmp))["')\\])");
    for (const auto& file : fs::recursive_directory_iterator(kSource)) {
        const std::string path = fs::relative(file.path(), kSource);
        if (path.starts_with("build") || path.starts_with("tests") || path.starts_with("node_modules")) continue;
        if (!std::set<std::string>{".cpp", ".h", ".js", ".css"}.contains(file.path().extension())) continue;
        const std::string code = contentOf(file.path());
        for (std::sregex_iterator match(code.begin(), code.end(), literal), end; match != end; ++match) {
            // Scripts put some names together, such as "play" and "f1.jpg".
            const std::string name = (*match)[1];
            const bool found =
                std::any_of(present.begin(), present.end(), [&](auto& one) { return one.ends_with(name); });
            EXPECT_TRUE(found) << path << " names " << name;
        }
    }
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

// A name of the table as an expression: "*" stands for a design, a part in brackets may be missing.
std::regex asExpression(std::string name) {
    name = std::regex_replace(name, std::regex("\\."), "\\.");
    name = std::regex_replace(name, std::regex("\\*"), "\\w+");
    return std::regex(std::regex_replace(name, std::regex("\\[(.*)\\]"), "(?:$1)?"));
}

TEST(Installation, EveryPictureHasTheSizeThatPagesAndPanelsRelyOn) {
    struct Row {
        std::regex name;
        int width, height;
    };
    std::vector<Row> rows;
    std::istringstream table(contentOf(kSource / "installation/art/pictures.txt"));
    for (std::string line; std::getline(table, line);) {
        char name[200];
        Row row;
        if (line.starts_with('#') || std::sscanf(line.c_str(), "%199s %dx%d", name, &row.width, &row.height) != 3)
            continue;
        row.name = asExpression(name);
        rows.push_back(row);
    }
    const std::vector<Picture> pictures = renderedPictures();
    EXPECT_GT(pictures.size(), rows.size());
    for (const Picture& picture : pictures) {
        const bool isDouble = picture.name.ends_with("@2x.png");
        const std::string name = isDouble ? std::regex_replace(picture.name, std::regex("@2x"), "") : picture.name;
        const auto row =
            std::find_if(rows.begin(), rows.end(), [&](auto& one) { return std::regex_match(name, one.name); });
        ASSERT_NE(row, rows.end()) << name << " is in no table";
        EXPECT_EQ(picture.width, row->width * (isDouble ? 2 : 1)) << picture.name;
        EXPECT_EQ(picture.height, row->height * (isDouble ? 2 : 1)) << picture.name;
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
    const std::string content = contentOf(file);
    const std::regex row(R"((\w+) += (#[0-9a-f]{6}))");
    for (std::sregex_iterator match(content.begin(), content.end(), row), end; match != end; ++match) {
        palette[(*match)[1]] = (*match)[2];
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
