// The pieces of a controller: the script in the outer page of a classic or an accessible course, which keeps the
// learner's place and moves the frame from page to page. Pages call it as window.parent.
#pragma once

#include <string_view>
#include <vector>

#include "output/Lines.h"
#include "publish/Scoring.h"
#include "publish/course/Sections.h"

namespace controller {

// A controller finds a section's folder by its place in the list, so one without pages keeps its place.
std::vector<SectionEntry> sectionsOf(const Project& project);
// As HTML in a double-quoted script string.
std::string shownTitle(const SectionEntry& section);

// `var name`, an array with this value in the elements 1 to `count`.
Lines array(std::string_view name, int count, std::string_view value = "0");
// The titles, then `descriptions`, the lengths, how far each section was read, and the state of the buttons.
Lines sectionVariables(const std::vector<SectionEntry>& sections, const Lines& descriptions = {});
Lines timeVariables(int sections);
// What the quiz script and the SCORM script share.
Lines quizVariables(ScoreRecording recording, int questions);
Lines openVariables(int sections, SectionOrder access);

// NewSection, NextPage and PreviousPage for the frame of this name.
Lines moves(std::string_view frame, const PublishSettings& settings);
Lines leaveThisPage();
// The statements of SetThisPage(nS,nP) that keep the place and, if asked, the times; then those that tell the LMS and
// draw the buttons.
Lines arrival(bool keepsTimes, bool reportsToLms);
// showMenu and menuHide.
Lines buttonLocks();
Lines loadMenuPage();
Lines courseClose();

// The statements that tell the LMS of a page: the first begins the SCO, and it is completed when `isFinished` holds.
Lines reportStatus(std::string_view isFinished);
// For a course that is one SCO.
Lines loadSectionPage();
Lines loadUpTheLms();

}  // namespace controller

namespace modPage {

// The question whether to go on where a section was left. The prefix "//" turns it off.
void gWritHTML_PAGE_Bookmark(Lines& lines, std::string_view prefix);

}  // namespace modPage
