#include "output/Titles.h"

#include "document/Project.h"
#include "output/Escapes.h"
#include "platform/Text.h"

namespace {

std::string shown(std::string_view title) {
    return escapes::elementText(text::trim(title));
}

}  // namespace

namespace modPage {

void gWriteHTML_DoPageTitles(Lines& lines, std::string_view title, const ProjectHeader& header, LogoSize logo,
                             int width) {
    constexpr std::string_view kPlace = R"(" style="position: absolute; left: 40px; top: )";
    lines.add(R"(        <div id="mainTitle" class="mainTitle)", kPlace, "3px; width: ", width - 60, R"(" ></div>)");
    lines.add();
    lines.add(R"(        <div id="pageTitle" class="pageTitle)", kPlace, "36px; width: ", width - 60, R"(" >)");
    lines.add("              ", shown(title), "</div>");
    if (!header.Logo.stFile.empty()) writeLogo(lines, header, logo, width);
}

void writeLogo(Lines& lines, const ProjectHeader& header, LogoSize logo, int width) {
    const std::string size = Lines::line(R"(" width=")", logo.Width, R"(" height=")", logo.Height);
    lines.add(R"(        <div id="pageLogo" class="pageTitle" style="position: absolute; left: )",
              width - 49 - logo.Width, "px; top: 0px; width:", logo.Width,
              R"(px; height:67px"><img class="userImage" src="../../images/user/)",
              escapes::fileAddress(header.Logo.stFile), R"(" alt=")", gWriteOutTagText(header.Logo.stAlt),
              header.bResizeLogo != kFalse ? size : "", R"(" ></div>)");
    lines.add();
}

}  // namespace modPage

namespace modPage_new {

void new_gWriteHTML_TitleHolders(Lines& lines, std::string_view title, std::string_view pageTitle) {
    modWrite::gArray_AddLine(lines, R"(        <div class="titleWrapper">)");
    lines.add(R"(             <h1 id="titleHolder0" class="titleHolderID">)");
    lines.add("                ", shown(title));
    lines.add("             </h1>");
    lines.add(R"(             <h2 id="titleHolder1" class="titleHolderID">)");
    lines.add("                 ", shown(pageTitle));
    lines.add("             </h2>");
    lines.add("        </div>");
}

void new_gWriteHTML_TitleHolders(Lines& lines, std::string_view title, std::string_view pageTitle, int page, int pages,
                                 const PublishSettings& settings) {
    const std::string place = settings.FullCourse ? "" : Lines::line(" (", page, "/", pages, ")");
    new_gWriteHTML_TitleHolders(lines, text::trim(title) + place, pageTitle);
}

}  // namespace modPage_new

namespace modJS {

std::string gWriteHTML_PAGE_INDEX_GetSection(std::string_view title, int section) {
    if (text::isBlank(title)) return Lines::line("Section ", section);
    return modRTF2HTML3::EscapeForJavaScript(text::trim(title));
}

}  // namespace modJS
