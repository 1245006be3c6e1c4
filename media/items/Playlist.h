// The playlist of a jukebox as the editor lists and changes it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "document/pages/Jukebox.h"

// One item with its pictures, while dialogs work on it.
struct JukeboxItem {
    JUKEBOXItemRecord item;
    Records<JUKEBOXPictureRecord> pictures;

    bool operator==(const JukeboxItem&) const = default;
};

struct JukeboxSize {
    const char* stShape;
    const char* stSize;
    Integer iHeight, iWidth;
};
// The formats of a player. Nothing reads them: a jukebox page sizes its player itself.
inline constexpr JukeboxSize garrJukeboxSizes[] = {
    {"4:3", "320 x 240", 240, 320}, {"3:2", "360 x 240", 240, 360}, {"16:9", "360 x 302.5", 302, 360}};

namespace modPage_JUKEBOX {

// The position in the list of the item with that order number; 0 without one.
int findinsub_jukebox(int owner, int order, const Records<JUKEBOXItemRecord>& items);

struct PlaylistRow {
    std::string text;
    std::string kind;

    bool operator==(const PlaylistRow&) const = default;
};
// The items 1, 2, … of a page, up to the first number that none has.
std::vector<PlaylistRow> DoPopSub_JUKEBOX(int owner, const Records<JUKEBOXItemRecord>& items);

JukeboxItem itemAt(int position, const Records<JUKEBOXItemRecord>& items,
                   const Records<JUKEBOXPictureRecord>& pictures);
// Replaces the item at a position, which keeps its place in the playlist; position 0 adds one behind the page's last.
void storeItem(JukeboxItem edited, int owner, int position, Records<JUKEBOXItemRecord>& items,
               Records<JUKEBOXPictureRecord>& pictures);

// Numbers the pictures of one podcast by their times, from 1. Of those with the same time the first comes last; one
// with a negative time gets 0 and is never shown.
void gJukebox_OrderPictures(Records<JUKEBOXPictureRecord>& pictures);
// The time of a picture as the user typed it: digits only, none for 0. Nothing for any other text.
std::optional<Long> typedSeconds(const std::string& typed);

}  // namespace modPage_JUKEBOX
