// Preloaded into a Qt program, ends it as soon as its main window stands on the screen. bench/start reads the time and
// the memory that it took.
#include <QCoreApplication>
#include <QEvent>
#include <QTimer>
#include <QWindow>
#include <cstdlib>

namespace {

class Clock : public QObject {
  public:
    using QObject::QObject;
    bool eventFilter(QObject* watched, QEvent* event) override {
        const auto* window = event->type() == QEvent::Expose ? qobject_cast<QWindow*>(watched) : nullptr;
        // The window is painted while it handles this event.
        if (window && window->isExposed() && window->type() == Qt::Window) {
            QTimer::singleShot(0, this, [] { std::_Exit(0); });
        }
        return false;
    }
};

void start() {
    qApp->installEventFilter(new Clock(qApp));
}

}  // namespace

Q_COREAPP_STARTUP_FUNCTION(start)
