// Flash, the older template: its page only keeps its place in the course.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_FLASH {

// Even an empty page tells the course window that it is shown, or the learner would never get past it.
Lines gWriteHTML_FLASH(const CoursePage& page, const FLASHRecord&) {
    return currentPage(page, {.id = "FLASH", .isDescribed = false});
}

Lines gWriteHTML_FLASH2(const CoursePage& page, const FLASHRecord&) {
    return accessiblePage(page, {.isDescribed = false});
}

}  // namespace modPage_FLASH
