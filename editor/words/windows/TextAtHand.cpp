#include "editor/words/windows/TextAtHand.h"

#include <QTimer>
#include <utility>

QTextCursor DocumentPlaces::cursorOver(TextRange range) const {
    QTextCursor cursor(&document_);
    cursor.setPosition(positions_.toDocument(range.start));
    cursor.setPosition(positions_.toDocument(range.start + range.length), QTextCursor::KeepAnchor);
    return cursor;
}

TextAtHand::TextAtHand() {
    setLocked(true);
    box().setAccessibleName("Text");
    // The keyboard is nearly always elsewhere, and the selection is what the user has to see.
    QPalette colours = box().palette();
    for (const QPalette::ColorRole role : {QPalette::Highlight, QPalette::HighlightedText}) {
        colours.setColor(QPalette::Inactive, role, colours.color(QPalette::Active, role));
    }
    box().setPalette(colours);
}

void TextAtHand::point(const EditedText& text, TextRange range) {
    if (std::string now = text.shown().toRtf(); now != loaded_) {
        setTextRTF(now);
        loaded_ = std::move(now);
    }
    box().setTextCursor(DocumentPlaces(*this).cursorOver(text.shown(range)));
    bringIntoView();
}

QSize TextAtHand::sizeHint() const {
    return {80 * fontMetrics().averageCharWidth(), lines_ * fontMetrics().height()};
}

void TextAtHand::resizeEvent(QResizeEvent* event) {
    fernBox::resizeEvent(event);
    bringIntoView();
}

void TextAtHand::showEvent(QShowEvent* event) {
    fernBox::showEvent(event);
    bringIntoView();
}

// Once the lines have found their places.
void TextAtHand::bringIntoView() {
    QTimer::singleShot(0, &box(), &QTextEdit::ensureCursorVisible);
}
