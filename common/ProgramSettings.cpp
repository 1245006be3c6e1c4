#include "common/ProgramSettings.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "common/DescriptionFiles.h"
#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/files/Settings.h"

namespace {

constexpr char kSection[] = "Setup";

Integer readNumber(const char* name, Integer otherwise) {
    const auto value = number::parse(settings::read(kSection, name));
    using Limits = std::numeric_limits<Integer>;
    if (!value || number::rounded(*value) < Limits::min() || number::rounded(*value) > Limits::max()) return otherwise;
    return number::toInteger(*value);
}

std::string readText(const char* name, const char* otherwise) {
    const std::string value = text::trim(settings::read(kSection, name));
    return value.empty() ? otherwise : value;
}

Integer readSwitch(const char* name) {
    return flag(settings::read(kSection, name) == "Y");
}

bool isProjectFile(const std::string& word) {
    for (const char* extension : {".qx4", ".qx5", ".qx6"}) {
        if (text::endsWithIgnoringCase(word, extension)) return true;
    }
    return false;
}

bool isTitleSwitch(const std::string& word) {
    const std::string start = text::lower(word.substr(0, 2));
    return (start == "-d" || start == "/d") && !isProjectFile(word) && word.find('/', 1) == std::string::npos;
}

}  // namespace

ProgramSettings& program() {
    static ProgramSettings settings;
    return settings;
}

namespace modMain {

ProgramSettings readSettings() {
    ProgramSettings values;
    values.iFrameState = readNumber("State", 0);
    values.iChildState = readNumber("ChildState", 0);
    values.gstProjectPath = readText("ProjectPath", "");
    values.gstEditorFont = readText("KQFonts", "MS Sans Serif");
    values.giAutoSave = readNumber("AutoSave", 0);
    values.giMRU = readNumber("MRU", 5);
    values.giDesign = readNumber("Designs", 1);
    values.gstDesignButtons = readText("DesignButtons", "");
    const std::string standIn = modVersion6::gMainGetNewDesign(values.giDesign);
    if (values.gstDesignButtons.empty()) (void)settings::write(kSection, "DesignButtons", standIn);
    if (!files::folderExists(values.gstDesignButtons)) values.gstDesignButtons = standIn;
    values.grecDefaultFont = {readText("FontName", "Arial"), readNumber("FontSize", 12),  readSwitch("FontBold"),
                              readSwitch("FontItalic"),      readSwitch("FontStrikeThr"), readSwitch("FontUnderline")};
    values.giBookmark = readNumber("Bookmark", 1);
    const std::string sectionMove = settings::read(kSection, "SectionMove");
    values.gbSectionMove = sectionMove == "0" || !number::parse(sectionMove);

    values.giHotHeight = readNumber("HotHeight", 6630);
    values.giHotWidth = readNumber("HotWidth", 8040);
    values.giWordHeight = readNumber("WordHeight", 5565);
    values.giWordWidth = readNumber("WordWidth", 7830);
    values.giOracleOutput = readNumber("Oracle", 0);
    values.giPoweredBy = readNumber("Powered", 1);
    return values;
}

bool writeSettings(const ProgramSettings& settings) {
    const FontSettings& font = settings.grecDefaultFont;
    const auto onOff = [](Integer value) { return value != kFalse ? "Y" : "N"; };
    std::vector<std::pair<const char*, std::string>> values = {{"AutoSave", std::to_string(settings.giAutoSave)},
                                                               {"MRU", std::to_string(settings.giMRU)},
                                                               {"FontName", font.stName},
                                                               {"FontSize", std::to_string(font.iSize)},
                                                               {"FontBold", onOff(font.bBold)},
                                                               {"FontItalic", onOff(font.bItalic)},
                                                               {"FontStrikeThr", onOff(font.bStrikethrough)},
                                                               {"FontUnderline", onOff(font.bUnderline)},
                                                               {"Bookmark", std::to_string(settings.giBookmark)},
                                                               {"SectionMove", settings.gbSectionMove ? "0" : "1"}};
    // A folder that the user left alone may be a stand-in.
    const std::string &buttons = settings.gstDesignButtons, &projects = settings.gstProjectPath;
    if (buttons != program().gstDesignButtons) values.emplace_back("DesignButtons", buttons);
    if (projects != program().gstProjectPath) values.emplace_back("ProjectPath", projects);
    return std::ranges::all_of(values,
                               [](const auto& value) { return settings::write(kSection, value.first, value.second); });
}

std::string Main_GetCommandLine(const std::vector<std::string>& words) {
    std::string name;
    for (const std::string& word : words) {
        if (isTitleSwitch(word)) name = word.substr(2);
    }
    return name;
}

std::string Main_GetProject(const std::vector<std::string>& words) {
    const auto project = std::find_if(words.begin(), words.end(), isProjectFile);
    if (project != words.end()) return *project;
    const auto isFile = [](const std::string& word) { return !word.empty() && word[0] != '-' && !isTitleSwitch(word); };
    const auto other = std::find_if(words.begin(), words.end(), isFile);
    return other == words.end() ? "" : *other;
}

void Main_GetINI_Details(const std::string& name, ProgramSettings& settings) {
    reported("modMain", "Main_GetINI_Details", [&] {
        const std::string file = settings.gstAppPath + "KQ" + text::trim(name) + ".ini";
        if (text::isBlank(name) || !files::exists(file)) return;
        settings.gstAppTitle = "(" + modVorl::ReadIni("main", "Vorl", "Not Found", file) + ") " + settings.gstAppTitle;
    });
}

}  // namespace modMain

namespace modVersion6 {

std::string gMainGetNewDesign(int design) {
    static constexpr const char* kColours[] = {"aqua", "purple", "yellow", "green", "pink"};
    const int colour = design >= 1 && design <= 10 ? (design - 1) % 5 : 0;
    return program().gstAppPath + "design6\\" + kColours[colour] + "\\";
}

}  // namespace modVersion6
