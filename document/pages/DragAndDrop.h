// Drag and drop: items that the learner sorts into columns.
#pragma once

#include <algorithm>

#include "catalogue/Colours.h"
#include "document/pages/Fields.h"
#include "document/pages/LockMode.h"
#include "document/pages/PageImage.h"

struct DRAGDROPColumnRecord {
    Integer iColumnNo = 0;
    std::string stName;
    Integer iBgShade = 0;  // heading: 0 plain, 1 shaded in lBgShade
    Long lBgShade = 0;
    Integer iColShade = 0;  // the same below it
    Long lColShade = 0;
    std::string stImg;  // background picture

    bool operator==(const DRAGDROPColumnRecord&) const = default;
};

struct DRAGDROPRecord {
    static constexpr Long kBlue = modColour::rgb(0, 0, 255);

    Integer iPageIndex = 0;
    std::string stText;                     // the question, rich text
    std::string stOldColumn1 = "Column 1";  // the first two names as older files keep them
    std::string stOldColumn2 = "Column 2";
    std::string stFeedbackCorrect;  // rich text, like the other two
    std::string stFeedbackIncorrect1;
    std::string stFeedbackFinalIncorrect;
    Integer iMaxAttempts = 1;  // 1 or 2
    std::string stAudio;
    Integer bLockForward = kFalse;
    Integer iLockMode = 0;
    std::string stAltContent;
    Integer bCountsToScore = kFalse;
    Records<DRAGDROPColumnRecord, 0> arrColumns{
        {.iColumnNo = 1, .stName = "Column 1", .lBgShade = kBlue, .lColShade = kBlue},
        {.iColumnNo = 2, .stName = "Column 2", .lBgShade = kBlue, .lColShade = kBlue}};
    Integer iPageStyle = 0;  // row of garrBoards
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const DRAGDROPRecord&) const = default;
};

struct DRAGDROPItemRecord {
    Integer iOwner = 0;
    Integer iItemNo = 0;
    std::string stText;
    Integer iColumn = 1;  // from 1, though arrColumns counts from 0
    PageImage Image;

    bool operator==(const DRAGDROPItemRecord&) const = default;
};

template <class File, RecordOf<DRAGDROPColumnRecord> Column>
void fields(File& file, Column& column) {
    file(column.iBgShade, column.lBgShade, column.iColShade, column.lColShade, column.iColumnNo);
    file(column.stName, column.stImg);
}

// Older files know two columns by their names alone, and a column that stands alone has only its name in any file.
template <class File, RecordOf<DRAGDROPRecord> Page>
void oldColumnNames(File& file, Page& page) {
    if constexpr (File::kReading) {
        file(page.stOldColumn1, page.stOldColumn2);
    } else {
        const auto& columns = page.arrColumns;
        const bool namesOnly = !file.since(Version::a6) || columns.count() == 1;
        file(namesOnly && columns.has(0) ? columns[0].stName : page.stOldColumn1);
        file(namesOnly && columns.has(1) ? columns[1].stName : page.stOldColumn2);
    }
}

template <class File, RecordOf<DRAGDROPRecord> Page>
void columns(File& file, Page& page) {
    const bool stored = file.since(Version::a6);
    const int last = stored ? file.number(std::max(page.arrColumns.upperBound(), 0)) : 0;
    if (last < 0) throw DamagedFile();
    if (last > 0) {
        file.records(page.arrColumns, last + 1);
    } else if constexpr (File::kReading) {
        page.arrColumns = {{.stName = page.stOldColumn1}};
        if (!stored) page.arrColumns.append({.stName = page.stOldColumn2});
    }
}

template <class File, RecordOf<DRAGDROPRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText);
    oldColumnNames(file, page);
    file(page.stFeedbackCorrect, page.stFeedbackFinalIncorrect, page.iMaxAttempts, page.stFeedbackIncorrect1);
    file(page.stAudio);
    file.since(Version::b5, page.bLockForward);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d5, page.bCountsToScore);
    columns(file, page);
    file.since(Version::a6, page.iPageStyle);
    file.sinceOr(Version::c6, page.iLockMode, [&] { return lockModeOf(page.bLockForward); });
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<DRAGDROPItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.stText, item.iColumn, item.iItemNo);
    file.since(Version::a6, item.Image.iEffect, item.Image.stFile, item.Image.stAlt);
}
