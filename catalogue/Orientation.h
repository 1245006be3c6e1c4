// Where text and picture stand on a page, as a page record stores it: the rows of garrPageOrientations.
#pragma once

enum Orientation {
    TEXT_ON_LEFT,
    TEXT_ON_RIGHT,
    TEXT_ON_BOTTOM,
    TEXT_ON_TOP,
    TEXT_WRAP_RIGHT,
    TEXT_WRAP_LEFT,
    TEXT_OVERLAY_LEFT,
    TEXT_OVERLAY_RIGHT,
    TEXT_OVERLAY_FULL
};
