#include "platform/ui/Form.h"

#include <QCloseEvent>
#include <QDialogButtonBox>
#include <QMdiSubWindow>
#include <QScopeGuard>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QVBoxLayout>

#include "platform/ui/Application.h"
#include "platform/ui/LongWork.h"
#include "platform/ui/Text.h"

namespace ui {

class Form::Watcher : public QObject {
  public:
    explicit Watcher(Form& form) : form_(form) { form.window_->installEventFilter(this); }

    bool eventFilter(QObject*, QEvent* event) override {
        if (event->type() == QEvent::ParentChange) followFrame();
        if (event->type() == QEvent::WindowActivate && !form_.frame()) activated();
        if (event->type() != QEvent::Close) return false;
        const bool agreed = form_.agreesToClose(Cause::CloseBox);
        agreed ? form_.end() : event->ignore();
        return !agreed;
    }

  private:
    void activated() {
        if (!form_.loaded_) return;
        const bool first = !std::exchange(form_.activated_, true);
        guarded(form_.name_, "Activate", [&] { form_.onActivate(first); });
    }
    // A project window gets no event of its own when it comes to the front of its frame.
    void followFrame() {
        if (!form_.frame()) return;
        connect(form_.frame(), &QMdiSubWindow::windowStateChanged, this,
                [this](Qt::WindowStates before, Qt::WindowStates now) {
                    if (now & ~before & Qt::WindowActive) activated();
                });
    }

    Form& form_;
};

Form::Form(QWidget* window, std::string name)
    : window_(window), name_(std::move(name)), watcher_(std::make_unique<Watcher>(*this)) {}

Form::~Form() = default;

bool Form::load() {
    if (loaded_) return true;
    loaded_ = true;
    activated_ = false;
    guarded(name_, "Load", [&] { onLoad(); });
    return loaded_;
}

bool Form::unload(Cause cause) {
    if (!agreesToClose(cause)) return false;
    closeNow();
    return true;
}

bool Form::agreesToClose(Cause cause) {
    if (!loaded_) return true;
    if (asking_) return false;
    if (cause != Cause::Code && LongWork::holds(window_)) {
        if (cause != Cause::System) guarded(name_, "QueryUnload", [&] { onCloseDuringWork(); });
        return false;
    }
    bool agreed = false;
    asking_ = true;
    guarded(name_, "QueryUnload", [&] { agreed = mayClose(cause); });
    asking_ = false;
    return agreed;
}

void Form::closeNow() {
    end();
    (frame() ? frame() : window_)->close();
}

void Form::end() {
    if (std::exchange(loaded_, false)) guarded(name_, "Unload", [&] { onUnload(); });
}

QMdiSubWindow* Form::frame() const {
    return qobject_cast<QMdiSubWindow*>(window_->parentWidget());
}

Dialog::Dialog(std::string name, std::string_view title, QWidget* owner)
    : QDialog(owner ? owner : windowInUse()), Form(this, std::move(name)) {
    setWindowTitle(toQt(title));
}

void Dialog::finish(std::string result) {
    tag = std::move(result);
    hide();
}

void Dialog::closeEvent(QCloseEvent* event) {
    event->accept();
}

}  // namespace ui

namespace modVorl {
namespace {

constexpr QSize kWindowFrame(16, 40);  // about; it is not known before a window shows

QRect screenOf(const QWidget& form) {
    const QWidget* owner = form.parentWidget();
    return (owner ? owner : &form)->screen()->availableGeometry();
}

// The form's contents scroll from now on, above OK and Cancel. Sideways too where they are wider than the room.
void makeScroll(QWidget& form, int room) {
    QWidget* const focus = form.focusWidget();
    auto* const area = new QScrollArea(&form);
    auto* const contents = new QWidget(area);  // in the form already, so that Tab keeps its order
    contents->setLayout(form.layout());
    contents->layout()->setContentsMargins({});
    auto* const column = new QVBoxLayout(&form);
    column->addWidget(area, 1);
    if (auto* const buttons = form.findChild<QDialogButtonBox*>()) column->addWidget(buttons);
    area->setFrameShape(QFrame::NoFrame);
    area->setFocusPolicy(Qt::NoFocus);
    area->setWidgetResizable(true);
    const int width = contents->minimumSizeHint().width() + area->verticalScrollBar()->sizeHint().width();
    if (width < room) {
        area->setMinimumWidth(width);
        area->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    }
    area->setWidget(contents);
    if (focus) focus->setFocus();
    // By Tab, by an access key, or by the form itself. A click must find its button where it was pressed.
    QObject::connect(qApp, &QApplication::focusChanged, area, [=](QWidget*, QWidget* now) {
        if (contents->isAncestorOf(now) && !QApplication::mouseButtons()) area->ensureWidgetVisible(now);
    });
}

}  // namespace

QSize roomFor(const QWidget& form) {
    return screenOf(form).size() - kWindowFrame;
}

void CentreForm(QWidget& form) {
    const QRect screen = screenOf(form);
    QRect place(QPoint(), form.frameSize().boundedTo(screen.size()));
    place.moveCenter(screen.center());
    form.move(place.topLeft());
}

bool DisplayModal(ui::Dialog& form) {
    try {
        form.tag.clear();
        if (!form.load()) return false;
        const bool hasOwnSize = form.testAttribute(Qt::WA_Resized);
        const QSize room = roomFor(form), least = form.minimumSizeHint();
        const QSize size = hasOwnSize ? form.size() : form.sizeHint().boundedTo(room);
        if (least.width() > room.width() || least.height() > room.height()) makeScroll(form, room.width());
        form.resize(size);
        CentreForm(form);
        const auto pointerAgain = qScopeGuard([busy = ui::hasBusyPointer()] { ui::setBusyPointer(busy); });
        ui::setBusyPointer(false);  // the work that waits for the dialog may show the hourglass
        form.exec();
        // When two dialogs close at once, some window managers lose the keyboard.
        if (QWidget* const owner = form.parentWidget()) owner->activateWindow();
        form.setAttribute(Qt::WA_Resized, hasOwnSize);  // the next showing may need more room
        return form.tag == "OK";
    } catch (...) {
        ui::reportCurrent("modVorl", "DisplayModal");
        form.unload();
        return false;
    }
}

}  // namespace modVorl
