// What each text of a course's buttons and page templates belongs to, and the words that the program brings for it.
#pragma once

#include "catalogue/ButtonTexts.h"
#include "catalogue/TemplateCode.h"

struct ButtonTextRow {
    const char* name;  // of the setting that holds the user's own default
    int buttonCode;    // 0 for the description of a template
    int templateCode;  // 0 for the text of a button
    const char* text;
    const char* button = "";  // what the designer calls the button
};

// In the order of ButtonText.
inline constexpr ButtonTextRow kButtonTextRows[BUTTON_TEXT_COUNT] = {
    {"ALT_CLOSETHECOURSE", 1, 0, "Close the course", "Exit"},
    {"ALT_PRINTPAGE", 6, 0, "Print this page", "Print"},
    {"ALT_POWEREDBY", 5, 0, "Powered by Brisa", "Powered By"},
    {"ALT_RETURNTOTHEMENU", 7, 0, "Return to the menu", "Menu"},
    {"ALT_GOBACKTOPREVIOUS", 3, 0, "Go back to the previous page", "Previous Page"},
    {"ALT_GOFORWARDTONEXT", 4, 0, "Go forward to the next page", "Next Page"},
    {"ALT_VIEWHELPPAGE", 10, 0, "View the help page", "Help"},
    {"ALT_VIEWEXTERNALGLOSSARY", 9, 0, "View the external glossary", "External Glossary"},
    {"ALT_VIEWCOURSEGLOSSARY", 8, 0, "View the course glossary", "Course Glossary"},
    {"ALT_GLOSSARY", 2, 0, "Glossary", "Glossary Heading"},
    {"ALT_CONFIRM", 11, 0, "Confirm your answer", "Confirm"},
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
     "This page contains a question with several answers. Select one answer, then confirm it."},
    {"TEMP_MOVIE", 0, MOVIE, "This page contains text and a movie."},
    {"TEMP_OPEN_INPUT", 0, OPEN_IN, "This page contains a question. Type your answer into the box."},
    {"TEMP_OPEN_INPUT_FEEDBACK", 0, OPENFEED, "This page contains what you typed earlier. Compare the two texts."},
    {"TEMP_SELECT_LIST_WITH_FEEDBACK", 0, SELECTLIST,
     "This page contains a question with a list of answers. Select your answers, then confirm them."},
    {"TEMP_TEXT_ONLY", 0, TEXT, "This page contains text only."},
    {"TEMP_TEXT_AND_GRAPHICS", 0, TEXTGRAPH, "This page contains text and a picture."},
    {"TEMP_YOUTUBE", 0, YOUTUBE, "This page contains text and embedded content."},
    {"TEMP_QUIZRESULTS", 0, QUIZRESULTS, "This page contains your quiz results."},
    {"TEMP_MISSINGWORDS", 0, FILLGAP,
     "This page contains a text with missing words. Fill the gaps, then confirm your answer."},
    {"TEMP_JUKEBOX", 0, JUKEBOX, "This page contains text and a list of recordings to play."},
    {"TEMP_TIMELINE", 0, TIMELINE, "This page contains text and a timeline of events."},
    {"ALT_GOFORWARDTONEXTSECT", 13, 0, "Go forward to the next section", "Next Section"},
    {"ALT_GOBACKTOPREVIOUSSECT", 12, 0, "Go back to the previous section", "Previous Section"},
    {"ALT_ACCESSIBILITY", 14, 0, "Accessibility", "Accessibility"},
};
