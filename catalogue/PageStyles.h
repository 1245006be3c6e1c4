// The choices that the page panels offer: colours, display styles, boards, orientations and picture effects.
#pragma once

#include <array>
#include <string_view>

#include "platform/Numbers.h"

struct NamedColour {
    std::string_view stHtmlColour;
    std::string_view stName;
};
inline constexpr std::array<NamedColour, 7> garrColours{{{"#9ECFED", "Blue"},
                                                         {"#9EC", "Green"},
                                                         {"#EE0000", "Red"},
                                                         {"#DC143C", "Crimson"},
                                                         {"#BF3EFF", "Purple"},
                                                         {"#FFF", "White"},
                                                         {"#D6D6D6", "Grey"}}};

struct DisplayStyle {
    std::string_view stName;
    std::string_view stDescription;
};
inline constexpr std::array<DisplayStyle, 3> garrHotTextStyles{{{"Standard", "Text is displayed on click"},
                                                                {"Whimsy", "Text moves into position"},
                                                                {"Slider", "Accordion style display"}}};
inline constexpr std::array<DisplayStyle, 3> garrClickGraphicStyles{
    {{"Standard - right", "Clicking on image hotspots shows text in the side panel to the right of the image."},
     {"Standard - left", "Clicking on image hotspots shows text in the side panel to the left of the image."},
     {"Overlay", "Clicking on image hotspots shows text in a popup overlay."}}};

// Given in turn to the items of a timeline's player list.
inline constexpr std::array<std::string_view, 7> garrColourCodes{"0xF00000", "0x00F000", "0xF06060", "0x0000F0",
                                                                 "0xF0F000", "0x303030", "0x00F0F0"};

struct Board {
    std::string_view stCaption;
    std::string_view stClassName;
    bool bBorderless;
};
inline constexpr std::array<Board, 9> garrBoards{{{"White", "boardwhite", false},
                                                  {"Black", "boardblack", false},
                                                  {"Blue", "boardblue", false},
                                                  {"Corkboard", "corkboard", false},
                                                  {"Bubbles", "bubbles", true},
                                                  {"Dots", "dots", true},
                                                  {"Grass", "grass", true},
                                                  {"Leopard Print", "leopard", true},
                                                  {"Marble", "marble", true}}};

// Where text and picture stand on a page; the position is the code that a page record stores.
inline constexpr std::array<std::string_view, 9> garrPageOrientations{
    "Text on Left",      "Text on Right",      "Text on Bottom",
    "Text on Top",       "Text Wrap Right",    "Text Wrap Left",
    "Text Overlay Left", "Text Overlay Right", "Text Overlay Full Width"};

// How a picture comes into view; the row is the effect number that a picture stores, 0 for none.
struct ImageEffect {
    std::string_view stLabel;
    std::string_view stCode;
};
inline constexpr std::array<ImageEffect, 11> garrImageEffects{{{"<No Effect Selected>", ""},
                                                               {"Swirl In", "swirl-in"},
                                                               {"Swirl-Out", "swirl-out"},
                                                               {"Line Down", "line-dn"},
                                                               {"Pixelate", "pixel"},
                                                               {"Fade In", "slow-fade"},
                                                               {"Slide from Left", "move"},
                                                               {"Slide from Right", "move-right"},
                                                               {"Stairs", "stairs"},
                                                               {"Blinds", "blinds"},
                                                               {"Rain", "rain"}}};
