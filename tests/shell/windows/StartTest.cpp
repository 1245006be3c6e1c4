// The whole program, from the command line to its last window.
#include "shell/windows/Start.h"

#include <gmock/gmock.h>

#include <QMdiSubWindow>
#include <filesystem>

#include "common/ProgramSettings.h"
#include "common/SessionFolders.h"
#include "document/ProjectFile.h"
#include "editor/project/Saving.h"
#include "editor/windows/Frame.h"
#include "platform/files/Settings.h"
#include "platform/ui/LongWork.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class Start : public InPlaces {
  protected:
    // An installation of the test's own, with the real system files.
    Start() {
        places.useRealInstallation();
        files::Places own = files::places();
        std::filesystem::create_directory_symlink(own.installation + "/system", places.machine("installation/system"));
        own.installation = places.machine("installation");
        files::setPlaces(own);
        gstSessionTemp.clear();
    }
    ~Start() override {
        program() = {};
        gbExitConfirmed = false;
    }

    // Runs the program; as soon as it has started, `work` gets its frame, then the user leaves.
    static void run(const std::vector<std::string>& words, const std::function<void(QWidget&)>& work) {
        QTimer poll;
        QObject::connect(&poll, &QTimer::timeout, [&] {
            if (gstSessionTemp.empty() || ui::LongWork::holds(editor::frame().window())) return;
            poll.stop();
            work(*editor::frame().window());
            editor::frame().closeProgram();
        });
        poll.start(1);
        EXPECT_EQ(modMain::Main(words), 0);
    }

    ScriptedQuestions user;
};

}  // namespace

TEST_F(Start, OpensTheNamedProjectUnderTheTitleOfTheSite) {
    ASSERT_TRUE(files::write("C:\\Program Files\\Brisa\\KQTraining.ini", "[main]\r\nVorl=Site A\r\n"));
    ASSERT_TRUE(files::write("C:\\my course.qx6", writeProject(smallCourse("S1 P1"))));
    ASSERT_TRUE(settings::write("Setup", "AutoSave", "70000"));  // one bad setting stops nothing
    user.expect("Are you sure", questions::Answer::Yes);
    run({"-dTraining", places.machine("home/my course.qx6")}, [](QWidget& frame) {
        EXPECT_TRUE(frame.windowTitle().startsWith("(Site A) Brisa v6.3")) << frame.windowTitle().toStdString();
        ASSERT_TRUE(frame.findChild<QMdiSubWindow*>());
        EXPECT_EQ(frame.findChild<QMdiSubWindow*>()->windowTitle(), "my course");
        frame.showMaximized();
    });
    EXPECT_EQ(settings::read("Setup", "State"), "2");
    EXPECT_THAT(files::list("T:\\", "*", files::Listed::Everything), testing::IsEmpty());
}

TEST_F(Start, GoesOnWithoutMissingFilesWhenTheUserWants) {
    std::filesystem::remove(places.machine("installation/system"));
    for (const bool goesOn : {false, true}) {
        bool started = false;
        inDialog([&](QWidget& messages) { press(messages, goesOn ? "OK" : "Cancel"); });
        if (goesOn) {
            run({}, [&](QWidget& frame) { started = frame.isVisible(); });
        } else {
            EXPECT_EQ(modMain::Main({}), 0);
        }
        EXPECT_EQ(started, goesOn);
    }
}
