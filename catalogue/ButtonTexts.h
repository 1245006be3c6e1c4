// The alternative texts of a course's buttons and the accessible descriptions of its page templates.
#pragma once

#include <array>
#include <string>

#include "platform/Numbers.h"

// In the order of the record; the names are also those of the settings that hold the user's own defaults.
enum ButtonText {
    ALT_CLOSETHECOURSE,
    ALT_PRINTPAGE,
    ALT_POWEREDBY,
    ALT_RETURNTOTHEMENU,
    ALT_GOBACKTOPREVIOUS,
    ALT_GOFORWARDTONEXT,
    ALT_VIEWHELPPAGE,
    ALT_VIEWEXTERNALGLOSSARY,
    ALT_VIEWCOURSEGLOSSARY,
    ALT_GLOSSARY,
    ALT_CONFIRM,
    TEMP_CLICKABLE_GRAPHIC,
    TEMP_DRAG_AND_DROP,
    TEMP_SINGLE_COL_DRAG_AND_DROP,
    TEMP_FLASH_TEXT,
    TEMP_HOT_TEXT,
    TEMP_INTRO_AND_SUMMARY,
    TEMP_MULTIPLE_CHOICE_WITH_FEEDBACK,
    TEMP_MOVIE,
    TEMP_OPEN_INPUT,
    TEMP_OPEN_INPUT_FEEDBACK,
    TEMP_SELECT_LIST_WITH_FEEDBACK,
    TEMP_TEXT_ONLY,
    TEMP_TEXT_AND_GRAPHICS,
    TEMP_YOUTUBE,
    TEMP_QUIZRESULTS,
    TEMP_MISSINGWORDS,
    TEMP_JUKEBOX,
    TEMP_TIMELINE,
    ALT_GOFORWARDTONEXTSECT,
    ALT_GOBACKTOPREVIOUSSECT,
    ALT_ACCESSIBILITY,
    BUTTON_TEXT_COUNT
};

using ButtonTexts = std::array<std::string, BUTTON_TEXT_COUNT>;

namespace modAccessFiles {

// The built-in text of a system button, codes 1 to 14, and of a page template; "" for any other code.
std::string gGetButtonDesc(int buttonCode);
std::string gGetAccessDesc(int templateCode);

// The text that the program brings along for a field.
std::string builtInText(ButtonText field);

// What new projects start with: the user's own texts and colours where the settings hold them.
struct Defaults {
    ButtonTexts texts;
    std::array<Long, 4> colours{};  // project title, page titles, body text, footer text
};
Defaults gRegistry_GetHTML_Labels();

}  // namespace modAccessFiles
