// What must be in place before the frame opens: the program's own files and the user's project folder.
#pragma once

#include <string>
#include <vector>

// One line for each system file that is missing.
std::vector<std::string> missingResources();

// Makes sure that the default project folder exists; "C:\Corvane\" stands in for one that does not.
void CheckResources_ProjectFolder();

// Removes what an installer may have left behind.
void MDIForm1_Load_CleanFiles();
