// What the page templates do with their own lists: counting, removing single items.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "document/Project.h"
#include "document/pages/SubtitleLines.h"

using testing::ElementsAre;

namespace {

template <class Records, class Member>
auto column(const Records& records, Member member) {
    std::vector<std::remove_cvref_t<decltype((*records.begin()).*member)>> values;
    for (const auto& record : records) values.push_back(record.*member);
    return values;
}

}  // namespace

TEST(PageLists, ADeletedJukeboxItemTakesItsPicturesAlong) {
    Records<JUKEBOXItemRecord> items{{.iOwner = 1, .iOrder = 3, .stPath = "c"},
                                     {.iOwner = 1, .iOrder = 2, .stPath = "b"},
                                     {.iOwner = 2, .iOrder = 4, .stPath = "other page"},
                                     {.iOwner = 1, .iOrder = 1, .stPath = "a"}};
    Records<JUKEBOXPictureRecord> pictures{{.iOwner = 4, .stImageFile = "of a"},
                                           {.iOwner = 2, .iOrder = 1},
                                           {.iOwner = 1, .stImageFile = "of c"},
                                           {.iOwner = 2, .iOrder = 2}};
    modPage_JUKEBOX::DoSingleDeleteSUB_JUKEBOX(2, items, pictures);
    EXPECT_THAT(column(items, &JUKEBOXItemRecord::stPath), ElementsAre("c", "other page", "a"));
    EXPECT_THAT(column(items, &JUKEBOXItemRecord::iOrder), ElementsAre(2, 4, 1));
    EXPECT_THAT(column(pictures, &JUKEBOXPictureRecord::stImageFile), ElementsAre("of a", "of c"));
    EXPECT_THAT(column(pictures, &JUKEBOXPictureRecord::iOwner), ElementsAre(3, 1));
}

TEST(PageLists, TimelineEventsAreNumberedByPosition) {
    Records<TIMELINEItemRecord> events{
        {.iOrder = 9, .dblPosition = 75, .iMediaType = TIMELINE_VIDEO, .stMediaSource = "film.flv"},
        {.iOrder = 9, .dblPosition = 10, .stTitle = "Start"}};
    for (TIMELINEItemRecord& event : events) event.iOwner = 1;
    events.append({.iOwner = 2, .iOrder = 7, .dblPosition = 20});
    modPage_TIMELINE::DoSingleAddSUB_TIMELINE(1, {.dblPosition = 40.5, .iMediaType = TIMELINE_IMAGE}, events);

    const auto rows = modPage_TIMELINE::ListOutSubs_TIMELINE(1, events);
    EXPECT_THAT(column(rows, &modPage_TIMELINE::EventRow::event), ElementsAre(2, 4, 1));
    EXPECT_THAT(column(rows, &modPage_TIMELINE::EventRow::position), ElementsAre("10", "40.5", "75"));
    EXPECT_THAT(column(rows, &modPage_TIMELINE::EventRow::media), ElementsAre("[ NONE ]", "Image", "Local FLV"));
    EXPECT_THAT(column(events, &TIMELINEItemRecord::iOrder), ElementsAre(3, 1, 7, 2));

    modPage_TIMELINE::DoSingleDeleteSUB_TIMELINE(2, events);
    EXPECT_THAT(column(events, &TIMELINEItemRecord::iOrder), ElementsAre(2, 7, 1));
}

TEST(PageLists, QuizResultsPagesWithoutARecordGetOne) {
    Records<QUIZRESULTSRecord> records{{.iPageIndex = 5, .stTextFull = "kept"}};
    modPage_QUIZRESULTS::HardDisk_FileGet_QUIZRESULTS_GetMissing({2, 5, 7}, records);
    EXPECT_THAT(column(records, &QUIZRESULTSRecord::iPageIndex), ElementsAre(5, 2, 7));
    EXPECT_EQ(records[1].stTextFull, "kept");
}

TEST(SubtitleLines, TypographicSignsBecomePlainOnes) {
    EXPECT_EQ(modVersion6::gASCII_ExtendClean("\x82\x91\x92\x93\x94\x96\x97\xA0\xAD \xE9\x92"), ",''\"\"-- - \xE9'");
}
