#include "richtext/LinkLabels.h"

#include <QAbstractTextDocumentLayout>
#include <QPainter>
#include <QScrollBar>
#include <QTextEdit>
#include <QTextLayout>

#include "platform/ui/Colours.h"
#include "richtext/Document.h"

namespace {

constexpr double kBracketWidth = 3;
constexpr double kRoom = kBracketWidth + 1;

void paintLabel(QPainter& painter, const QRectF& caption, bool begins, bool ends) {
    const double left = caption.left() - (begins ? kBracketWidth : 0);
    const double right = caption.right() + (ends ? kBracketWidth : 0);
    const double middle = caption.center().y();
    const QPolygonF before = {caption.topLeft(), {left, middle}, caption.bottomLeft()};
    const QPolygonF behind = {caption.topRight(), {right, middle}, caption.bottomRight()};
    QColor colour = ui::colour(richtext::kLinkColour);
    painter.setPen(Qt::NoPen);
    colour.setAlphaF(0.12F);
    painter.setBrush(colour);
    painter.drawPolygon(before + QPolygonF(behind.rbegin(), behind.rend()));
    colour.setAlphaF(0.7F);
    painter.setPen(colour);
    if (begins) painter.drawPolyline(before);
    if (ends) painter.drawPolyline(behind);
}

// Asks only the lines that are to be seen for places in them: each answer costs as much as drawing the line.
void paintLabel(QPainter& painter, const richtext::Piece& link, const QTextBlock& block, const QRectF& seen) {
    const int first = link.position - block.position();
    const int end = link.end() - block.position();
    const QTextLayout& layout = *block.layout();
    for (int i = layout.lineForTextPosition(first).lineNumber(); i < layout.lineCount(); ++i) {
        const QTextLine line = layout.lineAt(i);
        const int from = std::max(first, line.textStart());
        const int to = std::min(end, line.textStart() + line.textLength());
        if (from >= to || line.y() > seen.bottom()) return;
        if (line.y() + line.height() < seen.top()) continue;
        const double left = line.cursorToX(from);
        const double room = to == end ? kRoom : 0;
        const QRectF caption(left, line.y(), line.cursorToX(to) - room - left, line.height());
        paintLabel(painter, caption.translated(-seen.topLeft()), from == first, to == end);
    }
}

}  // namespace

LinkLabels::LinkLabels(QTextEdit* view) : QSyntaxHighlighter(static_cast<QObject*>(view)), view_(view) {}

void LinkLabels::setVisible(bool visible) {
    if (visible == isVisible()) return;
    setDocument(visible ? view_->document() : nullptr);
    if (visible) rehighlight();
    view_->viewport()->update();
}

void LinkLabels::highlightBlock(const QString&) {
    QTextCharFormat wide;
    wide.setFontLetterSpacingType(QFont::AbsoluteSpacing);
    wide.setFontLetterSpacing(kRoom);
    const int start = currentBlock().position();
    for (const richtext::Piece& piece : richtext::pieces(currentBlock())) {
        if (piece.link == 0) continue;
        if (piece.position > start) setFormat(piece.position - start - 1, 1, wide);
        setFormat(piece.end() - start - 1, 1, wide);
    }
}

void LinkLabels::paint(QPainter& painter) const {
    const QAbstractTextDocumentLayout* layout = view_->document()->documentLayout();
    const QPointF scrolled(view_->horizontalScrollBar()->value(), view_->verticalScrollBar()->value());
    const QRectF seen(scrolled, view_->viewport()->size());
    painter.setRenderHint(QPainter::Antialiasing);
    // For a point above the first line, a text that is not laid out to its end answers with a place far down.
    const QPoint top(0, static_cast<int>(std::max(view_->document()->documentMargin() + 1 - scrolled.y(), 0.0)));
    for (QTextBlock block = view_->cursorForPosition(top).block(); block.isValid(); block = block.next()) {
        const QRectF room = layout->blockBoundingRect(block);
        if (room.top() > seen.bottom()) break;
        for (const richtext::Piece& piece : richtext::pieces(block)) {
            if (piece.link > 0) paintLabel(painter, piece, block, seen.translated(-room.topLeft()));
        }
    }
}
