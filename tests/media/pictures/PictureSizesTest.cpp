#include "media/pictures/PictureSizes.h"

TEST(PictureSizes, KeepTheProportions) {
    const std::pair<PictureSize, PictureSize> cases[] = {
        {withWidth({1000, 500}, 400), {400, 200}}, {withHeight({300, 150}, 77), {154, 77}},
        {withWidth({9000, 2}, 400), {400, 1}},     {byPercent({101, 51}, 50), {50, 26}},
        {onTimeline({700, 400}), {350, 200}},      {onTimeline({300, 600}), {140, 280}},
        {onTimeline({1000, 500}), {350, 175}},     {onTimeline({200, 100}), {200, 100}}};
    for (const auto& [size, expected] : cases) EXPECT_EQ(size, expected) << expected.width << "x" << expected.height;
}
