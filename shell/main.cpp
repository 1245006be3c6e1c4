// The program's start and end.
#include <QTimer>
#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/SessionFolders.h"
#include "common/SystemServices.h"
#include "common/windows/About.h"
#include "common/windows/MessageList.h"
#include "platform/Settings.h"
#include "platform/Text.h"
#include "platform/ui/Application.h"
#include "platform/ui/Questions.h"
#include "shell/Resources.h"
#include "shell/windows/ProgramFrame.h"

namespace {

// Without a display Qt says so in several lines and aborts.
void endWithoutDisplay(QtMsgType type, const QMessageLogContext&, const QString&) {
    if (type != QtFatalMsg) return;
    std::fputs("Brisa is a desktop program and could not open a display.\n", stderr);
    std::_Exit(1);
}

// False when files are missing and the user does not want to go on without them.
bool CheckResources(cvSplash& splash) {
    const std::vector<std::string> missing = missingResources();
    if (missing.empty()) return true;
    splash.hide();
    return modMain::checkResources_ShowFailures(missing, "Loading Errors", "Missing Program Resourses", true);
}

// What the program needs before its first project, but not before its frame is on the screen.
void finishStart(MDIForm1& frame) {
    CheckResources_ProjectFolder();
    modSetup::SetupTemp();
    MDIForm1_Load_CleanFiles();
    modMenus::gWriteFlashPermissionsFile();
    frame.refreshRecentFiles();
}

void end() {
    modSetup::CleanupTemp();
    modMenus::gRemoveFlashPermissionsFile();
    static_cast<void>(settings::write("Setup", "State", std::to_string(program().iFrameState)));
    static_cast<void>(settings::write("Setup", "ChildState", std::to_string(program().iChildState)));
}

int run(const std::vector<std::string>& words) {
    program() = modMain::readSettings();
    modMain::Main_GetINI_Details(text::fromUtf8(modMain::Main_GetCommandLine(words)), program());

    cvSplash splash(cvSplash::Mode::Splash);
    splash.adjustSize();
    modVorl::CentreForm(splash);
    splash.show();
    ui::letEventsRun();
    if (!CheckResources(splash)) return 0;

    MDIForm1 frame;
    frame.load();
    modVorl::CentreForm(frame);
    const Qt::WindowState states[] = {Qt::WindowNoState, Qt::WindowMinimized, Qt::WindowMaximized};
    frame.setWindowState(states[std::clamp<int>(program().iFrameState, 0, 2)]);
    frame.show();
    QTimer::singleShot(0, &frame, [&] {
        splash.close();
        ui::guarded("MDIForm1", "Activate", [&] { finishStart(frame); });
    });
    const int result = QApplication::exec();
    end();
    return result;
}

}  // namespace

int main(int argc, char** argv) {
    const QtMessageHandler usual = qInstallMessageHandler(endWithoutDisplay);
    ui::Application application(argc, argv);
    qInstallMessageHandler(usual);
    application.setApplicationName("Brisa");

    ui::Asker user;
    questions::answeredBy(&user);
    ui::reportErrorsWith(modVorl::ReportCurrent);
    return reported("modMain", "main", 1, [&] { return run({argv + 1, argv + argc}); });
}
