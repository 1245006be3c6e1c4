// Flash, the older template: its page keeps its place in the course, and shows the text that stands in for the film.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_FLASH {

// Even an empty page tells the course window that it is shown, or the learner would never get past it.
Lines gWriteHTML_FLASH(const CoursePage& page, const FLASHRecord& record) {
    return currentPage(page, {.id = "FLASH", .alternative = record.stAltContent, .isDescribed = false});
}

Lines gWriteHTML_FLASH2(const CoursePage& page, const FLASHRecord& record) {
    return accessiblePage(page, {.alternative = record.stAltContent, .isDescribed = false});
}

}  // namespace modPage_FLASH
