// The font of a rich text on its way to HTML: the tables at the start of the text, and what its control words choose.
#pragma once

#include <deque>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "platform/rtf/RtfTokens.h"

class TextFont {
  public:
    // The size is given in points, the colour as "#" and six digits.
    TextFont(int defaultSize, std::string_view defaultColour);

    void readFontTable(RtfTokens& tokens);
    void readColourTable(RtfTokens& tokens);
    bool hasOtherCharacterSets() const { return hasOtherSets_; }

    // A number without an entry in its table changes nothing. Colour 0 is the one that the text has by itself.
    void setFace(int number);
    void setColour(int number);
    void setSize(int halfPoints);
    void reset();
    // Gives the text a colour of its own, were it only the default one.
    void keepColour();

    // The opening tag, "" for text that looks like the page around it. Face and size come from the course's style
    // sheets: all that a text of another face or size gets is its colour.
    std::string_view MakeFontTag() const;

  private:
    std::set<int> faces_;  // the numbers of the font table
    // By colour number; 0 is the default colour. They stay in their place, so that others can hold views of them.
    std::deque<std::string> tags_;
    int defaultSize_;
    bool hasOtherSets_ = false;  // than the Western one

    std::optional<int> colour_;
    bool hasFace_ = false;
    bool hasSize_ = false;
};
