// The members of a box by their dispatch identifiers and event numbers, for hosts that bind late. The program does not.
#pragma once

#include <QVariant>
#include <functional>

class fernBox;

namespace members {

constexpr int kFirstProperty = 0x68030000;

// Mixed formatting is a value that is null. An identifier that no member has, and writing what can only be read, raise
// error 5.
QVariant get(fernBox& box, int identifier);
void put(fernBox& box, int identifier, const QVariant& value);
// Arguments may be left out at the end. `find` writes the end of the search into its third one.
QVariant call(fernBox& box, int identifier, QVariantList& arguments);

// Hands on each event with its number and arguments.
using Sink = std::function<void(int event, const QVariantList& arguments)>;
void listen(fernBox& box, const Sink& sink);

// The identifier of a property.
int identifierOf(const QString& property);

}  // namespace members
