// One window's worth of a site: the browser's own, or one that a page has opened.
#pragma once

#include <QWebEngineView>

#include "platform/browser/Site.h"

class View : public QWebEngineView {
    Q_OBJECT
  public:
    View(Site& site, QWidget* parent);
    ~View() override;

    // A page stands still while the user reads its message box.
    static bool isAsking();
    void closeOpenedWindows();
    // Escape is the page's wish to close its window, unless the page uses the key itself.
    void closeAtEscape();

  protected:
    void childEvent(QChildEvent* event) override;
    bool eventFilter(QObject* watched, QEvent* event) override;

  private:
    class Page;
    void openWindow(QWebEngineNewWindowRequest& request);

    Site& site_;
};

// A web page or a mail address, not something that could start any program.
bool isWebAddress(const QUrl& address);
// In the program that the desktop has for it.
void openOutside(const QUrl& address);
