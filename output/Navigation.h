// The buttons that a page hides, and what it tells the course around it when it opens and when it closes.
#pragma once

#include <string>
#include <string_view>

#include "output/PublishSettings.h"
#include "platform/Numbers.h"

struct NavButtonFlags {
    bool bHideMenu = false;
    bool bHideBack = false;
    bool bHideForward = false;

    bool operator==(const NavButtonFlags&) const = default;
};

// The attributes start with a blank, so that a page puts them behind "<body" one after the other; without anything to
// say they are empty. `extra` is a script of the page's own, which runs last. Sections and pages count from 1.

namespace modPage {

// What a question page hides until it is answered; in the editor nothing. Classic pages lock the way forward only.
NavButtonFlags gWriteHTML_CheckButtons(const PublishSettings& settings, Integer bLockForward);
NavButtonFlags gWriteHTML_CheckButtonsFull(const PublishSettings& settings, Integer iLockMode);

// The onload attribute of a classic page.
std::string gWriteHTML_BodyOnLoadText(const PublishSettings& settings, int section, int page, std::string_view extra,
                                      const NavButtonFlags& flags);
// The onunload attribute of every page. `question` is the page's number among those that count to the score, 0 for
// none.
std::string gWriteHTML_BodyOnUnLoadText(const PublishSettings& settings, int section, std::string_view extra,
                                        int question);

}  // namespace modPage

namespace modPage_new {

// The onload attribute of a page of the current design.
std::string new_gWriteHTML_BodyOnLoadText(const PublishSettings& settings, int section, int page,
                                          std::string_view extra, const NavButtonFlags& flags);

}  // namespace modPage_new
