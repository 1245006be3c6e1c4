// What the user has chosen for the whole program. Read at the start, changed by the settings dialog. A folder that is
// out of reach at the start, on a disk that is away, has a stand-in until the program ends, and stays in the settings.
#pragma once

#include <string>
#include <vector>

#include "platform/FontSettings.h"
#include "platform/Numbers.h"

struct ProgramSettings {
    std::string gstAppTitle = "Brisa v6";
    std::string gstVersionMinor = ".3";
    std::string gstVersionBuild = ".0.06";
    std::string gstAppPath = "C:\\Program Files\\Brisa\\";

    Integer iFrameState = 0;  // 0 normal, 1 minimised, 2 maximised
    Integer iChildState = 0;
    std::string gstProjectPath;  // the default project folder
    std::string gstEditorFont;
    Integer giAutoSave = 0;  // minutes, 0 for off
    Integer giMRU = 5;       // recent files shown
    Integer giDesign = 1;
    std::string gstDesignButtons;  // folder of the button design for new projects
    FontSettings grecDefaultFont;
    Integer giBookmark = 1;
    bool gbSectionMove = true;

    Integer giHotHeight = 0, giHotWidth = 0;    // twips
    Integer giWordHeight = 0, giWordWidth = 0;  // twips
    Integer giOracleOutput = 0;
    Integer giPoweredBy = 1;
};

// The settings of the running program.
ProgramSettings& program();

namespace modMain {

// Reads every setting; a value that is missing, no number or out of range takes its default.
ProgramSettings readSettings();
// Stores what the settings dialog changes. False when it could not all be stored.
[[nodiscard]] bool writeSettings(const ProgramSettings& settings);

// The name behind the last switch "-d" or "/d"; a project file is never a switch.
std::string Main_GetCommandLine(const std::vector<std::string>& words);
// The first project file among them, else the first word that is no switch.
std::string Main_GetProject(const std::vector<std::string>& words);
// Puts the text of the file "KQ<name>.ini" in front of the title.
void Main_GetINI_Details(const std::string& name, ProgramSettings& settings);

}  // namespace modMain

namespace modVersion6 {

// The folder of the button design that belongs to a design number.
std::string gMainGetNewDesign(int design);

}  // namespace modVersion6
