// The picture sizes that a design recommends, in pixels and, for the previews, in twips.
#pragma once

#include <array>
#include <string_view>

#include "platform/Numbers.h"

struct DesignSize {
    std::string_view stCaption;  // a doubled "&" shows as one
    bool bShowBoth;              // there is a half-page and a full-page size
    bool bWidthKey;              // the width is the binding dimension
    bool bHeightKey;
    Integer iHalfWidth, iFullWidth, iHalfHeight, iFullHeight;
    Integer iHalfWidthTwips, iFullWidthTwips, iHalfHeightTwips, iFullHeightTwips;
};

enum DesignSizeRow { SIZE_TEXTGRAPH, SIZE_CLICKGRAPH, SIZE_QUESTION, SIZE_QUIZRESULTS, SIZE_LOGO, SIZE_DRAGDROP };

inline constexpr std::array<DesignSize, 6> garrDesignSizes{{
    {"Text && Graphic", true, true, false, 400, 750, 400, 500, 6060, 11310, 6060, 7560},
    {"Clickable Graphic", true, true, false, 400, 750, 400, 500, 6060, 11310, 6060, 7560},
    {"Multi Choice/List Select", false, true, true, 200, 0, 200, 0, 3060, 3330, 3060, 3330},
    {"Quiz Results", false, true, true, 200, 0, 200, 0, 3060, 11310, 3060, 5460},
    {"Logo Graphic", false, false, true, 100, 0, 77, 0, 1560, 3060, 1215, 1410},
    {"Drag && Drop", false, true, false, 170, 0, 170, 0, 2610, 2610, 2610, 2610},
}};

// With `convert`, the twips of the preview for one of the recommended sizes. Any other size is shown to the user and
// changes nothing. Nothing calls it: the table above holds the results.
void gGraphicsRecommended_GetValues(Integer pixels, Integer& twips, bool convert);
