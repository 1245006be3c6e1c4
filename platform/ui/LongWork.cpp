#include "platform/ui/LongWork.h"

#include <QApplication>
#include <QEvent>

namespace ui {
namespace {

LongWork* innermost = nullptr;

bool isInput(QEvent::Type type) {
    switch (type) {
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonRelease:
        case QEvent::MouseButtonDblClick:
        case QEvent::Wheel:
        case QEvent::KeyPress:
        case QEvent::KeyRelease:
        case QEvent::ShortcutOverride:
        case QEvent::Shortcut:
        case QEvent::InputMethod:
        case QEvent::ContextMenu:
        case QEvent::TouchBegin:
        case QEvent::TouchUpdate:
        case QEvent::TouchEnd:
        case QEvent::TabletPress:
        case QEvent::DragEnter:
        case QEvent::Drop:
            return true;
        default:
            return false;
    }
}

}  // namespace

LongWork::LongWork(QWidget* display)
    : display_(display), formerFocus_(display ? display->window()->focusWidget() : nullptr), outer_(innermost) {
    for (const QWidget* window : QApplication::topLevelWidgets()) {
        if (window->isVisible()) openWindows_.insert(window);
    }
    innermost = this;
    if (!display) return;
    // The Stop button answers to the keyboard too. The reason keeps this from counting as a change of the form's focus.
    for (QWidget* button : display->findChildren<QWidget*>()) {
        if (button->isVisible() && button->isEnabled() && button->focusPolicy() & Qt::TabFocus) {
            button->setFocus(Qt::PopupFocusReason);
            break;
        }
    }
}

LongWork::~LongWork() {
    innermost = outer_;
    if (!formerFocus_ || !display_) return;
    // The window's own, since another one may be active. The display vanishes, and would hand the keyboard on.
    const QWidget* focus = display_->window()->focusWidget();
    if (display_->isAncestorOf(focus)) formerFocus_->setFocus(Qt::PopupFocusReason);
}

bool LongWork::holds(const QWidget* widget) {
    return innermost && innermost->openWindows_.contains(widget->window());
}

bool LongWork::refuses(const QObject* receiver, const QEvent* event) {
    if (!innermost || !isInput(event->type()) || receiver->isWindowType()) return false;
    const auto* widget = qobject_cast<const QWidget*>(receiver);
    if (!widget) return true;  // a menu command's shortcut
    const QWidget* display = innermost->display_;
    return holds(widget) && !(display && (display == widget || display->isAncestorOf(widget)));
}

}  // namespace ui
