// The text of a box as its host reads it, and the way between its positions and those of the document.
#pragma once

#include <QString>
#include <optional>
#include <vector>

#include "platform/rtf/RichText.h"

class QTextDocument;

// How a link reads: with its target behind byte 22, or as "< caption >" with byte 20 and its number before the ">".
enum class LinksAs { Targets, Labels };

class HostText {
  public:
    HostText(const QTextDocument& document, LinksAs links);

    const QString& text() const { return text_; }
    int length() const { return static_cast<int>(text_.size()); }
    // As RichText::find. What only a label shows is not found.
    int find(const QString& wanted, int start, int end, int options) const;

    // A range that lies in the caption or in the target of one link. The number of a label is no part of the link.
    struct InLink {
        int link;  // where the link begins in the document
        int offset;
        bool isTarget;
    };
    std::optional<InLink> inLink(int start, int length) const;

    int toText(int position) const;
    int toDocument(int position) const;

  private:
    // Text that counts alike in both, or a link.
    struct Stretch {
        int inDocument, length;
        int inText, textLength;
        int caption, captionLength;  // within the stretch's text
    };
    // The last one that begins at the position or before it.
    const Stretch& stretchAt(int Stretch::*begin, int position) const;

    QString text_;
    std::vector<Stretch> stretches_;
};

// Text that came from a host: a label of a link becomes that link again.
RichText fromHost(const QString& text, const richtext::Format& format, const QTextDocument& document);
