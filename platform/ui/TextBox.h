// Boxes for plain text. They hold Windows-1252 and let the user type nothing else.
#pragma once

#include <QLineEdit>
#include <QPlainTextEdit>
#include <string>
#include <string_view>

namespace ui {

// One line.
class TextBox : public QLineEdit {
    Q_OBJECT
  public:
    explicit TextBox(QWidget* parent = nullptr);

    std::string text() const;
    // Raises `changed` at once when the text is another one, and shows its beginning.
    void setText(std::string_view text);
    // Undo and Redo have nothing to do afterwards. Setting the same text again leaves them as they are.
    void forgetEdits();

    // Lets in every letter. text() holds those of Windows-1252 only.
    void holdAnyLetter() { holdsAnyLetter_ = true; }
    // For a box that holds a path: the program sets and reads its own form, the user sees and types the machine's, in
    // any letters.
    void holdPath() { holdsPath_ = holdsAnyLetter_ = true; }

  signals:
    void changed();
    // Before the key does anything. The code is that of the character (Ctrl+A is 1); set to 0, the key is swallowed.
    void keyPress(int& code);

  protected:
    void keyPressEvent(QKeyEvent* event) override;

  private:
    class Admission;
    bool setting_ = false;
    bool holdsPath_ = false;
    bool holdsAnyLetter_ = false;
};

// For a number, which is replaced more often than it is edited: the first click selects it, the next ones place the
// caret.
void firstClickSelects(QLineEdit* box);

// Several lines, parted by CR LF.
class TextArea : public QPlainTextEdit {
    Q_OBJECT
  public:
    explicit TextArea(QWidget* parent = nullptr);

    // As it was set, until the user changes it.
    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void forgetEdits() { document()->clearUndoRedoStacks(); }

  signals:
    void changed();
    void keyPress(int& code);

  protected:
    void keyPressEvent(QKeyEvent* event) override;
    void inputMethodEvent(QInputMethodEvent* event) override;
    void insertFromMimeData(const QMimeData* source) override;

  private:
    std::string typedText() const;

    std::string text_;
    bool setting_ = false;
};

}  // namespace ui
