#include "platform/ui/Application.h"

#include <QEvent>
#include <QMetaEnum>
#include <QSessionManager>
#include <QThread>
#include <QWidget>

#include "platform/ui/AccessKeys.h"
#include "platform/ui/Form.h"
#include "platform/ui/LongWork.h"
#include "platform/ui/Questions.h"
#include "platform/ui/Style.h"

namespace ui {
namespace {

bool busyPointer = false;

std::string formOf(const QObject* receiver) {
    for (const QObject* object = receiver; object; object = object->parent()) {
        if (const auto* form = dynamic_cast<const Form*>(object)) return form->name();
    }
    return receiver->metaObject()->className();
}

// The frame, which speaks for all that it has open; during the start, a dialog.
template <class Work>
void withFrame(Work work) {
    for (QWidget* window : QApplication::topLevelWidgets()) {
        auto* form = dynamic_cast<Form*>(window);
        if (form && form->isLoaded() && !window->parentWidget()) return work(*window, *form);
    }
}

// The user logs out. A program that has something to ask refuses at once, and asks after that: a desktop may go on
// while the question stands, and GNOME ends the session all the same, 90 seconds after an answer that came too late.
void answerLogout(QSessionManager& session) {
    session.setRestartHint(QSessionManager::RestartNever);  // it would come back without its projects
    withFrame([&](QWidget& window, Form& form) {
        if (form.agreesToClose(Cause::System)) {
            // Elsewhere than in GNOME, the user can go on working here while the session waits for another program, and
            // would lose that.
            if (!qgetenv("XDG_CURRENT_DESKTOP").contains("GNOME"))
                QMetaObject::invokeMethod(&window, [&form] { form.unload(Cause::System); }, Qt::QueuedConnection);
            return;
        }
        if (!session.allowsInteraction()) return;
        // In KDE, a program that asks for its turn only after the refusal can block every later logout.
        if (qgetenv("XDG_CURRENT_DESKTOP").contains("KDE")) QThread::msleep(500);
        session.cancel();
        // What waits for a dialog would not survive its window.
        if (QWidget* const dialog = QApplication::activeModalWidget()) return dialog->activateWindow();
        QMetaObject::invokeMethod(&window, &QWidget::close, Qt::QueuedConnection);
    });
}

// What an empty box says and what is switched off are quieter than other texts, but can be read. Some desktops leave
// them at tones that nobody sees.
void settleQuietTexts() {
    const QPalette given = QApplication::palette();
    QPalette colours = given;
    const auto quieten = [&](QPalette::ColorGroup group, QPalette::ColorRole role, QPalette::ColorRole full,
                             float ink) {
        QColor quiet = given.color(QPalette::Active, full);
        quiet.setAlphaF(ink);
        colours.setColor(group, role, quiet);
    };
    quieten(QPalette::All, QPalette::PlaceholderText, QPalette::Text, 0.6F);
    for (const auto role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        quieten(QPalette::Disabled, role, role, 0.5F);
    if (colours != given) QApplication::setPalette(colours);
}

}  // namespace

Application::Application(int& argc, char** argv) : QApplication(argc, argv) {
    setStyle(new Style);
    settleQuietTexts();
    connect(this, &QGuiApplication::commitDataRequest, this, &answerLogout, Qt::DirectConnection);
}

bool Application::notify(QObject* receiver, QEvent* event) {
    if (LongWork::refuses(receiver, event) || isTypedAnswer(receiver, event)) return true;
    const QEvent::Type type = event->type();
    try {
        const bool taken = QApplication::notify(receiver, event);
        followWithAccessKeys(receiver, type);
        return taken;
    } catch (...) {
        // A widget that cannot be drawn would fail again as soon as the report is closed.
        if (type == QEvent::Paint) static_cast<QWidget*>(receiver)->setUpdatesEnabled(false);
        const char* name = QMetaEnum::fromType<QEvent::Type>().valueToKey(type);
        reportCurrent(formOf(receiver), name ? name : "event");
        return false;
    }
}

bool Application::event(QEvent* event) {
    if (event->type() == QEvent::ApplicationPaletteChange) settleQuietTexts();
    // The session ends. What has something to ask is closed by Qt then, with its questions.
    if (event->type() == QEvent::Quit) withFrame([](QWidget&, Form& form) { form.unload(Cause::System); });
    return QApplication::event(event);
}

void letEventsRun() {
    QCoreApplication::processEvents();
}

QWidget* windowInUse() {
    if (QWidget* const active = QApplication::activeWindow()) return active;
    if (QWidget* const dialog = QApplication::activeModalWidget()) return dialog;
    for (QWidget* window : QApplication::topLevelWidgets()) {
        if (window->windowType() == Qt::Window && !window->parentWidget() && window->isVisible()) return window;
    }
    return nullptr;
}

void setBusyPointer(bool busy) {
    if (busy == busyPointer) return;
    busyPointer = busy;
    busy ? QGuiApplication::setOverrideCursor(Qt::WaitCursor) : QGuiApplication::restoreOverrideCursor();
}

bool hasBusyPointer() {
    return busyPointer;
}

}  // namespace ui
