#include "editor/windows/Keyboard.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QScrollBar>
#include <QTextBlock>
#include <QTextEdit>
#include <algorithm>

#include "editor/words/SamePlace.h"

namespace {

using PutBack = std::function<void()>;

int samePlace(const QString& before, int place, const QString& now) {
    return ::samePlace(before.toStdU16String(), place, now.toStdU16String());
}

// A box that shows the same text as before is left alone, with its selection.
PutBack caretOf(QLineEdit& box) {
    return [&box, text = box.text(), place = box.cursorPosition()] {
        const int now = samePlace(text, place, box.text());
        if (now != box.cursorPosition()) box.setCursorPosition(now);
    };
}

// Words are replaced within their paragraph.
template <class Box>
PutBack caretOf(Box& box) {
    const QTextCursor caret = box.textCursor();
    return [&box, text = caret.block().text(), paragraph = caret.blockNumber(), place = caret.positionInBlock(),
            scrolled = box.verticalScrollBar()->value()] {
        const QTextBlock now = box.document()->findBlockByNumber(std::min(paragraph, box.document()->blockCount() - 1));
        const int position = now.position() + samePlace(text, place, now.text());
        QTextCursor moved = box.textCursor();
        if (position == moved.position()) return;
        moved.setPosition(position);
        box.setTextCursor(moved);
        box.verticalScrollBar()->setValue(scrolled);
    };
}

PutBack caretIn(QWidget* box) {
    if (auto* const line = qobject_cast<QLineEdit*>(box)) return caretOf(*line);
    if (auto* const text = qobject_cast<QTextEdit*>(box)) return caretOf(*text);
    if (auto* const text = qobject_cast<QPlainTextEdit*>(box)) return caretOf(*text);
    return [] {};
}

bool types(const QEvent& event) {
    if (event.type() == QEvent::InputMethod) {
        return !static_cast<const QInputMethodEvent&>(event).commitString().isEmpty();
    }
    return event.type() == QEvent::KeyPress && !static_cast<const QKeyEvent&>(event).text().isEmpty();
}

}  // namespace

Keyboard::Keyboard(QWidget& window, QScrollArea& editing, QWidget& preview)
    : window_(window), editing_(editing), preview_(preview) {
    window_.installEventFilter(this);
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget* former, QWidget* now) {
        if (editing_.isAncestorOf(former)) former->removeEventFilter(this);
        if (editing_.isAncestorOf(now)) now->installEventFilter(this);
    });
}

void Keyboard::enter(QWidget& part) {
    for (QWidget* box : part.findChildren<QWidget*>()) {
        const bool takesText = box->testAttribute(Qt::WA_InputMethodEnabled);
        if (!takesText || !box->isVisible() || !box->isEnabled()) continue;
        box->setFocus(Qt::MouseFocusReason);
        if (auto* const line = qobject_cast<QLineEdit*>(box)) line->end(false);
        if (auto* const text = qobject_cast<QTextEdit*>(box)) {
            const int scrolled = text->verticalScrollBar()->value();
            text->moveCursor(QTextCursor::End);
            text->verticalScrollBar()->setValue(scrolled);  // a long text is read from its beginning
        }
        return;
    }
}

void Keyboard::stay(QWidget* box, const std::function<void()>& showTexts) {
    const PutBack putBack = caretIn(box);
    showTexts();
    putBack();
}

bool Keyboard::leaveTab() {
    QWidget* const box = current();
    if (editing_.isAncestorOf(box)) leftAt_ = box;
    return editing_.isAncestorOf(box) || preview_.isAncestorOf(box);
}

void Keyboard::enterTab() {
    if (!preview_.isHidden()) return preview_.setFocus();
    if (editing_.isAncestorOf(current())) return;
    leftAt_ ? leftAt_->setFocus() : enter(editing_);
}

bool Keyboard::eventFilter(QObject* target, QEvent* event) {
    if (target != &window_) {
        if (types(*event)) editing_.ensureWidgetVisible(current());
    } else if (event->type() == QEvent::Hide) {
        // A maximised window that gets its former size back is hidden for a moment, and Qt would let the keyboard go on
        // to the next control.
        QWidget* const box = QApplication::focusWidget();
        hiddenAt_ = window_.isAncestorOf(box) ? box : nullptr;
    } else if (event->type() == QEvent::Show && hiddenAt_) {
        hiddenAt_->setFocus();
    }
    return false;
}
