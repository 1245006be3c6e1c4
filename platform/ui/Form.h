// The life of a window of the program: made, loaded, shown, read, unloaded, in separate steps.
#pragma once

#include <QApplication>
#include <QDialog>
#include <memory>
#include <string>

#include "platform/ui/Events.h"

class QMdiSubWindow;

namespace ui {

// Stored sizes of windows are in twips.
constexpr int kTwipsPerPixel = 15;

// Why a window is asked to close. To System, a logout, it answers without a question of its own.
enum class Cause { CloseBox, Code, Frame, System };

// What every window has beside its widget: a dialog, a project window, the frame. The widget comes first:
//
//   class MDIForm1 : public QMainWindow, public ui::Form {
//       MDIForm1() : Form(this, "MDIForm1") { … the controls … }
class Form {
  public:
    Form(QWidget* window, std::string name);
    virtual ~Form();
    Form(const Form&) = delete;

    const std::string& name() const { return name_; }
    // What the form tells its opener; "OK" means confirmed.
    std::string tag;

    // Fills the form. The opener sets the form's members before, and changes its controls after. False when the form
    // has unloaded itself meanwhile. Does nothing for a loaded form.
    bool load();
    bool isLoaded() const { return loaded_; }
    // Asks the form and closes it; false when it refuses. Hiding a form instead keeps it loaded.
    bool unload(Cause cause = Cause::Code);
    // Its two halves, for an opener that asks several forms before it closes the first of them.
    bool agreesToClose(Cause cause);
    void closeNow();

  protected:
    virtual void onLoad() {}
    virtual void onActivate(bool /*first*/) {}
    virtual bool mayClose(Cause) { return true; }
    // The user wants to close the window while long work runs; it stays open.
    virtual void onCloseDuringWork() {}
    virtual void onUnload() {}

    template <class Sender, class Signal, class Work>
    void on(Sender* sender, Signal signal, const char* handler, Work work) {
        ui::on(sender, signal, window_, name_, handler, std::move(work));
    }

  private:
    class Watcher;
    void end();
    QMdiSubWindow* frame() const;  // around a project window

    QWidget* window_;
    std::string name_;
    bool loaded_ = false;
    bool activated_ = false;
    bool asking_ = false;
    std::unique_ptr<Watcher> watcher_;
};

// A form that asks the user something. Escape and the close box end it like Cancel.
//
//   class cvMessages : public ui::Dialog {
//       cvMessages() : Dialog("cvMessages", "Messages") {
//           … the controls, in reading order …
//           on(ok, &QPushButton::clicked, "Command1_Click", [this] { finish("OK"); });
//       }
//       void onLoad() override { … fills the controls from the members … }
//   };
//   cvMessages form;
//   form.pub_bButtons = kTrue;
//   if (modVorl::DisplayModal(form)) … read the form …
class Dialog : public QDialog, public Form {
  public:
    // The owner is the window in use, unless another one is named.
    Dialog(std::string name, std::string_view title, QWidget* owner = nullptr);

    // Ends the showing; the form keeps its contents.
    void finish(std::string result);
    void reject() override { close(); }

  protected:
    void closeEvent(QCloseEvent* event) override;
};

}  // namespace ui

namespace modVorl {

// Shows the form in the middle of its owner's screen until it is hidden; true when its tag then reads "OK". What is
// too high for the screen scrolls above OK.
bool DisplayModal(ui::Dialog& form);
void CentreForm(QWidget& form);
// The largest size that leaves the form and its frame on that screen.
QSize roomFor(const QWidget& form);

}  // namespace modVorl
