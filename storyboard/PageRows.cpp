#include "storyboard/PageRows.h"

#include "catalogue/PageTemplates.h"
#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "storyboard/Templates.h"

namespace storyboard {
namespace {

// Its own fields, then those that every page has.
void addRows(Rows& rows, const auto& page, const Owner& owner) {
    addFields(rows, page, owner);
    if constexpr (requires { page.stAudio; }) rows.file("Audio File", page.stAudio);
    rows.rich("Alternative Accessibility text", page.stAltContent);
    rows.rich("Review Notes", page.stReserved);
}

std::string_view captionOf(int code) {
    if (const PageTemplate* const offered = templateOf(code)) return offered->stCaption;
    return code == FLASH ? "Flash (older template)" : code == EMPTY ? "Empty page" : kUnknown;
}

}  // namespace

void addPageRows(Rows& rows, const Project& project, int entry) {
    const int code = project.arrPageIndex[entry].TemplateType;
    rows.plain("Template", captionOf(code));
    const int record = findInMain(project, entry);
    forEachTemplate([&](auto lists) {
        if (lists.code == code && record > 0) addRows(rows, (project.*lists.pages)[record], {project, record});
    });
}

}  // namespace storyboard
