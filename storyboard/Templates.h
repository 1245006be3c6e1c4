// One function for each template, which says what the rows of its pages are. Items are numbered as the learner meets
// them, without the blank ones.
#pragma once

#include <string>

#include "document/Project.h"
#include "document/pages/PageItems.h"
#include "storyboard/Rows.h"

namespace storyboard {

// Where the items of a page are found.
struct Owner {
    const Project& project;
    int record;  // the position of the page's record

    // In display order.
    template <class Item>
    Records<Item> items(Records<Item> Project::*list) const {
        return items::of(project.*list, record);
    }
};

inline std::string numbered(const char* label, int number) {
    return label + std::to_string(number);
}

// ContentRows.cpp
void addFields(Rows& rows, const INTRORecord& page, const Owner&);
void addFields(Rows& rows, const TEXTRecord& page, const Owner&);
void addFields(Rows& rows, const TEXTGRAPHRecord& page, const Owner&);
void addFields(Rows& rows, const HOTTEXTRecord& page, const Owner& owner);
void addFields(Rows& rows, const CLICKGRAPHRecord& page, const Owner& owner);
void addFields(Rows& rows, const OPEN_INRecord& page, const Owner&);
void addFields(Rows& rows, const OPENFEEDRecord& page, const Owner&);

// MediaRows.cpp
void addFields(Rows& rows, const MOVIERecord& page, const Owner&);
void addFields(Rows& rows, const FLASHRecord& page, const Owner&);
void addFields(Rows& rows, const FLASH_TEXTRecord& page, const Owner&);
void addFields(Rows& rows, const YOUTUBERecord& page, const Owner&);
void addFields(Rows& rows, const JUKEBOXRecord& page, const Owner& owner);
void addFields(Rows& rows, const TIMELINERecord& page, const Owner& owner);

// QuestionRows.cpp
void addFields(Rows& rows, const MCQRecord& page, const Owner& owner);
void addFields(Rows& rows, const SELECTLISTRecord& page, const Owner& owner);
void addFields(Rows& rows, const DRAGDROPRecord& page, const Owner& owner);
void addFields(Rows& rows, const SINGLECOLRecord& page, const Owner& owner);
void addFields(Rows& rows, const FILLGAPRecord& page, const Owner&);
void addFields(Rows& rows, const QUIZRESULTSRecord& page, const Owner&);

}  // namespace storyboard
