// Two readers that say what a person sees of a text: one for RTF in the form of the rich-text box, one for the HTML of
// a page. They share no code with the program, so that a test can hold the one against the other.
#pragma once

#include <map>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

struct VisibleCharacter {
    char32_t character = 0;
    bool startsWord = true;  // white space or a line end stands before it
    bool bold = false;
    bool italic = false;
    bool strike = false;
    bool underline = false;  // not compared in a link, and neither is the colour: a link has its own look
    char script = ' ';       // '^' or '_'
    std::string colour;
    std::string alignment = "left";
    int item = 0;  // of a list, counted from 1 through the text
    std::string link;

    bool operator==(const VisibleCharacter&) const = default;
};
std::ostream& operator<<(std::ostream& out, const VisibleCharacter& character);

using VisibleText = std::vector<VisibleCharacter>;

VisibleText readRtf(std::string_view rtf, const std::string& defaultColour);

// Fails with an exception on a tag that is unknown, unclosed or closed in the wrong order. `colourClasses` holds the
// colour of each style class.
VisibleText readHtml(std::string_view html, const std::string& defaultColour,
                     const std::map<std::string, std::string>& colourClasses = {});
