#include "storyboard/PageRows.h"

#include <algorithm>
#include <array>

#include "catalogue/PageTemplates.h"
#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "storyboard/Templates.h"

namespace storyboard {
namespace {

struct Template {
    TemplateCode code;
    void (*addRows)(Rows& rows, const Owner& owner);
};

// Its own fields, then those that every page has.
template <TemplateCode code>
void addRows(Rows& rows, const Owner& owner) {
    const auto& page = (owner.project.*PageLists<code>::pages)[owner.record];
    addFields(rows, page, owner);
    if constexpr (requires { page.stAudio; }) rows.file("Audio File", page.stAudio);
    rows.rich("Alternative Accessibility text", page.stAltContent);
    rows.rich("Review Notes", page.stReserved);
}

template <TemplateCode... codes>
constexpr std::array kTableOf{Template{codes, addRows<codes>}...};

constexpr auto kTemplates =
    kTableOf<INTRO, TEXT, TEXTGRAPH, HOTTEXT, CLICKGRAPH, OPEN_IN, OPENFEED, MOVIE, FLASH, FLASH_TEXT, YOUTUBE, JUKEBOX,
             TIMELINE, MCQ, SELECTLIST, DRAGDROP, SINGLECOL, FILLGAP, QUIZRESULTS>;

std::string_view captionOf(int code) {
    if (const PageTemplate* const offered = templateOf(code)) return offered->stCaption;
    return code == FLASH ? "Flash (older template)" : code == EMPTY ? "Empty page" : kUnknown;
}

}  // namespace

void addPageRows(Rows& rows, const Project& project, int entry) {
    const int code = project.arrPageIndex[entry].TemplateType;
    rows.plain("Template", captionOf(code));
    const auto found = std::ranges::find(kTemplates, code, &Template::code);
    const int record = findInMain(project, entry);
    if (found != kTemplates.end() && record > 0) found->addRows(rows, {project, record});
}

}  // namespace storyboard
