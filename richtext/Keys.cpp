// What the user types.
#include <QKeyEvent>
#include <QRegularExpression>
#include <algorithm>
#include <array>

#include "richtext/TextView.h"

namespace {

bool isReturn(const QKeyEvent& event) {
    return event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter;
}

// Ctrl with Alt is another name for AltGr, which writes characters.
bool writes(const QKeyEvent& event) {
    const Qt::KeyboardModifiers modifiers = event.modifiers() & ~Qt::ShiftModifier;
    return modifiers != Qt::ControlModifier && !event.text().isEmpty() && event.text().front().isPrint();
}

}  // namespace

TextView::Command TextView::commandOf(const QKeyEvent& event) const {
    static const std::array<std::pair<QKeyCombination, Command>, 6> kCommands = {{
        {Qt::CTRL | Qt::Key_Z, &TextView::undo},
        {Qt::CTRL | Qt::Key_Y, &TextView::redo},
        {Qt::CTRL | Qt::SHIFT | Qt::Key_Z, &TextView::redo},
        {Qt::CTRL | Qt::Key_B, &TextView::toggleBold},
        {Qt::CTRL | Qt::Key_I, &TextView::toggleItalic},
        {Qt::CTRL | Qt::Key_U, &TextView::toggleUnderline},
    }};
    if (isReadOnly()) return nullptr;
    // In an empty paragraph with a bullet, Enter ends the list.
    const bool isEmpty = !textCursor().hasSelection() && textCursor().block().length() == 1;
    if (isReturn(event) && isEmpty && commonBullet() == true) return &TextView::toggleBullets;
    for (const auto& [keys, command] : kCommands) {
        if (event.keyCombination() == keys) return command;
    }
    return nullptr;
}

bool TextView::event(QEvent* event) {
    // These keys are the text's own, whatever the menus of the window use them for.
    if (event->type() == QEvent::ShortcutOverride && commandOf(*static_cast<QKeyEvent*>(event))) {
        event->accept();
        return true;
    }
    if (event->type() == QEvent::FocusOut) richtext::endUndoStep(*document());
    return QTextEdit::event(event);
}

void TextView::keyPressEvent(QKeyEvent* event) {
    if (isReadOnly()) return QTextEdit::keyPressEvent(event);
    if (const Command command = commandOf(*event)) {
        (this->*command)();
        emit selected();  // the selection looks different now
        return;
    }
    const bool isText = writes(*event);
    // No paragraph has several lines, so Shift makes no difference to Enter.
    QKeyEvent ending(event->type(), event->key(), Qt::NoModifier, event->text());
    // Keys that delete take the character beside the caret, with Ctrl a word.
    const int reach = isText ? 0 : event->modifiers() & Qt::ControlModifier ? 100 : 1;
    const auto press = [&] {
        if (apart_ && makeChangeOf(*event)) return event->accept();
        if (isText) leaveLink();
        QTextEdit::keyPressEvent(isReturn(*event) ? &ending : event);
    };
    const bool isDeletion = isReturn(*event) || event->key() == Qt::Key_Backspace || event->key() == Qt::Key_Delete ||
                            event->matches(QKeySequence::Cut);
    // Whoever begins with a mark types the others along.
    if ((isText && !event->text().startsWith('_')) || isDeletion) leaveMarks(isText);
    edit(press, reach);
}

// For the keys of which Qt makes no single edit block. False for the others.
bool TextView::makeChangeOf(const QKeyEvent& event) {
    const QTextCursor caret = textCursor();
    const bool isBackspace = event.key() == Qt::Key_Backspace && !(event.modifiers() & ~Qt::ShiftModifier);
    if (writes(event)) {
        type(event.text());
    } else if (isReturn(event) && caret.hasSelection()) {
        type("\n");
    } else if (isBackspace && !caret.atBlockStart()) {  // there it takes a bullet away first
        inOneStep(&QTextCursor::deletePreviousChar);
    } else if (event.matches(QKeySequence::Delete)) {
        inOneStep(&QTextCursor::deleteChar);
    } else {
        return false;
    }
    return true;
}

QTextCursor TextView::missingWord() const {
    // The keys that select a word take the blank behind it, too.
    static const QRegularExpression kMarked("\\s*(__.*?__)\\s*", QRegularExpression::DotMatchesEverythingOption);
    QTextCursor word = textCursor();
    for (const QRegularExpressionMatch& marked : kMarked.globalMatch(toPlainText())) {
        if (marked.capturedStart() > word.selectionStart() || marked.capturedEnd() < word.selectionEnd()) continue;
        word.setPosition(marked.capturedStart(1));
        word.setPosition(marked.capturedEnd(1), QTextCursor::KeepAnchor);
        return word;
    }
    return {};
}

// What replaces a missing word stands between its marks. A deletion takes both of them or none.
void TextView::leaveMarks(bool replaces) {
    const QTextCursor selected = textCursor();
    if (!keepsMarks_ || !selected.hasSelection()) return;
    const QTextCursor word = missingWord();
    if (word.isNull() || (!replaces && selected.selectedText().contains(word.selectedText()))) return;
    const int start = std::max(selected.selectionStart(), word.selectionStart() + 2);
    const int end = std::min(selected.selectionEnd(), word.selectionEnd() - 2);
    if (start < end || (replaces && start == end)) select(start, end);
}

// What is typed looks like the text that it replaces.
void TextView::type(const QString& text) {
    inOneStep([&](QTextCursor& cursor) {
        QTextCursor first = cursor;
        if (cursor.hasSelection()) first.setPosition(cursor.selectionStart() + 1);
        const QTextCharFormat format = first.charFormat();
        richtext::removeSelection(cursor);
        cursor.setCharFormat(typedAt(cursor.position(), format));
        cursor.insertText(text);
    });
}

void TextView::inputMethodEvent(QInputMethodEvent* event) {
    const QString typed = event->commitString() + event->preeditString();
    if (!typed.isEmpty() && !typed.startsWith('_')) leaveMarks(true);
    const bool onlyAdds = event->replacementStart() == 0 && event->replacementLength() == 0;
    edit([&] {
        if (isReadOnly() || event->commitString().isEmpty() || !onlyAdds) return QTextEdit::inputMethodEvent(event);
        // The unfinished text goes, the finished one is typed, and the next unfinished one stands behind it.
        QInputMethodEvent ended, next(event->preeditString(), event->attributes());
        QTextEdit::inputMethodEvent(&ended);
        type(event->commitString());
        QTextEdit::inputMethodEvent(&next);
    });
}
