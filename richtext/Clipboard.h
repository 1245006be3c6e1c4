// Text on its way to and from other boxes and other programs.
#pragma once

#include <QMimeData>
#include <memory>
#include <optional>
#include <vector>

#include "platform/rtf/RichText.h"

class QTextCursor;
class QTextDocument;

namespace clipboard {

// Our own form, RTF and HTML for other programs, and plain text.
std::unique_ptr<QMimeData> write(const RichText& text, const QTextCursor& selection);

// The formatted text, as far as a box can hold it and in the font of its document; nothing when there is none.
std::optional<RichText> read(const QMimeData& data, const QTextDocument& document);
bool holdsPicture(const QMimeData& data);
// The links of the text that was copied or cut last.
std::vector<richtext::Link> links();

}  // namespace clipboard
