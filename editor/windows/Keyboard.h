// Where the keyboard is in a project's window, so that what is typed next goes where the designer is at work. After
//
//   a command that changes texts or settings    it is where it was, between the same words
//   one that deletes, cuts or pastes an entry   in the tree, to go on with a neighbour
//   one that adds an entry, or F2 in the tree   in the title, to name the entry
//   Enter in the title                          in the tree, to go on to the next entry
//   a click on a tab of a panel, an item's menu in the first text there: in the tree, Delete would mean the page
//   a click on "Preview"                        in the page, to scroll it by key
//   a click on "Edit"                           where it was there; with another entry behind the title
//   a moment in which the window was hidden     where it was
//
// A text that is out of sight comes into view once something is typed into it: a click moves nothing under the pointer.
#pragma once

#include <QPointer>
#include <QScrollArea>
#include <functional>

class Keyboard : public QObject {
  public:
    // `editing` and `preview` are what the tabs of the window show.
    Keyboard(QWidget& window, QScrollArea& editing, QWidget& preview);

    // Gives it to the first box of the part that takes text. Behind what stands there, Delete takes nothing away.
    static void enter(QWidget& part);
    // Runs what shows changed texts again. The caret of the box stays between the same words.
    static void stay(QWidget* box, const std::function<void()>& showTexts);

    // Notes where it is before the other tab shows. False when it is outside of both, and so stays where it is.
    [[nodiscard]] bool leaveTab();
    void enterTab();
    // The Edit tab shows another entry.
    void forgetPlace() { leftAt_ = nullptr; }

  protected:
    bool eventFilter(QObject* target, QEvent* event) override;

  private:
    QWidget* current() const { return window_.window()->focusWidget(); }

    QWidget& window_;
    QScrollArea& editing_;
    QWidget& preview_;
    QPointer<QWidget> leftAt_;  // in the Edit tab
    QPointer<QWidget> hiddenAt_;
};
