#include "media/items/Subtitles.h"

#include "pagetypes/MediaLists.h"

using modTranscript::validate_subtitles;

TEST(Subtitles, TheFirstWrongLineIsNamed) {
    const std::string format = "Line 1: Invalid Subtitle Timestamp Format", times = "Line 1: Times not recognised.";
    const std::pair<std::string, std::string> cases[] = {
        {"[ 00:00:05.000 ] a] b\r\n[00:00:05.0   ]\r\n[0 0:0:5.1 ]c", ""},
        {"[ 0:0:1.050 ] a\r\n[ 0:0:1.1 ] b\r\n[ 0:0:1.100 ] c\r\n[ 0:0:61.9 ] d\r\n[ :01:02. ] e", ""},
        {"[ 0:0:1.5 ] a\r\n  \r\n[ 0:0:1.499 ] b\r\nc", "Line 3: Times out of sequence."},
        {"[ 1:0:0.0 ] a\r\n[ 0:59:59.0 ] b", "Line 2: Times out of sequence."},
        {" [ 00:00:01.000 ] a", "Line 1: Invalid Start of Subtitle Timestamp"},
        {"[ 00:00:01.000] a", format},
        {"[ 00: 00:01.000 ] a", format},
        {"[ 00:00:01 ] a", format},
        {"[\t00:00:01.000 ] a", format},
        {"[ 00:00:01.000 ] a [music]", format},
        {"[ 00:01", format},
        {"[ 00:00:01.000 ", format},
        {"[ 10:00:00.000 ] a", times},
        {"[ 0:547:00.000 ] a", times},
        {"[ 0:0:" + std::string(400, '9') + ".0 ] a", times}};
    for (const auto& [subtitles, reason] : cases) EXPECT_EQ(validate_subtitles(subtitles, true), reason) << subtitles;
}

TEST(Subtitles, NoneAreWrongOnlyWhenSomeAreRequired) {
    EXPECT_EQ(validate_subtitles(" \r\n", false), "");
    EXPECT_EQ(validate_subtitles(" \r\n", true), "No caption informtion entered.");
}

TEST(Subtitles, ALineThatPassesIsPublishedAtItsTime) {
    const std::pair<std::string, std::string> cases[] = {
        {"[00:00:05.1 ]a", "00:00:05.100"}, {"[ :01:02. ]a", "00:01:02.000"}, {"[ 0 1::.123456  ]a", "01:00:00.123"}};
    for (const auto& [line, time] : cases) {
        EXPECT_EQ(validate_subtitles(line, true), "");
        EXPECT_THAT(modPage_JUKEBOX::subs2caption(line),
                    testing::Contains(testing::HasSubstr("begin=\"" + time + "\">a<")));
    }
}
