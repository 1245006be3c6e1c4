// Bold, italic, underline and colours of a converted text as style classes, in place of the tags of the converter.
#pragma once

#include <string>
#include <string_view>

#include "platform/Records.h"

struct ColourClass {
    std::string Colour;  // "#" and six digits, as the text gives them
    std::string ClassName;

    bool operator==(const ColourClass&) const = default;
};

// The text colours met in a build, from which the course's colour style sheet is written. The builder empties the list.
inline Records<ColourClass> garrColourClasses;

namespace modHTMLParse {

// Every tag but those for bold, italic, underline and fonts stays as it is.
std::string clean_fonttags(std::string_view html, Records<ColourClass>& colours);
// The class name of a colour; a new colour joins the list.
std::string add_colour(Records<ColourClass>& colours, std::string_view colour);

}  // namespace modHTMLParse
