// The three views of a box's text.
#pragma once

#include <array>

#include "platform/Numbers.h"

// The numbers by which hosts know the views.
enum View { kPreview, kEditView, kLinksView };

struct ViewLook {
    const char* title;
    const char* description;  // begins with the title
    int tab;
    Long colour;
    Long titleColour;
};

constexpr std::array<ViewLook, 3> kViews = {{
    {"Preview", "Preview: View your text and links as a whole. Text and links are uneditable.", 3, 0x7C0044, 0x000000},
    {"Edit View", "Edit View: View and edit your text without links, links are uneditable.", 1, 0x0000FF, 0x0000FF},
    {"Links View", "Links View: View your text with editable links, your text is uneditable.", 2, 0xFF0000, 0xFF0000},
}};
