#include "editor/words/SamePlace.h"

#include <gtest/gtest.h>

#include "platform/Unicode.h"

TEST(SamePlace, IsBetweenTheSameWordsAndNeverInAnotherOne) {
    // The place is marked in both.
    const std::pair<std::u16string, std::u16string> cases[] = {
        {u"The fire| burns, a fire!", u"The oven| burns, a oven!"},
        {u"An elephant| and the teh", u"An elephant| and the the trunk"},
        {u"A fire, an elep|hant, a fire", u"A blaze, an elep|hant, a blaze"},
        {u"A fi|re burns", u"A loud siren| burns"},
        {u"Stop.| Go.", u"Stop!| Go!"},
        {u"the |fire is hot", u"the |loud siren is hot"},
        {u"the fire |is hot", u"the loud siren |is hot"},
        {u"fight a| fire", u"fight a| loud siren"},
        {u"call the fire|", u"call the fire service|"},
        {u"fire fire| fire fire", u"blaze blaze| blaze blaze"},
        {u"We recieve| it", u"We | it"},
        {u"|fire", u"|blaze"},
        {u"a fire|", u"a blaze|"},
        {u"a fire. |", u"a blaze. |"},
        {u"fire|", u"|"},
        {u"|", u"|"}};
    for (auto [before, now] : cases) {
        const std::string name = unicode::toUtf8(before);
        const auto place = static_cast<int>(before.find('|'));
        const std::u16string expected = now;
        std::erase(before, '|'), std::erase(now, '|');
        now.insert(samePlace(before, place, now), 1, '|');
        EXPECT_EQ(unicode::toUtf8(now), unicode::toUtf8(expected)) << name;
    }
}
