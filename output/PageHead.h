// The lines that the heads of published pages share.
#pragma once

#include <string_view>

#include "output/Lines.h"
#include "platform/Numbers.h"

// The first line of every page but the classic ones.
inline constexpr std::string_view kDocumentType =
    R"(<!DOCTYPE HTML PUBLIC "-//W3C//DTD HTML 4.01 Transitional//EN" "http://www.w3.org/TR/html4/loose.dtd">)";

namespace modPage {

// The program's name and version in a comment, and the title that the browser shows.
void gWriteHTML_WriteOutTitleCode(Lines& lines, std::string_view title);
// Lets old browsers fade into the page; nothing for a duration of 0.
void gWriteHTML_DoWindowsFade(Lines& lines, Integer duration);
// Defines setfocus(), which puts the cursor into an element; nothing without an id.
void gWriteHTML_WriteOutFocusCode(Lines& lines, std::string_view elementId);
// Defines framePrint(), for a page that holds others in frames.
void gWriteHTML_DoPagePrintRoutine(Lines& lines);
// The style "trans" of transparent pictures. Its behaviour file lies beside the page.
void gWriteHTML_DoTransparenceCode(Lines& lines);

}  // namespace modPage

namespace modPage_new {

// The page that links the course's files: one of a section's folder (the home page is one too), the course index in the
// root, or the page that launches a section as a course of its own.
enum class LinkingPage { InSection, CourseIndex, SectionLaunch };

void new_gWriteHTML_HeadMeta(Lines& lines);
void new_gWriteHTML_HeadStyles(Lines& lines, LinkingPage page = LinkingPage::InSection);
// `sound` links the sound player, which only a page that holds others has use for.
void new_gWriteHTML_HeadScripts(Lines& lines, LinkingPage page = LinkingPage::InSection, bool sound = false);
// Asks for the same scripts in the head of a page that links them at its end, where they would wait behind its
// pictures.
void preloadScripts(Lines& lines, LinkingPage page, bool sound);

}  // namespace modPage_new
