// The pictures of a button design: what a folder of buttons brings to a project's images\system folder.
#pragma once

#include <array>
#include <string>
#include <string_view>

struct DesignFileEntry {
    std::string_view stFile;
    bool bRollover = false;  // a second picture shows the button under the pointer
    bool bOptional = false;  // where it is missing, another picture stands in
};

inline constexpr std::array<DesignFileEntry, 22> garrDesignFiles{{
    // the bar below the page
    {"exit.png", true},
    {"home.png", true},
    {"menu.png"},
    {"print.png", true},
    {"glossary.png", true},
    {"help.png", true},
    {"tools.png", true},
    {"back.png"},
    {"next.png"},
    {"backs.png", true, true},
    {"backp.png", true, true},
    {"nextp.png", true, true},
    {"nexts.png", true, true},
    // questions
    {"btn_ok.png", true},
    {"btn_ok_large.png", true},
    {"btn_reset.png", true},
    {"btn_vma.png", true},
    {"btn_vmya.png", true},
    {"radio_n.png", false, true},
    {"radio_d.png", false, true},
    {"sq_radio_n.png", false, true},
    {"sq_radio_d.png", false, true},
}};

namespace modThemes {

// The name of the picture under the pointer: "btn_ok.png" gives "btn_ok_rollover.png", a name without a dot "".
std::string gThemes_Designs_Check_Rollover(const DesignFileEntry& file);

}  // namespace modThemes
