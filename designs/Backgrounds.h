// Backgrounds that the user puts together from pictures, and those that new projects start with.
#pragma once

#include <string>

// Makes a JPEG or GIF file one part ("backgroundtop" …) of the backgrounds in a draft folder. A failure is told to the
// user, and the part stays as it was.
[[nodiscard]] bool setBackground(const std::string& folder, const std::string& part, const std::string& picture);

// Where the program-wide backgrounds lie. While it holds none, a new project gets those of its button design.
std::string globalBackgroundsFolder();
bool holdsBackgrounds(const std::string& folder);
