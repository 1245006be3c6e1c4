#include "platform/ui/Browser.h"

#include <QApplication>
#include <QOpenGLContext>

#include "platform/ui/LoadedLibrary.h"

Q_GUI_EXPORT void qt_gl_set_global_share_context(QOpenGLContext* context);

ui::Browser* ui::Browser::make(const std::string& placeholder, QWidget* parent) {
    // The engine looks at the shared graphics context even when it paints without one. Qt would make it at the start of
    // the program, and load the driver for it. This one is never created, and so needs none.
    if (!QOpenGLContext::globalShareContext()) qt_gl_set_global_share_context(new QOpenGLContext);
    return loaded<decltype(makeBrowser)>("browser", "makeBrowser")(placeholder, parent);
}

static void muteBrowsers(bool muted) {
    for (QWidget* const widget : QApplication::allWidgets()) {
        if (auto* const browser = qobject_cast<ui::Browser*>(widget)) browser->setMuted(muted);
    }
}

ui::SilentBrowsers::SilentBrowsers() {
    muteBrowsers(true);
}

ui::SilentBrowsers::~SilentBrowsers() {
    muteBrowsers(false);
}
