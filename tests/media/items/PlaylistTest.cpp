#include "media/items/Playlist.h"

using namespace modPage_JUKEBOX;

namespace {

const std::string kCatalogueCode = "<embed src=\"http://www.brisa.example/CVTV/videos/a.flv\"/>";

JUKEBOXItemRecord podcast(Integer owner, Integer order, const std::string& file) {
    return {owner, order, JUKEBOX_PODCAST, file};
}

}  // namespace

TEST(Playlist, NamesEveryKindOfItem) {
    const std::pair<JUKEBOXItemRecord, PlaylistRow> cases[] = {
        {podcast(1, 1, "a.mp3"), {"a.mp3", "Podcast"}},
        {{1, 1, JUKEBOX_VIDEO, "a.flv"}, {"a.flv", "Local FLV"}},
        {{1, 1, JUKEBOX_VIDEO, kCatalogueCode}, {"CV Embed Video", "CVTV Video"}},
        {{1, 1, JUKEBOX_VIDEO, kCatalogueCode + "<param name=\"kq_title\" value=\"Ladders\"/>"},
         {"Ladders", "CVTV Video"}},
        {{1, 1, JUKEBOX_VIDEO, kCatalogueCode, "", "", "", " Tip "}, {"Tip (CV Embed Video)", "CVTV Video"}},
        {{1, 1, JUKEBOX_EMBED, "<a>"}, {"<a>", "Embed"}},
        {{1, 1, 7, "a"}, {"a", "[UNKNOWN]"}}};
    for (const auto& [item, row] : cases) EXPECT_EQ(DoPopSub_JUKEBOX(1, {item}), std::vector{row}) << row.text;
}

TEST(Playlist, EndsAtTheFirstMissingNumber) {
    Records<JUKEBOXItemRecord> items{podcast(2, 3, "x"), podcast(1, 5, "e"), podcast(1, 2, "b"), podcast(1, 1, "a")};
    EXPECT_EQ(DoPopSub_JUKEBOX(1, items), (std::vector<PlaylistRow>{{"a", "Podcast"}, {"b", "Podcast"}}));
    EXPECT_EQ(findinsub_jukebox(1, 2, items), 3);
    EXPECT_EQ(findinsub_jukebox(1, 3, items), 0);

    Records<JUKEBOXPictureRecord> pictures;
    storeItem({}, 1, 0, items, pictures);
    storeItem({}, 3, 0, items, pictures);
    EXPECT_EQ(findinsub_jukebox(1, 6, items), 5);
    EXPECT_EQ(findinsub_jukebox(3, 1, items), 6);
}

TEST(Playlist, AnEditedItemKeepsItsPlaceAndEveryItemItsPictures) {
    Records<JUKEBOXItemRecord> items{podcast(1, 1, "a"), podcast(1, 2, "b"), podcast(1, 3, "c"), podcast(2, 2, "x")};
    Records<JUKEBOXPictureRecord> pictures{{3, 1, 0, "c1"}, {2, 1, 0, "b1"}, {1, 1, 0, "a1"}, {2, 2, 9, "b2"}};
    JukeboxItem edited = itemAt(2, items, pictures);
    edited.item.stPath = "new";
    edited.pictures.remove(2);
    storeItem(edited, 1, 2, items, pictures);
    EXPECT_EQ(items, (Records<JUKEBOXItemRecord>{podcast(1, 1, "a"), podcast(1, 3, "c"), podcast(2, 2, "x"),
                                                 podcast(1, 2, "new")}));
    EXPECT_EQ(pictures, (Records<JUKEBOXPictureRecord>{{2, 1, 0, "c1"}, {1, 1, 0, "a1"}, {4, 1, 0, "b1"}}));
}

TEST(Playlist, PicturesAreNumberedByTheirTimes) {
    const std::pair<std::vector<Long>, std::vector<int>> cases[] = {
        {{}, {}}, {{30, 10, 20}, {3, 1, 2}}, {{5, 5, 9, 5, 0}, {4, 2, 5, 3, 1}}, {{2147483647, -1, 0}, {2, 0, 1}}};
    for (const auto& [times, expected] : cases) {
        Records<JUKEBOXPictureRecord> pictures;
        for (const Long time : times) pictures.append({1, 7, time});
        gJukebox_OrderPictures(pictures);
        std::vector<int> orders;
        for (const JUKEBOXPictureRecord& picture : pictures) orders.push_back(picture.iOrder);
        EXPECT_EQ(orders, expected);
    }
}
