// What pages of the current design show around their own content.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"

struct BackgroundFiles;

namespace modPage_new {

// What the page asks of the learner, for readers who do not see it.
void new_gWriteHTML_PageDescription(Lines& lines, std::string_view description);

// Opens the page's content behind an alternative to it, HTML as well. Returns the line that closes the content, "" when
// there is no alternative.
std::string new_gWriteHTML_AltContent(Lines& lines, std::string_view alternative);

// What stands around a page in the editor, in place of the course.
struct PreviewWrapper {
    std::string open;
    std::string close;
};
PreviewWrapper new_gWriteHTML_PreviewWrapper(const BackgroundFiles& backgrounds);

}  // namespace modPage_new
