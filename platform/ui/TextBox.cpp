#include "platform/ui/TextBox.h"

#include <QApplication>
#include <QKeyEvent>
#include <QMimeData>
#include <QScopedValueRollback>
#include <QTextDocument>
#include <QValidator>
#include <algorithm>
#include <limits>
#include <utility>

#include "platform/files/Files.h"
#include "platform/ui/Text.h"

namespace ui {
namespace {

// The code of the character that a key stands for, 0 for a key without one.
int characterCode(const QKeyEvent& event) {
    const bool letter = event.key() >= Qt::Key_A && event.key() <= Qt::Key_Z;
    if (letter && event.modifiers() == Qt::ControlModifier) return event.key() - Qt::Key_A + 1;
    if (event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter) return '\r';
    if (event.key() == Qt::Key_Delete || event.text().isEmpty()) return 0;
    return static_cast<unsigned char>(fromQt(event.text()).front());
}

// Asks the box's handler; true when it swallowed the key.
template <class Box>
bool swallows(Box& box, const QKeyEvent& event) {
    int code = characterCode(event);
    if (code == 0) return false;
    emit box.keyPress(code);
    return code == 0;
}

class FirstClick : public QObject {
  public:
    explicit FirstClick(QLineEdit* box) : QObject(box), box_(box) {
        box->installEventFilter(this);
        connect(qApp, &QApplication::focusChanged, this, [this] { isNext_ = true; });
    }

    bool eventFilter(QObject*, QEvent* event) override {
        if (event->type() != QEvent::MouseButtonRelease || !box_->isEnabled() ||
            static_cast<QMouseEvent*>(event)->button() != Qt::LeftButton || !std::exchange(isNext_, false)) {
            return false;
        }
        box_->event(event);  // first, since it copies a selection over what a middle click would paste
        if (!box_->hasSelectedText()) box_->selectAll();
        return true;
    }

  private:
    QLineEdit* box_;
    bool isNext_ = true;  // since the keyboard came here, or back to this window
};

}  // namespace

// Stands where text comes in by key, paste, drop or input method. Text that the program sets passes as it is.
//
// A validator that mends the text costs the box its undo history. So an edit with something to replace is refused
// whole, which puts text and selection back, and what may come in of it follows as an edit of its own.
class TextBox::Admission : public QValidator {
  public:
    explicit Admission(TextBox* box) : QValidator(box), box_(box) {
        connect(box, &QLineEdit::textChanged, this, [this](const QString& text) { former_ = text; });
    }

    State validate(QString& input, int& position) const override {
        if (box_->setting_) return Acceptable;
        const QString upToCaret = input.left(position);
        const auto same = std::ranges::mismatch(upToCaret, former_).in1 - upToCaret.begin();
        if (oneLine(upToCaret.mid(same)) == upToCaret.mid(same)) return Acceptable;
        QMetaObject::invokeMethod(
            box_, [=, this, former = former_] { insertKept(upToCaret, former); }, Qt::QueuedConnection);
        return Invalid;
    }

  private:
    QString oneLine(const QString& typed) const {
        QString kept = box_->holdsAnyLetter_ ? typed : admitted(typed, box_);
        return kept.replace("\r\n", " ").replace('\n', ' ').replace('\r', ' ');
    }
    void insertKept(const QString& upToCaret, const QString& former) const {
        if (former != former_) return;
        const int start = box_->hasSelectedText() ? box_->selectionStart() : box_->cursorPosition();
        const QString kept = oneLine(upToCaret.mid(start));
        if (!kept.isEmpty()) box_->insert(kept);
    }

    TextBox* box_;
    QString former_;  // the text before the edit
};

TextBox::TextBox(QWidget* parent) : QLineEdit(parent) {
    setMaxLength(std::numeric_limits<int>::max());
    setValidator(new Admission(this));
    connect(this, &QLineEdit::textChanged, this, [this] {
        if (setting_) setCursorPosition(0);
        const QScopedValueRollback ended(setting_, false);
        emit changed();
    });
}

std::string TextBox::text() const {
    return holdsPath_ ? typedPath(QLineEdit::text()) : fromQt(QLineEdit::text());
}

void TextBox::setText(std::string_view text) {
    const QString shown = holdsPath_ ? readable(files::shown(text)) : toQt(text);
    if (shown == QLineEdit::text()) return;
    const QScopedValueRollback started(setting_, true);
    QLineEdit::setText(shown);
}

void TextBox::forgetEdits() {
    QLineEdit::setText(QLineEdit::text());
    setCursorPosition(0);
}

void TextBox::keyPressEvent(QKeyEvent* event) {
    if (!swallows(*this, *event)) QLineEdit::keyPressEvent(event);
}

void firstClickSelects(QLineEdit* box) {
    new FirstClick(box);
}

TextArea::TextArea(QWidget* parent) : QPlainTextEdit(parent) {
    setTabChangesFocus(true);
    connect(this, &QPlainTextEdit::textChanged, this, [this] {
        if (setting_) return;
        std::string typed = typedText();
        if (typed == text_) return;
        text_ = std::move(typed);
        emit changed();
    });
}

void TextArea::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    {
        const QScopedValueRollback started(setting_, true);
        setPlainText(shownLines(text));
    }
    emit changed();
}

// The document's plain text would turn protected blanks into common ones.
std::string TextArea::typedText() const {
    return fromQt(
        document()->toRawText().replace(QChar::ParagraphSeparator, "\r\n").replace(QChar::LineSeparator, "\r\n"));
}

void TextArea::keyPressEvent(QKeyEvent* event) {
    if (swallows(*this, *event)) return;
    const QString text = admitted(event->text(), this);
    QKeyEvent kept(event->type(), event->key(), event->modifiers(), text);
    QPlainTextEdit::keyPressEvent(&kept);
    event->setAccepted(kept.isAccepted());  // Escape goes on to the dialog
}

void TextArea::inputMethodEvent(QInputMethodEvent* event) {
    QInputMethodEvent kept(event->preeditString(), event->attributes());
    kept.setCommitString(admitted(event->commitString(), this), event->replacementStart(), event->replacementLength());
    QPlainTextEdit::inputMethodEvent(&kept);
}

void TextArea::insertFromMimeData(const QMimeData* source) {
    QMimeData kept;
    kept.setText(admitted(source->text(), this));
    QPlainTextEdit::insertFromMimeData(&kept);
}

}  // namespace ui
