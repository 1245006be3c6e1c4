// Gives the program its event loop, its reporter and its user.
#include <QIcon>
#include <cstdio>
#include <cstdlib>

#include "common/Reporter.h"
#include "platform/ui/Application.h"
#include "platform/ui/Events.h"
#include "platform/ui/Questions.h"
#include "shell/windows/Start.h"

namespace {

// Without a display Qt says so in several lines and aborts.
void endWithoutDisplay(QtMsgType type, const QMessageLogContext&, const QString&) {
    if (type != QtFatalMsg) return;
    std::fputs("Brisa is a desktop program and could not open a display.\n", stderr);
    std::_Exit(1);
}

}  // namespace

int main(int argc, char** argv) {
    const QtMessageHandler usual = qInstallMessageHandler(endWithoutDisplay);
    // Only X tells Qt of a logout, so a Wayland desktop shows the program through XWayland where it can.
    const bool isChosen = !qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM");
    if (!isChosen) qputenv("QT_QPA_PLATFORM", "xcb;wayland");
    ui::Application application(argc, argv);
    if (!isChosen) qunsetenv("QT_QPA_PLATFORM");  // the programs that this one starts choose for themselves
    qInstallMessageHandler(usual);
    application.setApplicationName("Brisa");
    application.setWindowIcon(QIcon(":/pictures/brisa.png"));
    ui::reportErrorsWith(modVorl::ReportCurrent);
    ui::Asker user;
    questions::answeredBy(&user);
    return modMain::Main({argv + 1, argv + argc});
}
