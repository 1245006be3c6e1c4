// The writers of all page templates, for their table; each template has one file in templates/. A writer only makes
// lines: it writes no file, reports nothing and counts nothing.
//
// "new_" writes the current design, "2" at the end the accessible one, the plain name the classic one. A template that
// has no classic page gives the plain name to its current one.
#pragma once

#include "pagetypes/PageWriters.h"

template <class Record, class Result = Lines>
using PageWriter = Result(const CoursePage& page, const Record& record);

// clang-format off
// --- Questions -----------------------------------------------------------------------------------------------------

namespace modPage_MCQ {
PageWriter<MCQRecord> new_gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK, gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK2,
    gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK;
}
namespace modPage_SELECTLIST {
PageWriter<SELECTLISTRecord> new_gWriteHTML_SELECT_LIST_WITH_FEEDBACK, gWriteHTML_SELECT_LIST_WITH_FEEDBACK2,
    gWriteHTML_SELECT_LIST_WITH_FEEDBACK;
}
namespace modPage_DRAGDROP {
PageWriter<DRAGDROPRecord> new_gWriteHTML_DRAG_AND_DROP, gWriteHTML_DRAG_AND_DROP2;
}
namespace modPage_SINGLECOL {
PageWriter<SINGLECOLRecord> gWriteHTML_SINGLE_COL_DRAG_AND_DROP, gWriteHTML_SINGLE_COL_DRAG_AND_DROP2;
}
namespace modPage_FillGap {
PageWriter<FILLGAPRecord> gWriteHTML_FILLGAP;
}
namespace modPage_QUIZRESULTS {
PageWriter<QUIZRESULTSRecord> gWriteHTML_QUIZRESULTS, gWriteHTML_QUIZRESULTS2;
}

// --- Interactions --------------------------------------------------------------------------------------------------

namespace modPage_OPEN_IN {
PageWriter<OPEN_INRecord> new_gWriteHTML_OPEN_INPUT, gWriteHTML_OPEN_INPUT2, gWriteHTML_OPEN_INPUT;
}
namespace modPage_OPENFEED {
PageWriter<OPENFEEDRecord> new_gWriteHTML_OPEN_INPUT_FEEDBACK, gWriteHTML_OPEN_INPUT_FEEDBACK2;
}
namespace modPage_HOTTEXT {
PageWriter<HOTTEXTRecord> new_gWriteHTML_HOT_TEXT, gWriteHTML_HOT_TEXT2, gWriteHTML_HOT_TEXT;
}
namespace modPage_CLICKGRAPH {
PageWriter<CLICKGRAPHRecord> new_gWriteHTML_CLICKABLE_GRAPHIC, gWriteHTML_CLICKABLE_GRAPHIC2,
    gWriteHTML_CLICKABLE_GRAPHIC;
}

// --- Content and media ---------------------------------------------------------------------------------------------

namespace modPage_INTRO {
PageWriter<INTRORecord> new_gWriteHTML_INTRO_AND_SUMMARY, gWriteHTML_INTRO_AND_SUMMARY2, gWriteHTML_INTRO_AND_SUMMARY;
}
namespace modPage_TEXT {
PageWriter<TEXTRecord> new_gWriteHTML_TEXT_ONLY, gWriteHTML_TEXT_ONLY2, gWriteHTML_TEXT_ONLY;
}
namespace modPage_TEXTGRAPH {
PageWriter<TEXTGRAPHRecord> new_gWriteHTML_TEXT_AND_GRAPHICS, gWriteHTML_TEXT_AND_GRAPHICS2,
    gWriteHTML_TEXT_AND_GRAPHICS;
}
namespace modPage_MOVIE {
PageWriter<MOVIERecord> gWriteHTML_MOVIE, gWriteHTML_MOVIE2;
}
namespace modPage_FLASH {
PageWriter<FLASHRecord> gWriteHTML_FLASH, gWriteHTML_FLASH2;
}
namespace modPage_Flash_Text {
PageWriter<FLASH_TEXTRecord> gWriteHTML_FLASH_TEXT, gWriteHTML_FLASH_TEXT2;
}
namespace modPage_YOUTUBE {
PageWriter<YOUTUBERecord> gWriteHTML_YOUTUBE, gWriteHTML_YOUTUBE2;
}
namespace modPage_JUKEBOX {
PageWriter<JUKEBOXRecord, PageFiles> gWriteHTML_JUKEBOX;
}
namespace modPage_TIMELINE {
PageWriter<TIMELINERecord, PageFiles> gWriteHTML_TIMELINE;
}
// clang-format on
