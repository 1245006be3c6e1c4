#include "publish/classic/ButtonBar.h"

#include "catalogue/Colours.h"
#include "common/ProgramSettings.h"
#include "output/Escapes.h"
#include "publish/course/CourseOptions.h"

namespace {

// A page may ask for the buttons before lower.htm has come, which then asks itself.
constexpr std::string_view kFunction = R"js(
function fillCell(slot, html) {
  lowerButtons[slot]=mainFrame2.document.getElementById("LowerMenu" + slot);
  lowerButtons[slot].innerHTML=html;
}

function loadLowerPage() {
  if (!mainFrame2.document.getElementById("LowerMenu6")) return;
@cells@
  showMenu(hideMenu);
  if (hideMenu != 0) lowerButtons[6].style.visibility="hidden";
}

)js";

constexpr std::string_view kCourseCells = R"js(
  if (znThisPage == 0) {
    fillCell(1, "@exit@");
    fillCell(4, "");
    fillCell(5, "");
    fillCell(6, "@powered@");
  } else {
    fillCell(1, "@menu@");
    fillCell(4, znThisPage == 1 ? "" : "@back@");
    fillCell(5, "@font@<b>Page " + znThisPage + " of " + znPagesTot[znThisSection] + "</b></font>");
    fillCell(6, znThisPage == znPagesTot[znThisSection] ? "" : "@next@");
  })js";

constexpr std::string_view kSectionCells = R"js(
  fillCell(1, @exitOnlyAtEnd@"@exit@");
  fillCell(4, znThisPage == 1 ? "" : "@back@");
  fillCell(5, "@font@Page " + znThisPage + " of " + znTotPage + "</font>");
  fillCell(6, znThisPage == znTotPage ? "" : "@next@");
  iStart=0;)js";

struct Button {
    std::string_view picture;
    int width, height;
    std::string_view call;  // "" for a picture that is no link
};
constexpr Button kExit{"exit", 76, 34, "course_close()"}, kMenu{"menu", 76, 34, "NewSection(0)"},
    kBack{"back", 33, 34, "PreviousPage()"}, kNext{"next", 33, 34, "NextPage()"}, kPowered{"powered", 125, 33, ""};

// For a double-quoted script string.
std::string html(const Button& button, std::string_view text, std::string_view attributes = "") {
    const std::string picture =
        Lines::line("<img border=0 src=images/system/", button.picture, ".png width=", button.width,
                    " height=", button.height, " alt='", escapes::singleQuotedAttribute(text), "'", attributes, ">");
    const std::string link = Lines::line("<a href=JavaScript:window.parent.", button.call, ">", picture, "</a>");
    return modRTF2HTML3::EscapeForJavaScript(button.call.empty() ? picture : link);
}

std::string font(const CourseBuild& course) {
    const std::string colour = modColour::gConvertColourSpecVB_HTML(course.project.recProject.lngColour4);
    return "<font face='Arial' size='2' color='" + colour + "'>";
}

}  // namespace

Lines courseButtonBar(const CourseBuild& course) {
    const PublishSettings& settings = course.settings;
    const auto shown = [&](const Button& button, ButtonText text) {
        return html(button, course.project.recButtonTexts[text], " class='trans'");
    };
    const bool hasExit = !isSingleSco(settings) || settings.ExitButtonMode != NO_EXIT;
    const bool isPowered = settings.PoweredBy && files::exists(program().gstAppPath + "design\\powered.png");
    const Lines cells = filledLines(kCourseCells, {{"exit", hasExit ? shown(kExit, ALT_CLOSETHECOURSE) : ""},
                                                   {"powered", isPowered ? shown(kPowered, ALT_POWEREDBY) : ""},
                                                   {"menu", shown(kMenu, ALT_RETURNTOTHEMENU)},
                                                   {"back", shown(kBack, ALT_GOBACKTOPREVIOUS)},
                                                   {"font", font(course)},
                                                   {"next", shown(kNext, ALT_GOFORWARDTONEXT)}});
    return filledLines(kFunction, {{"cells", cells}});
}

Lines sectionButtonBar(const CourseBuild& course) {
    const ExitButton exit = isMultiSco(course.settings) ? course.settings.ExitButtonMode : EXIT_ON_ALL_PAGES;
    const Lines cells = filledLines(
        kSectionCells, {{"exitOnlyAtEnd", exit == EXIT_ON_LAST_PAGES ? R"(znThisPage != znTotPage ? "" : )" : ""},
                        {"exit", exit == NO_EXIT ? "" : html(kExit, "Close The Course")},
                        {"back", html(kBack, "Go Back to Previous Page")},
                        {"font", font(course)},
                        {"next", html(kNext, "Go Forward to Next Page")}});
    return filledLines(kFunction, {{"cells", cells}});
}
