#include "platform/ui/Events.h"

#include <QAbstractScrollArea>
#include <QMouseEvent>
#include <iostream>

namespace ui {
namespace {

ErrorReporter registered = nullptr;

// Another control takes the focus, not a menu or a window of another program.
bool movesWithinForm(const QEvent* event) {
    const Qt::FocusReason reason = static_cast<const QFocusEvent*>(event)->reason();
    return reason != Qt::PopupFocusReason && reason != Qt::MenuBarFocusReason && reason != Qt::ActiveWindowFocusReason;
}

QWidget* faceOf(QWidget* widget) {
    auto* area = qobject_cast<QAbstractScrollArea*>(widget);
    return area ? area->viewport() : widget;
}

}  // namespace

void reportErrorsWith(ErrorReporter reporter) {
    registered = reporter;
}

void reportCurrent(const std::string& form, const std::string& handler) noexcept {
    try {
        if (registered) return registered(form, handler);
        throw;
    } catch (const std::exception& error) {
        std::cerr << form << ", " << handler << ": " << error.what() << '\n';
    } catch (...) {
        std::cerr << form << ", " << handler << ": unknown error\n";
    }
}

WidgetEvents* events(QWidget* widget) {
    auto* present = widget->findChild<WidgetEvents*>(QString(), Qt::FindDirectChildrenOnly);
    return present ? present : new WidgetEvents(widget);
}

WidgetEvents::WidgetEvents(QWidget* widget) : QObject(widget), face_(faceOf(widget)) {
    widget->installEventFilter(this);
    if (face_ != widget) face_->installEventFilter(this);
    face_->setMouseTracking(true);
}

bool WidgetEvents::eventFilter(QObject* watched, QEvent* event) {
    switch (event->type()) {
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonDblClick:
        case QEvent::MouseButtonRelease:
        case QEvent::MouseMove:
            if (watched == face_) mouseEvent(static_cast<QMouseEvent*>(event));
            break;
        case QEvent::FocusIn:
            if (watched == parent() && movesWithinForm(event)) emit gotFocus();
            break;
        case QEvent::FocusOut:
            if (watched == parent() && movesWithinForm(event)) emit lostFocus();
            break;
        case QEvent::KeyPress:
            if (watched == parent()) emit keyDown(static_cast<QKeyEvent*>(event));
            break;
        case QEvent::KeyRelease:
            if (watched == parent()) emit keyUp(static_cast<QKeyEvent*>(event));
            break;
        case QEvent::Resize:
            if (watched == parent()) emit resized();
            break;
        default:
            break;
    }
    return false;
}

// A widget that leaves a mouse event alone hands it on to its parent, which must not take it for its own.
void WidgetEvents::mouseEvent(QMouseEvent* event) {
    const QPoint place = event->position().toPoint();
    const bool own = !face_->childAt(place);
    if (event->type() == QEvent::MouseMove) {
        if (event->buttons() ? pressed_ : own) emit mouseMove(event);
    } else if (event->type() == QEvent::MouseButtonRelease) {
        if (!pressed_) return;
        pressed_ = event->buttons() != Qt::NoButton;
        const bool clicked = !doubled_ && event->button() == Qt::LeftButton && face_->rect().contains(place);
        emit mouseUp(event);
        if (clicked) emit click();
    } else {
        pressed_ = own;
        doubled_ = event->type() == QEvent::MouseButtonDblClick;
        if (own && doubled_) emit doubleClick();
        if (own && !doubled_) emit mouseDown(event);
    }
}

}  // namespace ui
