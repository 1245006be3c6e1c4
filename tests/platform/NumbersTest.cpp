#include "platform/Numbers.h"

#include <gtest/gtest.h>

#include "platform/Errors.h"
#include "platform/Records.h"

TEST(Numbers, HalvesRoundToTheEvenNeighbour) {
    EXPECT_EQ(number::toInteger(2.5), 2);
    EXPECT_EQ(number::toInteger(3.5), 4);
    EXPECT_EQ(number::toInteger(-0.5), 0);
}

TEST(Numbers, NarrowingRefusesWhatDoesNotFit) {
    EXPECT_EQ(number::toInteger(-32768), -32768);
    EXPECT_THROW(number::toInteger(32768), RuntimeError);
    EXPECT_THROW(number::toLong(3e9), RuntimeError);
}

TEST(Numbers, TextsAndNumbers) {
    EXPECT_EQ(number::parse(" 12.5 "), 12.5);
    EXPECT_EQ(number::parse("+3"), 3);
    for (const char* text : {"", " ", "12a", "abc", "inf", "nan", "+-1"}) EXPECT_FALSE(number::parse(text)) << text;
    EXPECT_EQ(number::leading("2_4"), 2);
    EXPECT_EQ(number::leading("x2"), 0);
    EXPECT_EQ(number::toText(313.5), "313.5");
    EXPECT_EQ(number::toText(320), "320");
    EXPECT_EQ(number::toText(-0.0), "0");
}

TEST(Records, PositionsCountFromOneAndAreChecked) {
    Records<int> records{10, 20, 30};
    EXPECT_EQ(records.upperBound(), 3);
    EXPECT_EQ(records[1], 10);
    EXPECT_THROW(records[0], RuntimeError);
    EXPECT_THROW(records[4], RuntimeError);
    records.remove(1, 2);
    EXPECT_EQ(records, (Records<int>{30}));
    EXPECT_THROW(records.remove(2), RuntimeError);
    EXPECT_EQ((Records<int, 0>{7}).upperBound(), 0);
}
