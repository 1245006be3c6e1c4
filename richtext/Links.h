// What the targets of links mean, and what the dialogs let in.
#pragma once

#include <QString>
#include <string>

namespace Declares {

// The kinds of links, as the dialogs and the events of the box number them.
enum { kIncludedFile, kFile, kWebsite, kEmail };

// Takes the backslashes of a network path for those of a file only when they are doubled.
int LinkKind(const QString& target);
// The kind of a target as links hold it.
int kindOf(const QString& target);
// As the user reads it: a path in the form of the machine.
QString shownTarget(const QString& target);
// The tip for a link.
QString LinkDescription(const QString& target);

bool ValidateWebAddress(const QString& text);
bool ValidateEmail(const QString& text);

// Opens the target with the program that the machine has for it.
void followLink(const QString& target, const std::string& includedFolder);

}  // namespace Declares
