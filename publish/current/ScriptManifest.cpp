#include "publish/current/ScriptManifest.h"

#include <algorithm>

#include "catalogue/Colours.h"
#include "output/Escapes.h"
#include "platform/Text.h"
#include "publish/course/CourseOptions.h"

using modRTF2HTML3::EscapeForJavaScript;

namespace {

int scoringCode(const ScoringSettings& scoring) {
    if (scoring.PassMark == 0 || scoring.RecordScore == DO_NOT_RECORD) return 0;
    constexpr int kByStatus[]{0, 6, 3};
    return scoring.RecordScore + kByStatus[scoring.StatusMode];
}

// The menus put it into their page as HTML.
std::string shownTitle(const std::string& title) {
    return EscapeForJavaScript(escapes::elementText(title));
}

// The Flash menu takes font tags, and paragraphs.
std::string courseText(const ProjectHeader& header) {
    const std::string html = modPage::gWriteHTML_DoRTFtoHTML(
        header.stFrontDescription, modColour::gConvertColourSpecVB_HTML(header.lngColour3), FinalBreaks::Drop,
        header.iMenuStyle == FLASH_MENU ? FontTags::Keep : FontTags::Clean);
    return "<p>" + html + "</p>";
}

std::string new_gWriteHTML_PAGE_INDEX_GetSection(const SectionEntry& section, const ProjectHeader& header) {
    const std::string html =
        modPage::gWriteHTML_DoRTFtoHTML(section.Description, modColour::gConvertColourSpecVB_HTML(header.lngColour3));
    const bool bookmarked = header.iBookmarking == 2 || (header.iBookmarking == 1 && section.questions == 0);
    return filled(R"(new _section("@title@","@text@",@pages@,0,0,0,0,@noBookmark@,0))",
                  {{"title", shownTitle(section.Title)},
                   {"text", EscapeForJavaScript(header.iMenuStyle == FLASH_MENU ? "<p>" + html + "</p>" : html)},
                   {"pages", section.PageCount},
                   {"noBookmark", bookmarked ? 0 : 1}});
}

}  // namespace

ScoringSettings scoringOf(const BuildOrder& order, int section) {
    return chosenScoring(order, section).value_or(ScoringSettings{.RecordScore = RECORD_EACH_ATTEMPT});
}

namespace modSpeedUp {

void gJSResource_Add(std::vector<JSResource>& list, const JSResource& resource) {
    if (std::ranges::find(list, resource.FileName, &JSResource::FileName) == list.end()) list.push_back(resource);
}

std::vector<JSResource> gJSResource_OfPages(const Project& project) {
    std::vector<JSResource> list;
    const auto add = [&](const auto& pages, std::string_view script, std::vector<std::string_view> pictures = {}) {
        if (pages.empty()) return;
        gJSResource_Add(list, {"js/", script, "script"});
        for (const std::string_view picture : pictures) gJSResource_Add(list, {"images/system/", picture, "img"});
    };
    add(project.arrMCQ, "yui_stylise.js", {"radio_d.png", "radio_n.png"});
    add(project.arrHOTTEXT, "yuiHottext.js");
    add(project.arrCLICKGRAPH, "yui_clickgraph.js");
    add(project.arrSELECTLIST, "yui_stylise.js", {"sq_radio_d.png", "sq_radio_n.png"});
    add(project.arrFILLGAP, "yui_gaps.js");
    return list;
}

std::string gJSResource_Compile(const std::vector<JSResource>& list) {
    std::vector<std::string> items;
    for (const JSResource& resource : list) {
        items.push_back(Lines::line("{pth:'", resource.Folder, resource.FileName, "',type:'", resource.Type, "'}"));
    }
    return "[" + text::join(items, ",") + "]";
}

}  // namespace modSpeedUp

Lines modPage_new::new_gWriteHTML_JSCOURSE(std::span<const SectionEntry> sections, const ProjectHeader& header,
                                           const PublishSettings& settings, const ScoringSettings& scoring) {
    constexpr std::string_view kIndent = "                  ";
    int questions = 0;
    for (const SectionEntry& section : sections) questions += section.questions;
    Lines lines;
    lines.add(kIndent, filled(R"(new _manifest("@title@","","@text@",@open@,@questions@,@pass@,-1,-1,-1,@scoring@,1,)"
                              R"(@release@,0,@movesOn@,true,",","","","","","","#000000"),)",
                              {{"title", shownTitle(header.stFrontTitle)},
                               {"text", EscapeForJavaScript(courseText(header))},
                               {"open", openSections(static_cast<int>(sections.size()), settings.SectionAccess)},
                               {"questions", questions},
                               {"pass", scoring.PassMark - 1},
                               {"scoring", scoringCode(scoring)},
                               {"release", scoring.ReleaseLocking ? 1 : 0},
                               {"movesOn", header.bSectionMove != kFalse ? "true" : "false"}}));
    for (const SectionEntry& section : sections) {
        lines.add(kIndent, new_gWriteHTML_PAGE_INDEX_GetSection(section, header),
                  &section == &sections.back() ? "" : ",");
    }
    if (sections.empty()) lines.add(kIndent);
    return lines;
}
