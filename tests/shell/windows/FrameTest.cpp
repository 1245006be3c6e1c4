// The program's frame with real project windows: its menus, the auto-save's tick, and the ways out of the program.
#include <gtest/gtest.h>

#include <QListWidget>
#include <QMdiSubWindow>
#include <QMenuBar>
#include <QProcess>
#include <filesystem>
#include <fstream>

#include "common/ProgramSettings.h"
#include "common/SessionFolders.h"
#include "document/PageIndex.h"
#include "document/ProjectFile.h"
#include "editor/project/OpenProject.h"
#include "editor/project/Saving.h"
#include "editor/project/WindowSlots.h"
#include "editor/project/windows/FileCommands.h"
#include "media/sound/recording/AudioSettings.h"
#include "platform/files/Settings.h"
#include "platform/ui/LongWork.h"
#include "shell/windows/ProgramFrame.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/SoundServer.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;

class Frame : public InPlaces {
  protected:
    Frame() {
        places.useRealInstallation();
        modSetup::SetupTemp();
        frame.emplace();
        frame->load();
        frame->show();
    }
    ~Frame() override {
        frame.reset();
        modSetup::CleanupTemp();
        program() = {};
        gbExitConfirmed = false;
    }

    OpenProject& open(const std::string& name) {
        EXPECT_TRUE(files::write("C:\\" + name + ".qx6", writeProject(smallCourse("S1 P1"))));
        modForms::OpenFile("C:\\" + name + ".qx6");
        return *openProjects().back();
    }
    QStringList menus() const {
        QStringList captions;
        for (const QAction* menu : frame->menuBar()->actions()) captions += plain(menu->text());
        return captions;
    }
    void choose(const QString& menu, const QString& item) const {
        itemOf(*frame->menuBar()->actions().at(menus().indexOf(menu))->menu(), item).trigger();
    }
    // The auto-save's minute and the half second of the waiting exit pass at once.
    void speedUp() {
        for (ui::Timer* timer : frame->findChildren<ui::Timer*>()) timer->setInterval(1);
    }

    ScriptedQuestions user;
    std::optional<MDIForm1> frame;
};

}  // namespace

TEST_F(Frame, ShowsTheMenusOfTheProjectInFront) {
    const QStringList own{"File", "Tools", "Help"};
    EXPECT_EQ(menus(), own);
    open("One");
    EXPECT_TRUE(menus().contains("Pages"));
    user.expect("Are you sure", Answer::Yes);
    frame->findChild<QMdiSubWindow*>()->close();
    EXPECT_TRUE(QTest::qWaitFor([&] { return menus() == own; }));
}

TEST_F(Frame, OpensAndClosesAProjectByTheFileMenuAndTellsAboutItself) {
    ASSERT_TRUE(files::write("C:\\One.qx6", writeProject(smallCourse("S1 P1"))));
    user.pick("").pick("C:\\One.qx6");
    choose("File", "Open Project");
    EXPECT_TRUE(openProjects().empty()) << "the user chose none";
    choose("File", "Open Project");
    ASSERT_EQ(openProjects().size(), 1u);
    EXPECT_EQ(openProjects().back()->file(), "C:\\One.qx6");
    user.expect("Are you sure", Answer::Yes);
    choose("File", "Close Project");
    EXPECT_TRUE(QTest::qWaitFor([] { return openProjects().empty(); }));

    QString title;
    inDialog([&](QWidget& about) {
        title = about.windowTitle();
        about.close();
    });
    choose("Help", "About");
    EXPECT_TRUE(title.startsWith("About "));
}

TEST_F(Frame, NoProjectClosesBeforeAllHaveAgreed) {
    for (const char* name : {"One", "Two"}) MarkChanged(open(name).project, 0);
    user.expect("Save Changes", Answer::No).expect("Save Changes", Answer::Cancel);
    frame->close();
    EXPECT_TRUE(frame->isVisible());
    EXPECT_EQ(openProjects().size(), 2u);
    user.expect("Save Changes", Answer::Yes).expect("Save Changes", Answer::No);
    frame->close();
    EXPECT_FALSE(frame->isVisible());
    EXPECT_TRUE(QTest::qWaitFor([] { return openProjects().empty(); }));
}

TEST_F(Frame, RefusesAndHoldsALogoutOnlyWhileChangesAreUnsaved) {
    const std::string helper = places.machine("temporary/gnome-session-inhibit");
    std::ofstream(helper) << "#!/bin/sh\nexec cat";
    std::filesystem::permissions(helper, std::filesystem::perms::owner_all);
    const QByteArray path = qgetenv("PATH");
    qputenv("PATH", QByteArray::fromStdString(places.machine("temporary")) + ':' + path);
    speedUp();
    const auto* hold = frame->findChild<QProcess*>();
    OpenProject& project = open("One");
    QTest::qWait(20);
    EXPECT_EQ(hold->state(), QProcess::NotRunning);
    EXPECT_TRUE(frame->agreesToClose(ui::Cause::System));
    MarkChanged(project.project, 0);
    EXPECT_FALSE(frame->agreesToClose(ui::Cause::System));
    EXPECT_TRUE(QTest::qWaitFor([&] { return hold->state() == QProcess::Running; }));
    choose("File", "Save Project");
    EXPECT_TRUE(QTest::qWaitFor([&] { return hold->state() == QProcess::NotRunning; }));
    qputenv("PATH", path);
}

TEST_F(Frame, TheExitWaitsForBusyProjects) {
    speedUp();
    const int slot = open("One").slot;
    modForms::SetWindowState(WindowState::Busy, slot);
    inDialog([](QWidget& question) {
        QTest::keyClicks(question.focusWidget(), "y ");  // whoever is typing has not read it
        press(question, "No");
    });
    frame->close();
    QTest::qWait(20);
    modForms::SetWindowState(WindowState::Idle, slot);
    QTest::qWait(20);
    EXPECT_TRUE(frame->isVisible()) << "the user said No";

    {
        const ui::LongWork work;
        modForms::SetWindowState(WindowState::Busy, slot);
        inDialog([](QWidget& question) { press(question, "Yes"); });
        frame->close();
        modForms::SetWindowState(WindowState::Idle, slot);
        QTest::qWait(20);
        EXPECT_TRUE(frame->isVisible()) << "the work goes on";
    }
    EXPECT_TRUE(QTest::qWaitFor([&] { return !frame->isVisible(); }));
}

TEST_F(Frame, AutoSavesEveryMinuteToo) {
    program().giAutoSave = 1;
    OpenProject& project = open("One");
    MarkChanged(project.project, 0);
    speedUp();
    EXPECT_TRUE(QTest::qWaitFor([&] { return !project.project.bProjectChanged; }));
    // The interval is shortened while the count is beyond it.
    program().giAutoSave = 1000;
    QTest::qWait(50);
    program().giAutoSave = 3;
    MarkChanged(project.project, 0);
    EXPECT_TRUE(QTest::qWaitFor([&] { return !project.project.bProjectChanged; }));
    user.expect("Are you sure", Answer::Yes);
    frame->close();
}

TEST_F(Frame, ShowsInItsStatusBarWhyAnAutoSaveFailedUntilASaveSucceeds) {
    const auto status = [&] { return frame->findChild<ui::StatusBar*>()->text(); };
    program().giAutoSave = 1;
    MarkChanged(open("One").project, 0);
    ASSERT_TRUE(files::write("C:\\One.qx6", "a colleague's"));
    speedUp();
    EXPECT_TRUE(QTest::qWaitFor([&] { return status().starts_with("The project was not saved. Another program"); }));
    EXPECT_EQ(files::read("C:\\One.qx6"), "a colleague's");
    user.expect("Another program has changed", Answer::Yes);
    choose("File", "Save Project");
    EXPECT_EQ(status(), files::shown("C:\\One.qx6"));
}

TEST_F(Frame, ReadsTheAudioSettingsWhenItLoads) {
    ASSERT_TRUE(settings::write("Audio", "InputDevice", "Headset"));
    frame.emplace().load();
    EXPECT_EQ(std::exchange(modTools::gstAudioInputDevice, {}), "Headset");
}

TEST_F(Frame, OpensTheAudioStudioOnAProjectsSoundsUnlessTheirFolderIsALink) {
    const SoundServer none;
    const auto studio = [&](int entry) {
        const auto menuOf = [](const QWidget& parent, const QString& caption) {
            const auto items = parent.actions();
            return (*std::ranges::find(items, caption, [](const QAction* item) { return plain(item->text()); }))
                ->menu();
        };
        return menuOf(*menuOf(*frame->menuBar(), "Tools"), "Audio Studio")->actions().at(entry);
    };
    EXPECT_FALSE(studio(0)->isEnabled());
    user.pick("");
    studio(1)->trigger();

    const std::string sounds = open("Safety").ProjectFolder.ImagesUser;
    ASSERT_TRUE(files::createFolders(sounds) && files::write(sounds + "talk.mp3", ""));
    user.expect("necessary hardware");
    inDialog([](QWidget& form) {
        EXPECT_EQ(form.findChild<QListWidget*>()->item(0)->text(), "talk.mp3");
        press(form, "Exit");
    });
    studio(0)->trigger();

    ASSERT_TRUE(files::removeFolder(sounds));
    std::filesystem::create_symlink(places.machine("temporary"), places.machine("home/images/user"));
    user.expect("The files of this project cannot be shown.");
    studio(0)->trigger();
}
