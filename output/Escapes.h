// Texts on their way into an output file: one function for each place, so that no text can end its place early.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace modPage {

// Into a double-quoted HTML attribute. Blanks at both ends go.
std::string gWriteOutTagText(std::string_view text);
// Line breaks of a plain text as those of a web page.
std::string gWriteHTML_DoLineBreaks(std::string_view text);

}  // namespace modPage

namespace modRTF2HTML3 {

// Into a double-quoted script string. A line break becomes a blank.
std::string EscapeForJavaScript(std::string_view text);

}  // namespace modRTF2HTML3

namespace escapes {

// Into a single-quoted HTML attribute. Blanks at both ends go.
std::string singleQuotedAttribute(std::string_view text);
// Into a single-quoted script string. A line break becomes a blank.
std::string singleQuotedScript(std::string_view text);
// Into an address: these characters, and all but ASCII, become "%" and their codes.
std::string percentCodes(std::string_view utf8, std::string_view characters = {});
// The same for the name of a file.
std::string inAddress(std::string_view fileName, std::string_view characters);
// The same with all that would end an attribute, a script string or the address's path.
std::string fileAddress(std::string_view fileName);
// Into an element or an attribute of an XML file; the result is plain ASCII, right in any encoding.
std::string xml(std::string_view text);
// Into the title element, where no markup works.
std::string windowTitle(std::string_view text);
// Into an HTML element. HTML tags and comments that the designer typed work as such; every other "<" is shown, and so
// is a tag that lacks the partner it needs.
std::string elementText(std::string_view text);
// The same in two steps for a text that tags of the program cut into runs: first each run, then the whole, with the
// places of the brackets that the first step has left.
std::string typedTags(std::string_view run);
std::string withoutLoneTags(std::string_view html, const std::vector<std::size_t>& typedBrackets);
void findBrackets(std::string_view html, std::size_t from, std::vector<std::size_t>& places);

}  // namespace escapes
