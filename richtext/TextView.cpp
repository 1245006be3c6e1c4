#include "richtext/TextView.h"

#include <QAbstractTextDocumentLayout>
#include <QApplication>
#include <QHelpEvent>
#include <QPainter>
#include <QScopedValueRollback>
#include <QScrollBar>
#include <QToolTip>
#include <algorithm>
#include <unordered_map>

#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/ui/Form.h"
#include "platform/ui/Text.h"
#include "richtext/Clipboard.h"
#include "richtext/HostText.h"
#include "richtext/Links.h"

using richtext::Piece;

namespace {

class LinksByNumber {
  public:
    explicit LinksByNumber(const std::vector<Piece>& links) {
        for (const Piece& link : links) links_[link.link] = &link;
    }
    const Piece* find(int number) const {
        const auto link = links_.find(number);
        return link == links_.end() ? nullptr : link->second;
    }

  private:
    std::unordered_map<int, const Piece*> links_;
};

// A text keeps its sizes, which are small ones, but its usual one is shown as large as the desktop's letters.
void enlargeWithDesktop(QTextEdit& view) {
    constexpr double kUsualPoints = 8.5, kInchesPerMetre = 39.37;
    const double zoom = QApplication::font().pointSizeF() / kUsualPoints;
    if (zoom <= 1) return;
    static QImage measure(1, 1, QImage::Format_RGB32);
    measure.setDotsPerMeterX(qRound(view.logicalDpiX() * zoom * kInchesPerMetre));
    measure.setDotsPerMeterY(qRound(view.logicalDpiY() * zoom * kInchesPerMetre));
    view.document()->documentLayout()->setPaintDevice(&measure);
}

}  // namespace

TextView::TextView(QWidget* parent) : QTextEdit(parent), labels_(new LinkLabels(this)) {
    richtext::prepare(*document());
    enlargeWithDesktop(*this);
    setBulletIndent(0);
    // The colours of a text are made for a light page, also on a dark desktop.
    QPalette page = palette();
    page.setColor(QPalette::Text, Qt::black);
    setPalette(page);
    setTabChangesFocus(true);
    setTabStopDistance(720 / ui::kTwipsPerPixel);  // as in every reader of RTF
    connect(document(), &QTextDocument::contentsChanged, this, [this] {
        changed_ = true;
        if (!editing_) emit edited();
    });
    connect(this, &QTextEdit::cursorPositionChanged, this, &TextView::leaveLink);
    connect(this, &QTextEdit::cursorPositionChanged, this, &TextView::selected);
    connect(this, &QTextEdit::selectionChanged, this, &TextView::selected);
    connect(this, &QTextEdit::currentCharFormatChanged, this, &TextView::selected);
}

void TextView::load(const RichText& text) {
    const QScopedValueRollback quiet(editing_, true);
    document()->setUndoRedoEnabled(false);
    // A whole new text is laid out as far as it shows, the rest later; an inserted one all at once. The empty box in
    // between is not laid out at all: it would take the scroll bar away, and every change of that costs a layout.
    document()->setLayoutEnabled(false);
    document()->clear();
    QTextCursor cursor(document());
    richtext::insert(cursor, text);
    setTextCursor(QTextCursor(document()));
    document()->setLayoutEnabled(true);
    document()->setUndoRedoEnabled(true);
    verticalScrollBar()->setValue(0);
}

void TextView::insert(const RichText& text) {
    QTextCursor cursor = textCursor();
    richtext::endUndoStep(*document());
    richtext::insert(cursor, text);
    richtext::endUndoStep(*document());
    setTextCursor(cursor);
    leaveLink();
}

RichText TextView::selection() const {
    const HostText positions(*document(), LinksAs::Targets);
    const int start = positions.toText(textCursor().selectionStart());
    return richtext::read(*document()).range(start, positions.toText(textCursor().selectionEnd()) - start);
}

void TextView::select(int start, int end) {
    QTextCursor cursor(document());
    cursor.setPosition(start);
    cursor.setPosition(end, QTextCursor::KeepAnchor);
    setTextCursor(cursor);
}

bool TextView::fits() const {
    return (maxLength_ == 0 || document()->characterCount() - 1 <= maxLength_) &&
           (multiLine_ || document()->blockCount() == 1);
}

void TextView::edit(const std::function<void()>& work, int reach) {
    if (editing_) return work();
    changed_ = false;
    {
        const QScopedValueRollback started(editing_, true);
        const std::vector<Piece> before = richtext::links(*document());
        const QTextCursor cursor = textCursor();
        const auto isNear = [&](const Piece& link) {
            return link.position < cursor.selectionEnd() + reach && link.end() > cursor.selectionStart() - reach;
        };
        // What may have to be taken back is a step of its own.
        const bool isLimited = maxLength_ > 0 || !multiLine_;
        apart_ = isLimited || cursor.hasSelection() || std::any_of(before.begin(), before.end(), isNear);
        if (apart_) richtext::endUndoStep(*document());
        work();
        if (apart_) {
            ensureCursorVisible();
            leaveLink();
        }
        if (changed_ && !fits()) takeBack();
        if (changed_ && !before.empty()) askAboutLostLinks(before);
    }
    if (changed_) emit edited();
}

// While an edit block is open, the lines on the screen are still those of the former text, and whatever looks for the
// caret in them reads past the end of a shorter one. So only a cursor works in the block, never the view itself.
void TextView::inOneStep(const std::function<void(QTextCursor&)>& change) {
    QTextCursor cursor = textCursor();
    cursor.beginEditBlock();
    change(cursor);
    cursor.endEditBlock();
    setTextCursor(cursor);
}

// Undoes the last edit for good.
void TextView::takeBack() {
    undo();
    document()->clearUndoRedoStacks(QTextDocument::RedoStack);
}

// --- Links ---------------------------------------------------------------------------------------------------------

std::optional<Piece> TextView::linkAround(int position) const {
    std::optional<Piece> link;
    for (const Piece& piece : richtext::pieces(document()->findBlock(position))) {
        if (piece.link > 0 && piece.position <= position && position <= piece.end()) link = piece;
    }
    return link;
}

int TextView::positionAt(QPoint place) const {
    const QPoint scrolled(horizontalScrollBar()->value(), verticalScrollBar()->value());
    return document()->documentLayout()->hitTest(place + scrolled, Qt::ExactHit);
}

std::optional<Piece> TextView::linkAt(QPoint place) const {
    const int position = positionAt(place);
    return position < 0 ? std::nullopt : linkAround(position);
}

void TextView::changeTarget(const Piece& link, const QString& target) {
    QTextCharFormat change;
    change.setAnchorHref(target);
    richtext::cursorOver(link, *document()).mergeCharFormat(change);
}

void TextView::unlink(const Piece& link) {
    QTextCursor cursor = richtext::cursorOver(link, *document());
    if (link.text.isEmpty()) return cursor.removeSelectedText();  // the object that stands for a link without a caption
    cursor.setCharFormat(richtext::unlinked(link.format));
}

// A link is lost when it is gone or its caption is another one. What is left of it becomes ordinary text.
void TextView::askAboutLostLinks(const std::vector<Piece>& before) {
    if (unguarded_ || document()->isEmpty()) return;
    const std::vector<Piece> now = richtext::links(*document());
    const LinksByNumber former(before);
    const LinksByNumber present(now);
    const auto isSame = [](const Piece& one, const Piece& other) {
        return one.text == other.text && one.target() == other.target();
    };
    std::vector<Piece> lost;
    std::copy_if(before.begin(), before.end(), std::back_inserter(lost), [&](const Piece& link) {
        if (const Piece* still = present.find(link.link)) return !isSame(link, *still);
        return std::none_of(now.begin(), now.end(), [&](const Piece& other) {  // one that was moved has a new number
            return !former.find(other.link) && isSame(link, other);
        });
    });
    if (lost.empty()) return;
    // The user who cut a link knows that it goes.
    const std::vector<richtext::Link> cut = clipboard::links();
    std::string captions;
    for (const Piece& link : lost) {
        const bool isCut = std::any_of(cut.begin(), cut.end(), [&](const richtext::Link& other) {
            return other.caption == link.text.toStdU16String() && other.target == link.target().toStdU16String();
        });
        if (!isCut) captions += "\r\n" + ui::fromQt(link.text);
    }
    const std::string question = "You have removed a link, do you wish to do this?" + captions;
    if (!captions.empty() && !questions::confirm(question, "Link Removal")) return takeBack();
    QTextCursor rest = textCursor();
    rest.joinPreviousEditBlock();
    const LinksByNumber gone(lost);
    for (auto link = now.rbegin(); link != now.rend(); ++link) {
        if (gone.find(link->link)) unlink(*link);
    }
    rest.endEditBlock();
}

// What is typed at the edge of a link is none of it.
QTextCharFormat TextView::typedAt(int position, const QTextCharFormat& format) const {
    const std::optional<Piece> link = linkAround(position);
    const bool isInside = link && link->position < position && position < link->end();
    return isInside ? format : richtext::unlinked(format);
}

// The toolbar shows how the next character will look.
void TextView::leaveLink() {
    const QTextCursor cursor = textCursor();
    if (cursor.hasSelection() || !richtext::isOfLink(currentCharFormat())) return;
    const QTextCharFormat next = typedAt(cursor.position(), currentCharFormat());
    if (!richtext::isOfLink(next)) setCurrentCharFormat(next);
}

// --- Clipboard, pointer and painting -------------------------------------------------------------------------------

QMimeData* TextView::createMimeDataFromSelection() const {
    return clipboard::write(selection(), textCursor()).release();
}

bool TextView::canInsertFromMimeData(const QMimeData* source) const {
    return source->hasText() || source->hasHtml() || clipboard::holdsPicture(*source);
}

std::optional<RichText> TextView::insertable(const QMimeData& source) const {
    std::optional<RichText> text = clipboard::read(source, *document());
    if (!text || text->length() == 0) {
        const auto format = richtext::formatOf(richtext::unlinked(currentCharFormat()), *document());
        text = RichText::fromText(source.text().toStdU16String(), format);
    }
    const auto refuse = [](const std::string& what) {
        questions::ask({"Could not paste, as the Clipboard contains a " + text::lower(what),
                        "Clipboard Contains a " + what, questions::Buttons::Ok, questions::Icon::Information});
        return std::nullopt;
    };
    if (text->length() == 0 && clipboard::holdsPicture(source)) return refuse("Picture");
    const auto isInTable = [](const richtext::Paragraph& paragraph) { return paragraph.cell > 0; };
    if (std::any_of(text->paragraphs.begin(), text->paragraphs.end(), isInTable)) return refuse("Table");
    return text;
}

void TextView::insertFromMimeData(const QMimeData* source) {
    if (isReadOnly()) return;
    const std::optional<RichText> text = insertable(*source);
    if (!text) return;
    if (text->text().find(u"__") == std::u16string::npos) leaveMarks(true);
    edit([&] { insert(*text); });
    ensureCursorVisible();
}

// What is moved leaves its old place first, so it must be known before whether the new one takes it.
void TextView::dropEvent(QDropEvent* event) {
    if (insertable(*event->mimeData())) return edit([&] { QTextEdit::dropEvent(event); });
    event->setDropAction(Qt::IgnoreAction);
    QDragLeaveEvent noDrop;
    dragLeaveEvent(&noDrop);
}

// Beside the text Qt selects the last word of the line, and what is typed next would replace it.
void TextView::mouseDoubleClickEvent(QMouseEvent* event) {
    QTextEdit::mouseDoubleClickEvent(event);
    if (positionAt(event->pos()) < 0) setTextCursor(cursorForPosition(event->pos()));
}

// Only scrolls. A zoom would change the font that the text takes as its own.
void TextView::wheelEvent(QWheelEvent* event) {
    QAbstractScrollArea::wheelEvent(event);
}

bool TextView::viewportEvent(QEvent* event) {
    if (event->type() != QEvent::ToolTip) return QTextEdit::viewportEvent(event);
    const auto* help = static_cast<QHelpEvent*>(event);
    const std::optional<Piece> link = linkAt(help->pos());
    const QString tip = labels_->isVisible() && link ? Declares::LinkDescription(link->target()) : QString();
    QToolTip::showText(help->globalPos(), tip.isEmpty() ? tip : "<span>" + tip.toHtmlEscaped() + "</span>", this);
    return true;
}

void TextView::paintEvent(QPaintEvent* event) {
    if (labels_->isVisible()) {
        QPainter painter(viewport());
        labels_->paint(painter);
    }
    QTextEdit::paintEvent(event);
}
