// Starts the tests that drive real controls; they run offscreen unless a platform is named.
#include <gtest/gtest.h>

#include "common/Reporter.h"
#include "editor/project/Converting.h"
#include "platform/ui/Application.h"
#include "platform/ui/Events.h"
#include "tests/support/ScriptedQuestions.h"

int main(int argc, char** argv) {
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");  // tests may run as root
    webConverter.reset();                         // a test of web copies brings its own
    testing::InitGoogleTest(&argc, argv);
    ui::Application application(argc, argv);
    ui::reportErrorsWith(modVorl::ReportCurrent);
    const ScriptedQuestions nobody;  // a box or report that a test does not expect fails it
    return RUN_ALL_TESTS();
}
