#include "catalogue/ButtonTexts.h"

#include "catalogue/TemplateCode.h"
#include "platform/Settings.h"
#include "platform/Text.h"

namespace modAccessFiles {
namespace {

struct Row {
    const char* name;
    int buttonCode;    // 0 for the description of a template
    int templateCode;  // 0 for the text of a button
    const char* text;
};

// In the order of ButtonText.
constexpr Row kRows[BUTTON_TEXT_COUNT] = {
    {"ALT_CLOSETHECOURSE", 1, 0, "Close the course"},
    {"ALT_PRINTPAGE", 6, 0, "Print this page"},
    {"ALT_POWEREDBY", 5, 0, "Powered by Brisa"},
    {"ALT_RETURNTOTHEMENU", 7, 0, "Return to the menu"},
    {"ALT_GOBACKTOPREVIOUS", 3, 0, "Go back to the previous page"},
    {"ALT_GOFORWARDTONEXT", 4, 0, "Go forward to the next page"},
    {"ALT_VIEWHELPPAGE", 10, 0, "View the help page"},
    {"ALT_VIEWEXTERNALGLOSSARY", 9, 0, "View the external glossary"},
    {"ALT_VIEWCOURSEGLOSSARY", 8, 0, "View the course glossary"},
    {"ALT_GLOSSARY", 2, 0, "Glossary"},
    {"ALT_CONFIRM", 11, 0, "Confirm your answer"},
    {"TEMP_CLICKABLE_GRAPHIC", 0, CLICKGRAPH,
     "This page contains a picture with areas. Select an area to read the text that belongs to it."},
    {"TEMP_DRAG_AND_DROP", 0, DRAGDROP,
     "This page contains a question. Move each item to the column that it belongs to, then confirm your answer."},
    {"TEMP_SINGLE_COL_DRAG_AND_DROP", 0, SINGLECOL,
     "This page contains a question. Move the items to the places that they belong to, then confirm your answer."},
    {"TEMP_FLASH_TEXT", 0, FLASH_TEXT, "This page contains text and an animation."},
    {"TEMP_HOT_TEXT", 0, HOTTEXT, "This page contains a list of words. Select a word to read more about it."},
    {"TEMP_INTRO_AND_SUMMARY", 0, INTRO, "This page contains an introduction or a summary."},
    {"TEMP_MULTIPLE_CHOICE_WITH_FEEDBACK", 0, MCQ,
     "This page contains a question with several answers. Select your answers, then confirm them."},
    {"TEMP_MOVIE", 0, MOVIE, "This page contains text and a movie."},
    {"TEMP_OPEN_INPUT", 0, OPEN_IN, "This page contains a question. Type your answer into the box."},
    {"TEMP_OPEN_INPUT_FEEDBACK", 0, OPENFEED,
     "This page contains statements. Type your thoughts into the boxes, then compare them with ours."},
    {"TEMP_SELECT_LIST_WITH_FEEDBACK", 0, SELECTLIST,
     "This page contains a question with a list of answers. Select one answer, then confirm it."},
    {"TEMP_TEXT_ONLY", 0, TEXT, "This page contains text only."},
    {"TEMP_TEXT_AND_GRAPHICS", 0, TEXTGRAPH, "This page contains text and a picture."},
    {"TEMP_YOUTUBE", 0, YOUTUBE, "This page contains text and embedded content."},
    {"TEMP_QUIZRESULTS", 0, QUIZRESULTS, "This page contains your quiz results."},
    {"TEMP_MISSINGWORDS", 0, FILLGAP,
     "This page contains a text with missing words. Fill the gaps, then confirm your answer."},
    {"TEMP_JUKEBOX", 0, JUKEBOX, "This page contains text and a list of recordings to play."},
    {"TEMP_TIMELINE", 0, TIMELINE, "This page contains text and a timeline of events."},
    {"ALT_GOFORWARDTONEXTSECT", 13, 0, "Go forward to the next section"},
    {"ALT_GOBACKTOPREVIOUSSECT", 12, 0, "Go back to the previous section"},
    {"ALT_ACCESSIBILITY", 14, 0, "Accessibility"},
};

std::string textOf(int Row::*code, int wanted) {
    for (const Row& row : kRows) {
        if (wanted != 0 && row.*code == wanted) return row.text;
    }
    return {};
}

}  // namespace

std::string gGetButtonDesc(int buttonCode) {
    return textOf(&Row::buttonCode, buttonCode);
}
std::string gGetAccessDesc(int templateCode) {
    return textOf(&Row::templateCode, templateCode);
}
std::string builtInText(ButtonText field) {
    return kRows[field].text;
}

Defaults gRegistry_GetHTML_Labels() {
    Defaults defaults;
    for (int field = 0; field < BUTTON_TEXT_COUNT; ++field) {
        const std::string own = settings::read("DefaultText", kRows[field].name);
        defaults.texts[field] = text::isBlank(own) ? kRows[field].text : own;
    }
    for (std::size_t i = 0; i < defaults.colours.size(); ++i) {
        const auto colour = number::parse(settings::read("DefaultText", "COLOUR" + std::to_string(i + 1)));
        if (colour && *colour >= 0 && *colour <= 0xFFFFFF) defaults.colours[i] = number::toLong(*colour);
    }
    return defaults;
}

}  // namespace modAccessFiles
