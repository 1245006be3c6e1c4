// Turns the rich text of a field into the HTML that a page shows.
#pragma once

#include <string>
#include <string_view>

#include "platform/Numbers.h"

// The size of the course font in points. The builders set it before they write pages.
inline Integer giDefaultFontSize = 0;

enum class FinalBreaks { Drop, Keep };
// Cleaned tags for bold, italic, underline and fonts are style classes, which only the style sheets of the current
// design know. Classic pages and XML lists keep the tags, and so does the accessible version for its own
// gWriteHTML_Access.
enum class FontTags { Clean, Keep };

namespace modPage {

// The colour of text without a colour of its own is given as "#" and six digits. After a failure, which was reported,
// the result is the plain text.
std::string gWriteHTML_DoRTFtoHTML(std::string_view rtf, std::string_view defaultColour,
                                   FinalBreaks finalBreaks = FinalBreaks::Drop, FontTags fontTags = FontTags::Clean);

}  // namespace modPage

namespace modRTF2HTML3 {

// Takes any bytes. Text in the form that the rich-text box writes keeps its look, its lists and its links;
// that of other programs is brought into this form first.
std::string ConvertRtfToHtml(std::string_view rtf, int defaultFontSize, FinalBreaks finalBreaks,
                             std::string_view defaultColour);

}  // namespace modRTF2HTML3
