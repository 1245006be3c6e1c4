// The page templates' codes, as the project file stores them.
#pragma once

#include "platform/Numbers.h"

enum TemplateCode : Integer {
    NO_TEMPLATE = 0,  // the root and the sections
    MCQ = 1,
    INTRO = 2,
    OPEN_IN = 3,
    TEXT = 4,
    TEXTGRAPH = 5,
    HOTTEXT = 6,
    CLICKGRAPH = 7,
    SELECTLIST = 8,
    DRAGDROP = 9,
    MOVIE = 10,
    SINGLECOL = 11,
    FLASH = 12,  // no longer offered, still read, saved and published
    EMPTY = 13,  // never created or saved
    OPENFEED = 14,
    FLASH_TEXT = 15,
    YOUTUBE = 16,
    QUIZRESULTS = 17,
    JUKEBOX = 18,
    TIMELINE = 19,
    FILLGAP = 20
};
