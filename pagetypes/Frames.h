// One frame for each design: it puts the page around a template's content. What a template does not name has a default.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"
#include "output/Navigation.h"
#include "pagetypes/CoursePage.h"

// Where the frame links the two scripts that current pages share; a template may place sharedScripts() by itself.
enum class PageScripts { AtEnd, InHead, Nowhere };
// How the head of a current page begins, up to the shared styles. Only the first names the page's language.
enum class Start { English, Plain, Classic, ClassicWithMeta };

struct CurrentPage {
    std::string_view id;           // of the element around the page
    std::string_view alternative;  // rich text
    NavButtonFlags hidden;         // until the question is answered
    std::string onLoad, onUnload;
    PageScripts pageScripts = PageScripts::AtEnd;
    Start start = Start::English;
    bool isDescribed = true;
    bool isSelectable = true;  // not where things are dragged
    std::string_view sheet;    // the template's own, in the folder js; it follows the shared styles
    Lines beforeStyles, head;  // `head` follows the shared styles and scripts
    Lines content;
    Lines scripts;  // behind the page
};
// The sheets that several templates share.
inline constexpr std::string_view kPlayerSheet = "cv_flash.css";
inline constexpr std::string_view kDragDropSheet = "yui/build/kq-dragdrop/assets/KQ-DragDrop.css";

Lines currentPage(const CoursePage& page, const CurrentPage& parts);
Lines sharedScripts();
// The script line that tells a question its locks and its number.
Lines questionVariables(const CoursePage& page, const NavButtonFlags& hidden);

struct AccessiblePage {
    std::string_view title = "Menu Page";
    std::string sound;             // file name
    std::string_view alternative;  // rich text; one that says anything takes the place of the content
    FinalBreaks alternativeBreaks = FinalBreaks::Keep;
    std::string_view description;  // in place of the project's
    bool isDescribed = true;
    std::string onLoad, onUnload;
    Lines scripts, variables;  // before the style switch, and inside its script
    Lines content;
};
Lines accessiblePage(const CoursePage& page, const AccessiblePage& parts);
// The six sheets that a learner chooses from; `root` leads from the page to the root of the course.
Lines colourSchemeLinks(std::string_view root);
// The first block of text.
Lines accessibleText(std::string_view html);
// A picture of an accessible page; nothing without one.
Lines accessiblePicture(const CoursePage& page, const PageImage& image);
Lines accessiblePictureAndText(const CoursePage& page, const PageImage& image, std::string_view richText);
inline constexpr std::string_view kNoVideo = "<strong>[No Video Attached to this Page]</strong>";
// A text under a heading; `number` ends the ids of both.
enum class ColumnEnd { Break, Page };
Lines accessibleColumn(int number, std::string_view heading, std::string_view html, ColumnEnd end = ColumnEnd::Break);

struct ClassicPage {
    std::string sound;
    NavButtonFlags hidden;
    std::string onLoad, onUnload;
    std::string_view focus;  // the id of the element that gets the cursor
    int margin = 57;         // what the table is narrower than the design
    int height = 0;          // of the table; 0 for its own
    Lines head, effects;     // before and behind the sound
    Lines content;           // the cell beside the left margin
    Lines behind;            // the table
};
Lines classicPage(const CoursePage& page, const ClassicPage& parts);
// The same with the titles in that table and the content in a second one, `indent` pixels from its left edge.
Lines classicPageInTwoTables(const CoursePage& page, const ClassicPage& parts, int indent);
// The same around a template's own tables, which hold the page's titles too.
Lines classicPageAround(const CoursePage& page, const ClassicPage& parts, Lines body);
// The title and the logo.
Lines classicTitles(const CoursePage& page);
// Room below a classic page.
Lines blankLines(int count);
