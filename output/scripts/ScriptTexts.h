// The texts of the course scripts that the program writes itself; GeneratedScripts.cpp makes files of them.
#pragma once

#include <string>
#include <string_view>

namespace modJS {

// `folder` is the course's js folder: these scripts name the action button's pictures as the course beside it has them.
std::string jsPopulate_draganddropcolumns(const std::string& folder);
std::string jsPopulate_draganddroporder(const std::string& folder);
// `stamp` is the project's own; the cookie that holds the learner's statements is named after it.
std::string jsPopulate_openinput(const std::string& stamp);
std::string jsPopulate_openInputFeedback(const std::string& stamp);
std::string jsPopulate_video();

// The comment block that opens a script; `changes` are its last lines.
std::string scriptHead(std::string_view version, std::string_view details, std::string_view changes);
// The half that both drag-and-drop scripts share. `dropped` is the function that finds the place of a dropped item,
// `incomplete` the text for a learner who checks too early.
std::string dragAndDropBase(std::string_view details, const std::string& folder, std::string_view dropped,
                            std::string_view incomplete);

}  // namespace modJS
