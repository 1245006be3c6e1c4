// Shows the web pages of one folder, and nothing else. No call waits for a page, so one that hangs holds nobody up.
#pragma once

#include <QVariant>
#include <QWidget>
#include <functional>
#include <string>

namespace ui {

class Browser : public QWidget {
    Q_OBJECT
  public:
    // The first one loads the engine (platform/browser/). Raises error 999 in plain words where that cannot run.
    // `placeholder` is the file that stands for no page.
    static Browser* make(const std::string& placeholder, QWidget* parent);

    // Pages come from this folder as it is now: what was read from it before is forgotten.
    virtual void serve(const std::string& folder) = 0;
    // Loads a page ("sections/a.htm") unless it is shown, then runs the script in it. The last call wins.
    virtual void Navigate(const std::string& page, const std::string& script = "") = 0;
    // Shows the placeholder: sounds end, and the windows that pages have opened close.
    virtual void clear() = 0;
    // In the page as it is now. One that hangs or is left meanwhile may never answer.
    virtual void execScript(const std::string& script, std::function<void(const QVariant&)> answer) = 0;
    // While the browser is narrower than this, pages are laid out at this width and shown smaller.
    virtual void setLeastPageWidth(int pixels) = 0;
    // Of all its pages, also in the windows that they have opened.
    virtual void setMuted(bool muted) = 0;
    // A line above the page until the next one is asked for; "" takes it away.
    virtual void setNotice(const std::string& text) = 0;

  signals:
    void WindowClosing();  // the page wants it

  protected:
    using QWidget::QWidget;
};

// No browser of the program is heard while this lives: a recording would take its pages' sounds in.
class SilentBrowsers {
  public:
    SilentBrowsers();
    ~SilentBrowsers();
    SilentBrowsers(const SilentBrowsers&) = delete;
};

}  // namespace ui

extern "C" ui::Browser* makeBrowser(const std::string& placeholder, QWidget* parent);
