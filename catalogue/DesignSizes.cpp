#include "catalogue/DesignSizes.h"

#include <string>
#include <utility>

#include "platform/Questions.h"

void gGraphicsRecommended_GetValues(Integer pixels, Integer& twips, bool convert) {
    constexpr std::pair<Integer, Integer> kPreviews[] = {{77, 1215},  {90, 1410},  {100, 1560}, {170, 2610},
                                                         {200, 3060}, {220, 3330}, {360, 5460}, {400, 6060},
                                                         {500, 7560}, {600, 9030}, {750, 11310}};
    if (!convert) return;
    for (const auto& [size, preview] : kPreviews) {
        if (size != pixels) continue;
        twips = preview;
        return;
    }
    questions::tell(std::to_string(pixels));
}
