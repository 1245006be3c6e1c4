#include "catalogue/DesignSizes.h"

#include <gtest/gtest.h>

#include "tests/support/ScriptedQuestions.h"

TEST(DesignSizes, PreviewsFitTheRecommendedPixels) {
    ScriptedQuestions user;
    const auto twipsOf = [](Integer pixels, bool convert = true) {
        Integer twips = -1;
        gGraphicsRecommended_GetValues(pixels, twips, convert);
        return twips;
    };
    for (const DesignSize& size : garrDesignSizes) {
        EXPECT_EQ(size.iHalfWidthTwips, twipsOf(size.iHalfWidth)) << size.stCaption;
        EXPECT_EQ(size.iHalfHeightTwips, twipsOf(size.iHalfHeight)) << size.stCaption;
        if (!size.bShowBoth) continue;
        EXPECT_EQ(size.iFullWidthTwips, twipsOf(size.iFullWidth)) << size.stCaption;
        EXPECT_EQ(size.iFullHeightTwips, twipsOf(size.iFullHeight)) << size.stCaption;
    }
    EXPECT_EQ(twipsOf(200, false), -1);
    user.expect("123");
    EXPECT_EQ(twipsOf(123), -1);
}
