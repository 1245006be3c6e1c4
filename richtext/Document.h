// The way between rich text and the document that the user edits.
#pragma once

#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>
#include <vector>

#include "platform/rtf/RichText.h"

namespace richtext {

// A stretch of a paragraph that looks alike, or a whole link. In the document a link is its caption, whose characters
// know the target and the link's number; a link without a caption is an object of no width.
struct Piece {
    int position;
    int length;
    QString text;  // of a link the caption
    QTextCharFormat format;
    int link;  // its number, 0 for other text

    int end() const { return position + length; }
    QString target() const { return format.anchorHref(); }
};
std::vector<Piece> pieces(const QTextBlock& paragraph);
bool isOfLink(const QTextCharFormat& format);
QTextCursor cursorOver(const Piece& piece, QTextDocument& document);
// In the order of the document.
std::vector<Piece> links(const QTextDocument& document);

// The paragraphs of the text. The empty one that every table has before it is none of them.
std::vector<QTextBlock> paragraphs(const QTextDocument& document);

RichText read(const QTextDocument& document);
// RTF or plain text in the face and size of the document.
RichText fromRtf(const std::string& rtf, const QTextDocument& document);
RichText inFontOf(RichText text, const QTextDocument& document);
void removeSelection(QTextCursor& cursor);
// Puts the text in place of the selection, and the cursor behind it. Links get new numbers.
void insert(QTextCursor& cursor, const RichText& text);
// What is typed next is undone apart from what came before.
void endUndoStep(QTextDocument& document);

QTextCharFormat characterFormat(const Format& format);
// What the document leaves out is as in its default font.
Format formatOf(const QTextCharFormat& format, const QTextDocument& document);
// The same look for text that is no link.
QTextCharFormat unlinked(QTextCharFormat format);
// Makes the links of a web page links of ours; those that would show nothing or lead nowhere become text.
void adoptLinks(QTextDocument& page);

void setBullet(const QTextBlock& paragraph, bool bullet);

// Lets the document lay out links without a caption.
void prepare(QTextDocument& document);

}  // namespace richtext
