// Connects event handlers, so that no error leaves one: it is reported with the form's and the handler's name, and the
// program goes on.
#pragma once

#include <QObject>
#include <string>
#include <type_traits>
#include <utility>

class QKeyEvent;
class QMouseEvent;
class QWidget;

namespace ui {

// Tells the user of the exception that is being handled. The program registers its reporter at the start; until then
// errors go to the standard error stream.
using ErrorReporter = void (*)(const std::string& form, const std::string& handler);
void reportErrorsWith(ErrorReporter reporter);
void reportCurrent(const std::string& form, const std::string& handler) noexcept;

// Runs a handler's work; an error in it ends in one report.
template <class Work>
void guarded(const std::string& form, const std::string& handler, Work&& work) {
    try {
        work();
    } catch (...) {
        reportCurrent(form, handler);
    }
}

// Runs `work` at every `signal` of the sender, as long as both the sender and the context live. The work may leave the
// signal's arguments out. A Form has a shorter one.
template <class Sender, class Signal, class Work>
void on(Sender* sender, Signal signal, QObject* context, const std::string& form, const char* handler, Work work) {
    QObject::connect(sender, signal, context, [form, handler, work](auto&&... arguments) mutable -> void {
        guarded(form, handler, [&] {
            if constexpr (std::is_invocable_v<Work&, decltype(arguments)...>) {
                work(arguments...);
            } else {
                work();
            }
        });
    });
}

// What any widget can tell beside its own signals: on(events(label), &WidgetEvents::click, …). Mouse events are those
// of the widget itself, not of the widgets on it.
class WidgetEvents : public QObject {
    Q_OBJECT
  public:
    bool eventFilter(QObject* watched, QEvent* event) override;

  signals:
    void gotFocus();
    void lostFocus();  // to another control, not to a menu or another program
    void click();
    void doubleClick();  // in place of the second mouseDown and click
    void mouseDown(QMouseEvent* event);
    void mouseMove(QMouseEvent* event);
    void mouseUp(QMouseEvent* event);
    void keyDown(QKeyEvent* event);
    void keyUp(QKeyEvent* event);
    void resized();

  private:
    friend WidgetEvents* events(QWidget* widget);
    explicit WidgetEvents(QWidget* widget);
    void mouseEvent(QMouseEvent* event);

    QWidget* face_;  // the part of the widget that gets its mouse events
    bool pressed_ = false;
    bool doubled_ = false;
};
WidgetEvents* events(QWidget* widget);

}  // namespace ui
