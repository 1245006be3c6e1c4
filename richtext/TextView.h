// The text that the user edits. It keeps the links whole: what is typed at the edge of a link is none of it, and no
// link goes without the user's consent.
#pragma once

#include <QTextEdit>
#include <functional>
#include <optional>

#include "richtext/Document.h"
#include "richtext/LinkLabels.h"

class TextView : public QTextEdit {
    Q_OBJECT
  public:
    explicit TextView(QWidget* parent = nullptr);

    // A new text; what came before can't be undone.
    void load(const RichText& text);
    // Puts the text in place of the selection.
    void insert(const RichText& text);
    RichText selection() const;
    void select(int start, int end);
    // Runs an edit of the user, and sees to the links. `reach` tells how far from the selection it may go. The work
    // makes its change as one edit block of its own, where there is a selection or a link to lose.
    void edit(const std::function<void()>& work, int reach = 0);

    // Edits that make the text longer, or of more than one line, are taken back. 0 stands for any length.
    void setMaxLength(int length) { maxLength_ = length; }
    void setMultiLine(bool multiLine) { multiLine_ = multiLine; }
    // For a text with missing words: their marks ("__") stay around what replaces them.
    void keepMarks(bool keep) { keepsMarks_ = keep; }
    // To be called before the selection is replaced or deleted, but not where the new text brings marks of its own.
    void leaveMarks(bool replaces);
    // The one that the selection lies in, with its marks; null for other text.
    QTextCursor missingWord() const;
    // In pixels; 0 for the usual one.
    void setBulletIndent(int width) { document()->setIndentWidth(width > 0 ? width : 24); }

    // --- Links
    // Shows them as labels, with the target as a tip.
    void showLabels(bool labels) { labels_->setVisible(labels); }
    // Lets edits change captions and remove links without a question.
    void leaveLinksUnguarded(bool unguarded) { unguarded_ = unguarded; }
    // The link that the position is in, or at the edge of; between two links the second.
    std::optional<richtext::Piece> linkAround(int position) const;
    std::optional<richtext::Piece> linkAtCaret() const { return linkAround(textCursor().selectionStart()); }
    void changeTarget(const richtext::Piece& link, const QString& target);
    // Leaves the caption as ordinary text.
    void unlink(const richtext::Piece& link);

    // --- How the selection looks, or what is typed next. Nothing stands for "mixed".
    template <class T>
    std::optional<T> common(T richtext::Format::*part) const {
        const std::vector<richtext::Format> formats = selectedFormats();
        for (const richtext::Format& format : formats) {
            if (format.*part != formats.front().*part) return {};
        }
        return formats.front().*part;
    }
    std::optional<bool> commonBullet() const;
    // A link becomes bold or italic as a whole, and keeps the rest of its look.
    void setBold(bool bold);
    void setItalic(bool italic);
    void setUnderline(bool underline);
    void setColour(int colour);
    void setFontName(const QString& name);
    void setPointSize(double points);
    void setBullets(bool bullets);
    // A mixed selection loses the look first.
    void toggleBold() { setBold(!common(&richtext::Format::bold).value_or(true)); }
    void toggleItalic() { setItalic(!common(&richtext::Format::italic).value_or(true)); }
    void toggleUnderline() { setUnderline(!common(&richtext::Format::underline).value_or(true)); }
    void toggleBullets() { setBullets(!commonBullet().value_or(true)); }

    // The font of text without one of its own; the whole text takes it.
    void setStandardFont(const QFont& font);

  signals:
    void edited();
    // Another selection, or another look of what is typed next.
    void selected();

  protected:
    void keyPressEvent(QKeyEvent* event) override;
    void inputMethodEvent(QInputMethodEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void dropEvent(QDropEvent* event) override;
    bool event(QEvent* event) override;
    bool viewportEvent(QEvent* event) override;
    void paintEvent(QPaintEvent* event) override;

    QMimeData* createMimeDataFromSelection() const override;
    bool canInsertFromMimeData(const QMimeData* source) const override;
    void insertFromMimeData(const QMimeData* source) override;
    // Nothing, and the user is told, when the text cannot take it.
    std::optional<RichText> insertable(const QMimeData& source) const;

  private:
    using Command = void (TextView::*)();
    Command commandOf(const QKeyEvent& event) const;

    bool fits() const;
    void takeBack();
    void askAboutLostLinks(const std::vector<richtext::Piece>& before);
    void leaveLink();
    QTextCharFormat typedAt(int position, const QTextCharFormat& format) const;
    void inOneStep(const std::function<void(QTextCursor&)>& change);
    void type(const QString& text);
    bool makeChangeOf(const QKeyEvent& event);
    int positionAt(QPoint place) const;  // -1 beside the text
    std::optional<richtext::Piece> linkAt(QPoint place) const;

    std::vector<richtext::Format> selectedFormats() const;
    std::vector<QTextBlock> selectedParagraphs() const;
    enum class Links { Change, Keep };
    void changeFormat(const QTextCharFormat& change, Links links);

    LinkLabels* labels_;
    bool unguarded_ = false;
    bool editing_ = false;
    bool changed_ = false;
    bool apart_ = false;  // the running edit may have to be taken back
    int maxLength_ = 0;
    bool multiLine_ = true;
    bool keepsMarks_ = false;
};
