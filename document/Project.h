// A whole project: one plain value that is copied with "=".
//
// Pages are linked by positions: a page record's iPageIndex is the position of its entry in arrPageIndex, an item's
// iOwner the position of its page record. The order of the course lives in arrPageIndex alone.
#pragma once

#include <string>

#include "catalogue/ButtonTexts.h"
#include "catalogue/TemplateCode.h"
#include "document/pages/ClickableGraphic.h"
#include "document/pages/DragAndDrop.h"
#include "document/pages/EmbeddedContent.h"
#include "document/pages/Flash.h"
#include "document/pages/FlashWithText.h"
#include "document/pages/Glossary.h"
#include "document/pages/HotText.h"
#include "document/pages/Introduction.h"
#include "document/pages/Jukebox.h"
#include "document/pages/MissingWords.h"
#include "document/pages/Movie.h"
#include "document/pages/MultipleChoice.h"
#include "document/pages/OpenInput.h"
#include "document/pages/OpenInputFeedback.h"
#include "document/pages/PageImage.h"
#include "document/pages/QuizResults.h"
#include "document/pages/SelectList.h"
#include "document/pages/SingleColumn.h"
#include "document/pages/TextOnly.h"
#include "document/pages/TextWithGraphic.h"
#include "document/pages/Timeline.h"
#include "platform/FontSettings.h"
#include "platform/Records.h"

enum PageKind : Integer { ROOT_ENTRY = 0, SECTION_ENTRY = 1, PAGE_ENTRY = 2 };

struct PageEntry {
    std::string Title;
    std::string Description;
    Integer Kind = ROOT_ENTRY;
    Integer TemplateType = NO_TEMPLATE;
    Integer iReserved = 0;
    Integer Expanded = kFalse;  // its tree node is open
    bool Changed = false;       // to be published again; never stored

    bool operator==(const PageEntry&) const = default;
};

template <class File, RecordOf<PageEntry> Entry>
void fields(File& file, Entry& entry) {
    file(entry.Title);
    file.since(Version::e5, entry.Description);
    file(entry.Kind, entry.TemplateType, entry.iReserved, entry.Expanded);
}

struct ProjectHeader {
    std::string stAuthor;
    FontSettings CourseFont;
    std::string stFrontDescription;  // rich text
    std::string stFrontTitle;
    std::string stFrontInstruction = "Select one of the sections from the menu on the right to continue.";
    Integer iDesign = 1;
    Integer bAudio = kFalse;    // "Allow Audio Files"
    Integer bAccess = kFalse;   // "For Accessible Publishing"
    Integer iGlossaryKind = 0;  // 0 none, 1 external file, 2 the project's own
    std::string stGlossaryAddress = "http://";
    Integer iWindowsFade = 0;
    PageImage Logo;
    Integer bResizeLogo = kTrue;
    Integer bShowPrint = kTrue;
    Integer iSpare1 = 0;
    std::string stHelpFile;
    Long lngColour1 = 0;        // project title
    Long lngColour2 = 0;        // page titles
    Long lngColour3 = 0;        // body text
    Long lngColour4 = 0;        // footer text
    std::string stCookieExtra;  // keeps the course's cookies apart; set at the first save
    Integer bIncludeAllFiles = kFalse;
    Integer bIncludeAllImages = kFalse;
    Integer iSpare2 = 0;
    Integer bSectionMove = kTrue;
    Integer iBookmarking = 1;  // 0 none, 1 non-assessment sections, 2 all sections
    Integer iMenuStyle = 1;
    std::string stSpare3;
    Integer bButtonRollover = kFalse;
    std::string stManifestTitle;
    std::string stSpare4;
    Integer iSpare5 = 0;
    std::string stReviewNotes;

    // What the builders must write again; never stored.
    bool bDesignChanged = true;
    bool bRewriteStyleSheet = true;
    bool bRewriteGlossary = true;

    bool operator==(const ProjectHeader&) const = default;
};

template <class File, RecordOf<ProjectHeader> Header>
void fields(File& file, Header& header) {
    auto& font = header.CourseFont;
    file(header.stAuthor, font.stName, font.bBold, font.bItalic, font.bStrikethrough, font.bUnderline, font.iSize);
    file(header.Logo.stFile, header.Logo.stAlt);
    file.sinceOr(Version::x5, header.bResizeLogo, kTrue);
    file(header.stFrontTitle);
    file.sinceOr(Version::b5, header.stFrontInstruction, ProjectHeader().stFrontInstruction);
    file.since(Version::b5, header.stHelpFile, header.iSpare1);
    file.since(Version::b5, header.lngColour1, header.lngColour2, header.lngColour3, header.lngColour4);
    file.sinceOr(Version::b5, header.bShowPrint, kTrue);
    file.since(Version::b5, header.stCookieExtra);
    file(header.stFrontDescription, header.iDesign, header.bAudio, header.iWindowsFade);
    file.since(Version::c5, header.bAccess, header.bIncludeAllFiles);
    file.sinceOr(Version::d5, header.iSpare2, kTrue);
    file.since(Version::e5, header.bIncludeAllImages);
    file.sinceOr(Version::e5, header.iMenuStyle, 2);
    file.since(Version::e5, header.stSpare3);
    file.sinceOr(Version::a6, header.bSectionMove, kTrue);
    file.sinceOr(Version::a6, header.bButtonRollover, kTrue);
    file.since(Version::a6, header.stManifestTitle, header.stSpare4, header.iSpare5);
    file.sinceOr(Version::c6, header.iBookmarking, 1);
    file.since(Version::d6, header.stReviewNotes);
}

struct Project {
    Records<PageEntry, 0> arrPageIndex;  // entry 0 is the project itself

    Records<MCQRecord> arrMCQ;
    Records<MCQItemRecord> arrMCQItems;
    Records<INTRORecord> arrINTRO;
    Records<OPEN_INRecord> arrOPEN_IN;
    Records<OPENFEEDRecord> arrOPENFEED;
    Records<TEXTRecord> arrTEXT;
    Records<TEXTGRAPHRecord> arrTEXTGRAPH;
    Records<HOTTEXTRecord> arrHOTTEXT;
    Records<HOTTEXTItemRecord> arrHOTTEXTItems;
    Records<CLICKGRAPHRecord> arrCLICKGRAPH;
    Records<CLICKGRAPHItemRecord> arrCLICKGRAPHItems;
    Records<SELECTLISTRecord> arrSELECTLIST;
    Records<SELECTLISTItemRecord> arrSELECTLISTItems;
    Records<DRAGDROPRecord> arrDRAGDROP;
    Records<DRAGDROPItemRecord> arrDRAGDROPItems;
    Records<MOVIERecord> arrMOVIE;
    Records<SINGLECOLRecord> arrSINGLECOL;
    Records<SINGLECOLItemRecord> arrSINGLECOLItems;
    Records<FLASHRecord> arrFLASH;
    Records<FLASH_TEXTRecord> arrFLASH_TEXT;
    Records<YOUTUBERecord> arrYOUTUBE;
    Records<QUIZRESULTSRecord> arrQUIZRESULTS;
    Records<JUKEBOXRecord> arrJUKEBOX;
    Records<JUKEBOXItemRecord> arrJUKEBOXItems;
    Records<JUKEBOXPictureRecord> arrJUKEBOXPictures;
    Records<TIMELINERecord> arrTIMELINE;
    Records<TIMELINEItemRecord> arrTIMELINEItems;
    Records<FILLGAPRecord> arrFILLGAP;

    Records<GlossaryEntry> arrGlossary;
    ProjectHeader recProject;
    ButtonTexts recButtonTexts;

    // Never stored.
    bool bProjectChanged = false;  // since the last save
    bool bAutoSaveDue = false;     // nothing changed since the auto-save timer's last tick

    bool operator==(const Project&) const = default;
};
