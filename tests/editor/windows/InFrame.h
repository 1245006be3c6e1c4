// The running program for tests: its frame on the screen, a home of its own, and the installation of this build.
#pragma once

#include <gtest/gtest.h>

#include <QTest>
#include <optional>

#include "common/ProgramSettings.h"
#include "common/SessionFolders.h"
#include "editor/tree/windows/CourseTree.h"
#include "shell/windows/ProgramFrame.h"
#include "tests/support/TemporaryPlaces.h"

class InFrame : public testing::Test {
  protected:
    // With a home that another process left, or a new one.
    explicit InFrame(const std::string& home = {}) {
        places_.useRealInstallation();
        if (!home.empty()) {
            files::setPlaces({home, files::places().installation, files::places().temporary, home + "/.config"});
        }
        static_cast<void>(files::createFolder("C:\\Courses"));
        program() = modMain::readSettings();
        program().gstProjectPath = "C:\\Courses\\";
        modSetup::SetupTemp();
        frame.emplace();
        frame->load();
        frame->resize(QSize(1024, 768).boundedTo(frame->screen()->availableSize()));
        frame->show();
        activate();
    }
    ~InFrame() override {
        frame.reset();
        modSetup::CleanupTemp();
        program() = {};
    }

    // A screen without a window manager leaves this to the program.
    void activate() {
        frame->activateWindow();
        // The frame counts as active also while a closed menu of it still has the keyboard.
        EXPECT_TRUE(QTest::qWaitFor([&] { return QGuiApplication::focusWindow() == frame->windowHandle(); }));
    }

    std::optional<MDIForm1> frame;

  private:
    TemporaryPlaces places_;
};
