// The page templates that the editor offers, in the order of its menus.
#pragma once

#include <array>
#include <string_view>

#include "catalogue/TemplateCode.h"

struct PageTemplate {
    std::string_view stCaption;
    Integer iNumber;
    TemplateCode iTemplateType;
    Integer iGroup;         // the menus put a separator between groups
    Integer iDefaultItems;  // items of a new page; 0 or less: none
    Integer iMaxItems;      // -1: not limited
};

// Its first row is row 1 of the course tree's icons.
inline constexpr std::array<PageTemplate, 18> garrPageTemplates{{
    {"Introduction and summary", 1, INTRO, 1, -1, -1},
    {"Text only", 2, TEXT, 1, -1, -1},
    {"Text with graphic", 3, TEXTGRAPH, 1, -1, -1},
    {"Hot text", 4, HOTTEXT, 2, 6, 12},
    {"Clickable graphic", 5, CLICKGRAPH, 2, 6, 12},
    {"Open input", 6, OPEN_IN, 3, -1, -1},
    {"Open input feedback", 7, OPENFEED, 3, -1, -1},
    {"Multiple choice question with feedback", 8, MCQ, 4, 6, 12},
    {"Select from list with feedback", 9, SELECTLIST, 4, 6, 12},
    {"Drag and drop", 10, DRAGDROP, 4, 6, 12},
    {"Single column drag and drop", 11, SINGLECOL, 4, 6, 12},
    {"Movie", 12, MOVIE, 5, -1, -1},
    {"Flash", 14, FLASH_TEXT, 5, -1, -1},
    {"Embedded content", 15, YOUTUBE, 5, 1, -1},
    {"Quiz Results", 16, QUIZRESULTS, 6, -1, -1},
    {"Jukebox", 17, JUKEBOX, 5, 0, -1},
    {"Timeline", 18, TIMELINE, 5, 0, -1},
    {"Missing Words", 19, FILLGAP, 4, -1, -1},
}};

// The row of a template; nothing for a template that is not offered.
constexpr const PageTemplate* templateOf(int code) {
    for (const PageTemplate& row : garrPageTemplates) {
        if (row.iTemplateType == code) return &row;
    }
    return nullptr;
}
