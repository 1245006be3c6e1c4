#include "platform/ui/LongWork.h"

#include <gtest/gtest.h>

#include <QPushButton>
#include <QTest>
#include <QVBoxLayout>

#include "platform/ui/Application.h"
#include "platform/ui/Form.h"
#include "platform/ui/Menu.h"

namespace {

class Window : public QWidget, public ui::Form {
  public:
    Window() : Form(this, "frmWindow") {
        auto* rows = new QVBoxLayout(this);
        rows->addWidget(&command);
        rows->addWidget(&display);
        auto* inside = new QVBoxLayout(&display);
        inside->addWidget(&stop);
        auto* action = new QAction(this);
        action->setShortcut(QKeySequence("Ctrl+S"));
        addAction(action);
        connect(action, &QAction::triggered, this, [this] { log += "shortcut "; });
        connect(&command, &QPushButton::clicked, this, [this] { log += "command "; });
        connect(&stop, &QPushButton::clicked, this, [this] { log += "stop "; });
        load();
        show();
    }
    // Everything that the user can do to it.
    std::string used() {
        activateWindow();
        ui::letEventsRun();
        log.clear();
        for (QPushButton* button : {&stop, &command}) QTest::mouseClick(button, Qt::LeftButton);
        QTest::keyClick(this, Qt::Key_S, Qt::ControlModifier);
        QTest::keyClick(windowHandle(), Qt::Key_Space);  // goes to the focus
        ui::letEventsRun();
        return log;
    }

    QWidget display;
    QPushButton command, stop;
    std::string log;

  protected:
    void onCloseDuringWork() override { log += "later "; }
};

}  // namespace

TEST(LongWork, LeavesOnlyItsDisplayToTheUser) {
    Window window;
    EXPECT_EQ(window.used(), "stop command shortcut command ");
    {
        const ui::LongWork work(&window.display);
        EXPECT_EQ(window.used(), "stop stop ") << "the mouse and the keyboard reach the Stop button";
        EXPECT_FALSE(window.close());
        EXPECT_EQ(window.log, "stop stop later ");

        QPushButton question("A box that the work shows");
        int answers = 0;
        QObject::connect(&question, &QPushButton::clicked, [&] { ++answers; });
        question.show();
        QTest::mouseClick(&question, Qt::LeftButton);
        EXPECT_EQ(answers, 1);
    }
    EXPECT_EQ(window.used(), "stop command shortcut command ");
    EXPECT_TRUE(window.close());
}

// The designer has gone to another program, or the window is still on its way back from behind a dialog.
TEST(LongWork, GivesTheKeyboardBackToAWindowThatIsNotActive) {
    Window window;
    QWidget other;
    other.show();
    for (const bool isActive : {true, false}) {
        window.activateWindow();
        window.command.setFocus();
        (isActive ? static_cast<QWidget&>(window) : other).activateWindow();
        ui::letEventsRun();
        EXPECT_EQ(window.isActiveWindow(), isActive);
        {
            const ui::LongWork work(&window.display);
            EXPECT_EQ(window.focusWidget(), &window.stop);
        }
        window.activateWindow();
        ui::letEventsRun();
        EXPECT_TRUE(window.command.hasFocus());
    }
}
