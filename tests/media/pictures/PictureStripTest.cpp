#include "media/pictures/PictureStrip.h"

TEST(PictureStrip, MovesUntilTheLastPictureShows) {
    for (const auto& [pictures, steps] : {std::pair(1, 0), std::pair(5, 0), std::pair(6, 1), std::pair(12, 7)}) {
        PictureStrip strip(pictures);
        EXPECT_FALSE(strip.canMove(-1));
        int moved = 0;
        for (; strip.canMove(1); ++moved) strip.move(1);
        EXPECT_EQ(moved, steps);
        EXPECT_EQ(strip.pictureAt(strip.placesInUse() - 1), pictures);
        EXPECT_EQ(strip.canMove(-1), steps > 0);
        EXPECT_EQ(strip.selected(), 1);
    }
}

TEST(PictureStrip, FollowsTheSelectionAtItsEnds) {
    PictureStrip strip(7);
    const auto after = [&](int step, int times) {
        while (times--) strip.moveSelection(step);
        return std::pair(strip.selected(), strip.pictureAt(0));
    };
    EXPECT_EQ(after(-1, 1), std::pair(1, 1));
    EXPECT_EQ(after(1, 5), std::pair(6, 2));
    EXPECT_EQ(after(1, 5), std::pair(7, 3));
    EXPECT_EQ(after(-1, 6), std::pair(1, 1));
    strip.move(2);
    EXPECT_EQ(after(-1, 1), std::pair(3, 3));
}
