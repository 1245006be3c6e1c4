#include "platform/ui/Subclass.h"

void cSubclass::Messages::add(int uMsg) {
    every = uMsg == kEveryMsg;
    if (!every) chosen.insert(uMsg);
}

void cSubclass::Messages::remove(int uMsg) {
    if (uMsg == kEveryMsg) {
        *this = {};
    } else {
        chosen.erase(uMsg);
    }
}

void cSubclass::AddMsg(int uMsg, When when) {
    if (when & Before) before_.add(uMsg);
    if (when & After) after_.add(uMsg);
}

void cSubclass::DelMsg(int uMsg, When when) {
    if (when & Before) before_.remove(uMsg);
    if (when & After) after_.remove(uMsg);
}

bool cSubclass::Subclass(QWidget* window, ISubclass* owner) {
    if (window_ || !window || !owner) return false;
    window_ = window;
    owner_ = owner;
    window->installEventFilter(this);
    return true;
}

bool cSubclass::UnSubclass() {
    if (!window_) return false;
    window_->removeEventFilter(this);
    window_ = nullptr;
    before_ = after_ = {};
    return true;
}

bool cSubclass::CallOrigWndProc(QEvent& event) {
    QObject* const window = window_;
    return window && window->event(&event);
}

bool cSubclass::eventFilter(QObject*, QEvent* event) {
    bool handled = false;
    if (before_.has(event->type())) owner_->Proc(true, handled, *window_, *event);
    if (handled || !window_) return true;
    if (!after_.has(event->type())) return false;
    CallOrigWndProc(*event);
    if (window_) owner_->Proc(false, handled, *window_, *event);
    return true;  // the window has had its turn
}
