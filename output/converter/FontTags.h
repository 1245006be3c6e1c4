// Bold, italic, underline and colours of a converted text as style classes, in place of the tags of the converter.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "platform/Records.h"

struct ColourClass {
    std::string Colour;  // "#" and six digits, as the text gives them
    std::string ClassName;

    bool operator==(const ColourClass&) const = default;
};

// In the order in which they were met.
class ColourClasses {
  public:
    const Records<ColourClass>& list() const { return list_; }
    // A new colour joins the list.
    const std::string& classOf(const std::string& colour);

  private:
    Records<ColourClass> list_;
    std::unordered_map<std::string, int> positions_;
};

// The text colours met in a build, from which the course's colour style sheet is written. The builder empties the list.
inline ColourClasses garrColourClasses;

namespace modHTMLParse {

// Every tag but those for bold, italic, underline and fonts stays as it is.
std::string clean_fonttags(std::string_view html, ColourClasses& colours);
// The class name of a colour; a new colour joins the list.
std::string add_colour(ColourClasses& colours, std::string_view colour);

}  // namespace modHTMLParse
