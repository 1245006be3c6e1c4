// The shape of a hot spot as a project stores it: "rect:30,45,120,230", the two attributes of an area of an image map.
#pragma once

#include <optional>
#include <string_view>

struct AreaString {
    std::string_view shape, coordinates;

    // Nothing for a text without a colon. Neither half is checked.
    static std::optional<AreaString> of(std::string_view area) {
        const std::size_t colon = area.find(':');
        if (colon == std::string_view::npos) return {};
        return AreaString{area.substr(0, colon), area.substr(colon + 1)};
    }
};
