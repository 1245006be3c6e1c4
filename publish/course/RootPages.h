// The small pages in the root of a course.
#pragma once

#include "output/DesignPictures.h"
#include "output/Lines.h"
#include "output/PublishSettings.h"

struct Project;

namespace modPage {

// The frames around a classic page: the banner, the bar of buttons, and the empty sides.
Lines gWriteHTML_PAGE_UPPER(const BackgroundFiles& backgrounds);
Lines gWriteHTML_PAGE_LOWER(const Project& project, const PublishSettings& settings,
                            const BackgroundFiles& backgrounds);
Lines gWriteHTML_PAGE_BLANK();

// Opens the course in a window of its own.
Lines gWriteHTML_PAGE_DEMO();

}  // namespace modPage

namespace modPage_new {

// Empty; an open-input page fills it with its texts and the learner's answer.
Lines new_gWriteHTML_PAGE_PRINTABLE();

}  // namespace modPage_new
