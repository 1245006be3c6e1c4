#include "output/Navigation.h"

#include <array>

#include "output/Escapes.h"
#include "output/Lines.h"
#include "platform/Text.h"

namespace {

constexpr std::string_view kHideButtons = "window.parent.butts_config(bHide_Menu,bHide_Back,bHide_Forward);";

std::string eventAttribute(std::string_view event, std::string_view script) {
    const std::string value = modPage::gWriteOutTagText(script);
    return value.empty() ? std::string() : Lines::line(" ", event, "=\"", value, "\"");
}

// `arrived` tells the course which page it shows. The editor opens a page without a course around it.
std::string onLoad(const PublishSettings& settings, int page, const NavButtonFlags& flags, std::string_view hideButtons,
                   std::string_view arrived, std::string_view extra) {
    if (!settings.FullCourse) {
        return eventAttribute("onload", "document.oncontextmenu=new Function('return false');" + text::trim(extra));
    }
    const bool hides = page > 0 && flags.bHideForward;
    return eventAttribute("onload", Lines::line(hides ? hideButtons : "", arrived, text::trim(extra)));
}

// Whether each section is a course of its own.
bool sectionsStandAlone(const PublishSettings& settings) {
    return settings.PublishType == PUBLISH_MULTI_SCO;
}

}  // namespace

namespace modPage {

NavButtonFlags gWriteHTML_CheckButtons(const PublishSettings& settings, Integer bLockForward) {
    return {.bHideForward = settings.FullCourse && bLockForward != kFalse};
}

NavButtonFlags gWriteHTML_CheckButtonsFull(const PublishSettings& settings, Integer iLockMode) {
    constexpr std::array<NavButtonFlags, 5> kHidden{{{},  // by lock mode
                                                     {.bHideForward = true},
                                                     {.bHideBack = true, .bHideForward = true},
                                                     {.bHideMenu = true, .bHideBack = true, .bHideForward = true},
                                                     {.bHideBack = true}}};
    const bool known = iLockMode >= 0 && iLockMode < static_cast<int>(kHidden.size());
    return settings.FullCourse && known ? kHidden[iLockMode] : NavButtonFlags();
}

std::string gWriteHTML_BodyOnLoadText(const PublishSettings& settings, int section, int page, std::string_view extra,
                                      const NavButtonFlags& flags) {
    if (sectionsStandAlone(settings)) {
        const auto arrived = Lines::line("window.parent.LoadUpTheLMS();window.parent.SetThisPage(", page, ");");
        return onLoad(settings, page, flags, "window.parent.menuHide();", arrived, extra);
    }
    return onLoad(settings, page, flags, kHideButtons,
                  Lines::line("window.parent.SetThisPage(", section, ",", page, ");"), extra);
}

std::string gWriteHTML_BodyOnUnLoadText(const PublishSettings& settings, int section, std::string_view extra,
                                        int question) {
    std::string script;
    if (settings.FullCourse && question != 0) {
        script = Lines::line("window.parent.course[0].set_score_individual(", question, ",iQuiz);");
    }
    if (settings.FullCourse && !sectionsStandAlone(settings) && settings.LMSOutput != ORACLE_LMS) {
        script += Lines::line("window.parent.LeaveThisPage(", section, ");");
    }
    return eventAttribute("onunload", script + text::trim(extra));
}

}  // namespace modPage

namespace modPage_new {

std::string new_gWriteHTML_BodyOnLoadText(const PublishSettings& settings, int section, int page,
                                          std::string_view extra, const NavButtonFlags& flags) {
    const bool alone = sectionsStandAlone(settings);
    const auto arrived = Lines::line("window.parent.SetThisPage(", alone ? 1 : section, ",", page, ");");
    const bool startsCourse = settings.FullCourse && alone && page == 1;
    const auto scripts = Lines::line(extra, startsCourse ? "window.parent.cnav.loadLowerPage(false);" : "");
    return onLoad(settings, page, flags, kHideButtons, arrived, scripts);
}

}  // namespace modPage_new
