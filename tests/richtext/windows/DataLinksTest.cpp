#include "richtext/DataLinks.h"

#include <gtest/gtest.h>

TEST(DataLinks, KeepsWholeLinksOnly) {
    DataLinks links;
    links.addLink(1, "one", "1.pdf");
    links.addLink(2, "", "2.pdf");
    links.addLink(0, "zero", "0.pdf");
    links.addLink(3, "three", "3.pdf");
    EXPECT_EQ(links.getCount(), 2);
    EXPECT_EQ(links.getCaption(1), "three");
    EXPECT_EQ(links.getURL(2), "");
    EXPECT_EQ(links.popLink(), (dataLink{1, "one", "1.pdf"}));
    EXPECT_EQ(links.popLink().Location, 3);
    EXPECT_FALSE(links.hasMore());
    links.initialize();
    EXPECT_EQ(links.getCount(), 0);
}
