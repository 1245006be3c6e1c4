// The program as a whole: its event loop, its pointer.
#pragma once

#include <QApplication>

namespace ui {

// Reports what an event function (a resize, a painting) lets out, and goes on; keeps input away during long work.
class Application : public QApplication {
  public:
    Application(int& argc, char** argv);
    bool notify(QObject* receiver, QEvent* event) override;

  protected:
    bool event(QEvent* event) override;
};

// Lets the events that wait now run: drawing, commands, timers, closing.
void letEventsRun();

// The owner of the next dialog: the window that the user works in. Behind a dialog that has just closed it is not
// active yet, and a dialog without an owner would leave the keyboard nowhere.
QWidget* windowInUse();

// The hourglass, until it is switched off again.
void setBusyPointer(bool busy);
bool hasBusyPointer();

// The same for as long as this lives.
class BusyPointer {
  public:
    BusyPointer() { setBusyPointer(true); }
    ~BusyPointer() { setBusyPointer(before_); }
    BusyPointer(const BusyPointer&) = delete;

  private:
    const bool before_ = hasBusyPointer();
};

}  // namespace ui
