#include "shell/windows/Start.h"

#include <QTimer>
#include <algorithm>

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/SessionFolders.h"
#include "common/SystemServices.h"
#include "common/windows/About.h"
#include "common/windows/MessageList.h"
#include "editor/project/windows/FileCommands.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/files/Settings.h"
#include "platform/ui/Application.h"
#include "shell/Resources.h"
#include "shell/windows/ProgramFrame.h"

namespace {

// False when files are missing and the user does not want to go on without them.
bool CheckResources(cvSplash& splash) {
    const std::vector<std::string> missing = missingResources();
    if (missing.empty()) return true;
    splash.hide();
    return modMain::checkResources_ShowFailures(missing, "Loading Errors", "Missing Program Resourses", true);
}

// What the program needs before its first project, but not before its frame is on the screen.
void finishStart(const std::string& project) {
    CheckResources_ProjectFolder();
    modSetup::SetupTemp();
    MDIForm1_Load_CleanFiles();
    modMenus::gWriteFlashPermissionsFile();
    // A path in the program's own form will do as well.
    const std::string programPath = text::fromUtf8(project);
    modForms::OpenFile(files::toMachine(programPath).empty() ? files::fromMachine(project) : programPath);
}

void showInFormerState(MDIForm1& frame) {
    constexpr Qt::WindowState kStates[] = {Qt::WindowNoState, Qt::WindowMinimized, Qt::WindowMaximized};
    modVorl::CentreForm(frame);
    frame.setWindowState(kStates[std::clamp<int>(program().iFrameState, 0, 2)]);
    frame.show();
}

void DoSettings_Complete() {
    static_cast<void>(settings::write("Setup", "State", std::to_string(program().iFrameState)));
    static_cast<void>(settings::write("Setup", "ChildState", std::to_string(program().iChildState)));
}

}  // namespace

int modMain::Main(const std::vector<std::string>& words) {
    return reported("modMain", "main", 1, [&] {
        program() = readSettings();
        Main_GetINI_Details(text::fromUtf8(Main_GetCommandLine(words)), program());

        cvSplash splash(cvSplash::Mode::Splash);
        splash.adjustSize();
        modVorl::CentreForm(splash);
        splash.show();
        ui::letEventsRun();
        if (!CheckResources(splash)) return 0;

        MDIForm1 frame;
        frame.load();
        showInFormerState(frame);
        QTimer::singleShot(0, &frame, [&] {
            splash.close();
            ui::guarded("MDIForm1", "Activate", [&] { finishStart(Main_GetProject(words)); });
        });
        const int result = QApplication::exec();
        modSetup::CleanupTemp();
        modMenus::gRemoveFlashPermissionsFile();
        DoSettings_Complete();
        return result;
    });
}
