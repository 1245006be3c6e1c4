// The one way between the program's text (Windows-1252) and the widgets' text.
#pragma once

#include <QString>
#include <string>
#include <string_view>

class QWidget;

namespace ui {

QString toQt(std::string_view text);
// What Windows-1252 does not hold becomes "?".
std::string fromQt(const QString& text);
// Text that shows its lines: CR, LF and CR LF all end one.
QString shownLines(std::string_view text);
// The same for text that the user only reads: file names in it show the characters that a program path cannot hold.
QString readable(std::string_view text);
// The program path of a path that the user typed, without the blanks around it.
std::string typedPath(const QString& typed);

// For a tool tip, which would take a file name such as "<b>.png" for markup.
QString asHint(const QString& text);

// What a text box lets in of a text that the user typed or pasted. A "?" stands for each character that it
// cannot hold, since a text with a gap may read well and be wrong, and a tip at the box says so. Control characters but
// tabs and line ends stay out.
QString admitted(const QString& typed, QWidget* box);

}  // namespace ui
