// Keeps the user out while long work lets events run.
#pragma once

#include <QPointer>
#include <QSet>
#include <QWidget>

namespace ui {

// As long as it lives, of all open windows only the work's display takes input (its progress bar and Stop button), and
// none of them closes at the user's wish. A question of the work is answered as ever. Then the keyboard goes back.
class LongWork {
  public:
    explicit LongWork(QWidget* display = nullptr);
    ~LongWork();
    LongWork(const LongWork&) = delete;

    // True while work keeps the widget's window from closing.
    static bool holds(const QWidget* widget);

    // True for input that must not reach its receiver now.
    static bool refuses(const QObject* receiver, const QEvent* event);

  private:
    QPointer<QWidget> display_;
    QPointer<QWidget> formerFocus_;
    QSet<const QWidget*> openWindows_;
    LongWork* outer_;
};

}  // namespace ui
