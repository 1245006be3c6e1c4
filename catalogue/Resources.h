// The system files: what the images\system folder of every project holds, whichever design the project has.
#pragma once

#include <array>
#include <string>
#include <string_view>

struct ResourceEntry {
    std::string_view stFile;  // the name in the program's folder "system"; without its ending where bJpgOrGif is set
    int iCode;
    bool bJpgOrGif = false;  // the file may lie there as ".jpg" or as ".gif"
};

// The one file that may be missing: not every design tiles the ground around the page.
inline constexpr int kBackgroundTile = 48;

inline constexpr std::array<ResourceEntry, 39> garrResources{{
    // pages of every kind
    {"space.gif", 10},
    {"blank.gif", 11},
    {"loader.htm", 12},
    {"brisa5.ico", 13},
    {"bullet.png", 14},
    {"get_flash_player.gif", 15},
    // the list of sections on the home page
    {"front_empty.gif", 16},
    {"front_half.gif", 17},
    {"front_full.gif", 18},
    {"menuback1.gif", 19},
    {"menuback2.gif", 20},
    {"menuback3.gif", 21},
    {"backgroundicon.gif", 22},
    // the panel of colour schemes and text sizes
    {"accessibility_bg_left.gif", 23},
    {"accessibility_bg_body.gif", 24},
    {"info.png", 25},
    {"cancelbw.png", 26},
    {"mag_minus.png", 27},
    {"mag_plus.png", 28},
    // the marks of a question's choices, for button designs that bring none of their own
    {"radio_n.png", 29},
    {"radio_d.png", 30},
    {"sq_radio_n.png", 31},
    {"sq_radio_d.png", 32},
    // drag and drop
    {"dd_back1.jpg", 33},
    {"dd_back2.jpg", 34},
    {"dd_right.jpg", 35},
    {"dd_wrong.jpg", 36},
    {"dd_target.jpg", 37},
    // video
    {"small_video.jpg", 38},
    {"playf1.jpg", 39},
    {"playf2.jpg", 40},
    {"pausef1.jpg", 41},
    {"pausef2.jpg", 42},
    {"stopf1.jpg", 43},
    {"stopf2.jpg", 44},
    // the ground of the page
    {"backgroundtop", 45, true},
    {"backgroundrepeat", 46, true},
    {"backgroundbottom", 47, true},
    {"backgroundtile", kBackgroundTile, true},
}};

// The name under which a folder holds the file, "" when it is missing there.
std::string nameIn(const std::string& folder, const ResourceEntry& entry);
