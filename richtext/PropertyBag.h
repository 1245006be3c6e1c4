// What a container keeps of a box from one run to the next, by the names that it knows. Nothing in the program uses it.
#pragma once

#include <QVariantMap>

class fernBox;

namespace propertybag {

// For a box that is new to its container.
void InitProperties(fernBox& box);
// Leaves out a value that the box does not take, and tells the user at the end.
void ReadProperties(fernBox& box, const QVariantMap& saved);
QVariantMap WriteProperties(fernBox& box);

}  // namespace propertybag
