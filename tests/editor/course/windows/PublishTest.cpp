// The commands Publish Project and Instructional Design Diagnostics, by the keyboard alone.
#include <gmock/gmock.h>

#include <QMdiArea>
#include <QMdiSubWindow>

#include "document/ProjectFile.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "platform/Machine.h"
#include "platform/files/Settings.h"
#include "platform/ui/Colours.h"
#include "platform/zip/ZipArchive.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

using questions::Answer;
using testing::HasSubstr;

namespace {

const std::string kToday = "C:\\Courses\\Safety\\publish\\DEC_05_2026\\";

void key(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) {
    QTest::keyClick(QApplication::focusWidget(), key, modifiers);
}

// Presses the key until the button or option with this caption has the focus.
void reach(const QString& caption, Qt::Key by = Qt::Key_Tab) {
    for (int presses = 0; presses < 40; ++presses) {
        const auto* button = qobject_cast<QAbstractButton*>(QApplication::focusWidget());
        if (button && plain(button->text()).startsWith(caption)) return;
        key(by);
    }
    FAIL() << "the keyboard does not lead to " << caption.toStdString();
}

void push(const QString& caption) {
    reach(caption);
    key(Qt::Key_Space);
}

// A screen without a window manager leaves this to the program.
void giveKeysTo(QWidget& window) {
    window.activateWindow();
    ASSERT_TRUE(QTest::qWaitFor([&] { return QApplication::activeWindow() == &window; }));
}

// In the next dialog, which a failed test leaves all the same.
void withKeysIn(const std::function<void(QWidget&)>& work) {
    inDialog([work](QWidget& form) {
        giveKeysTo(form);
        work(form);
        if (testing::Test::HasFailure()) form.close();
    });
}

// Pushes a button of `form`, works in the dialog that comes, and is back.
void through(QWidget& form, const QString& caption, const std::function<void(QWidget&)>& work) {
    reach(caption);
    QTimer waiting;
    QObject::connect(&waiting, &QTimer::timeout, [&] {
        if (QApplication::activeModalWidget() == &form) return;
        waiting.stop();
        withKeysIn(work);
    });
    waiting.start(0);
    key(Qt::Key_Space);
    if (form.isVisible()) giveKeysTo(form);
}

// All that the form's visible labels and boxes say.
std::string shown(const QWidget& form) {
    QString texts = form.windowTitle() + "\n";
    for (const QLabel* label : form.findChildren<QLabel*>())
        texts += label->isVisible() ? plain(label->text()) + "\n" : "";
    for (const auto* box : form.findChildren<QPlainTextEdit*>())
        texts += box->isVisible() ? box->toPlainText() + "\n" : "";
    return texts.toStdString();
}

void leaveSuccess(QWidget& result) {
    EXPECT_THAT(shown(result), HasSubstr("Publish Success"));
    key(Qt::Key_Space);
    EXPECT_TRUE(result.isVisible()) << "whoever typed a blank meanwhile has not read it";
    key(Qt::Key_Return);
}

class PublishCommand : public InFrame {
  protected:
    PublishCommand() {
        machine::holdClock(std::tm{.tm_mday = 5, .tm_mon = 11, .tm_year = 126});
        const SampleCourse sample;
        const std::string file = sample.makeFolder("C:\\Courses\\Safety\\").Root + "Safety.qx6";
        files::write(file, writeProject(sample.project)).orThrow();
        modForms::OpenFile(file);
        window = dynamic_cast<cvMain*>(frame->findChild<QMdiArea*>()->currentSubWindow()->widget());
    }
    ~PublishCommand() override {
        frame.reset();
        machine::holdClock({});
    }

    void publish(const std::function<void(QWidget&)>& work) {
        giveKeysTo(*frame);
        withKeysIn(work);
        key(Qt::Key_F5, Qt::ControlModifier);
    }
    Project& project() { return window->open().project; }
    bool isInWorkFolder(const std::string& name) { return files::exists(window->open().WorkFolder.Root + name); }

    ScriptedQuestions user;
    cvMain* window = nullptr;
};

}  // namespace

TEST_F(PublishCommand, MakesThePackageThatTheDesignerChose) {
    project().arrPageIndex[1].Title = "Saved first";
    project().bProjectChanged = true;
    user.expect("Save Changes", Answer::Yes);
    publish([&](QWidget& form) {
        reach("Multi SCO", Qt::Key_Right);
        key(Qt::Key_Tab);
        QTest::keyClicks(QApplication::focusWidget(), " R&D ");
        through(form, "Multi SCO Assessment", [](QWidget& summary) {
            EXPECT_THAT(shown(summary), HasSubstr("Section 3: 5 Quiz Pages 1, 2, 3, 4, 5. Result Page 6."));
            through(summary, "Change", [](QWidget&) {
                key(Qt::Key_Tab);
                key(Qt::Key_End);
                key(Qt::Key_Up);
                push("OK");
            });
            EXPECT_THAT(shown(summary), HasSubstr("Passmark 4 out of 5\nFull SCORM"));
            push("OK");
        });
        through(form, "Multi SCO Assessment", [](QWidget& summary) {
            through(summary, "Change", [](QWidget&) {
                key(Qt::Key_Tab);
                key(Qt::Key_Up);
                push("OK");
            });
            key(Qt::Key_Escape);
        });
        reach("Corvane Hosting");
        reach("ORACLE", Qt::Key_Down);
        push("Powered by");
        through(form, "OK", leaveSuccess);
    });

    EXPECT_THAT(archives::read(kToday + "Safety_MULTISCO.zip", "imsmanifest.xml").value_or(""),
                testing::AllOf(HasSubstr("\"item0\">\r\n      <title>R&amp;D<"), HasSubstr("masteryscore>80<")));
    EXPECT_THAT(files::read("C:\\Courses\\Safety\\Safety.qx6"), HasSubstr("Saved first"));
    EXPECT_EQ(project().recProject.stManifestTitle, "R&D");
    EXPECT_FALSE(project().bProjectChanged);
    EXPECT_EQ(settings::read("Setup", "Oracle") + settings::read("Setup", "Powered"), "10");
    EXPECT_TRUE(isInWorkFolder("index.htm"));
    EXPECT_FALSE(isInWorkFolder("imsmanifest.xml"));
}

TEST_F(PublishCommand, OnlyAPackageNeedsATitle) {
    publish([&](QWidget& form) {
        key(Qt::Key_Tab);
        EXPECT_EQ(qobject_cast<QLineEdit*>(QApplication::focusWidget())->text(), "Safe at Work");
        key(Qt::Key_Space);
        user.expect("A valid Manifest Title must be added.");
        key(Qt::Key_Return);
        reach("Single SCO", Qt::Key_Backtab);
        reach("HTML", Qt::Key_Right);
        through(form, "OK", leaveSuccess);
    });
    EXPECT_TRUE(archives::read(kToday + "Safety_HTML.zip", "index.htm"));
}

TEST_F(PublishCommand, HaltAsksAndLeavesTheDialogOpenForAnotherTry) {
    publish([&](QWidget& form) {
        user.expect("Do you want to halt this count?", Answer::No).expect("Halt Procedure", Answer::Yes);
        QTimer untilBusy;
        untilBusy.start(0);
        QObject::connect(&untilBusy, &QTimer::timeout, [&] {
            if (!form.findChild<QProgressBar*>() || !buttonOf(form, "Halt")->isVisible()) return;
            untilBusy.stop();
            EXPECT_FALSE(form.close());
            push("Halt");
            key(Qt::Key_Tab);
            push("Halt");
        });
        through(form, "OK", [](QWidget& result) {
            push("View Errors");
            EXPECT_THAT(shown(result), testing::AllOf(HasSubstr("Publish Issues"), HasSubstr("was halted")));
            key(Qt::Key_Escape);
        });
        EXPECT_FALSE(files::exists(kToday + "Safety_SINGLESCO.zip"));
        through(form, "OK", leaveSuccess);
    });
    EXPECT_TRUE(files::exists(kToday + "Safety_SINGLESCO.zip"));
}

TEST_F(PublishCommand, OnlyPublishGoesOnAfterAccessibilityIssues) {
    project().recProject.bAccess = kTrue;
    const int movie = project().arrMOVIE[1].iPageIndex;
    const auto isMarked = [&] {
        QTreeWidgetItemIterator node(window->findChild<CourseTree*>());
        node += movie;
        return (*node)->background(0) == ui::colour(garrIssueColours[MEDIA_WITHOUT_TEXT]);
    };
    publish([](QWidget& results) {
        EXPECT_THAT(shown(results), HasSubstr("There are 4 page(s) which contain multimedia"));
        key(Qt::Key_Return);
    });
    EXPECT_TRUE(isMarked());
    publish([](QWidget& results) { results.close(); });
    EXPECT_FALSE(isMarked());

    bool wentOn = false;
    publish([&](QWidget&) {
        push("Publish");
        withKeysIn([&](QWidget& form) {
            wentOn = form.windowTitle() == "Publish Criteria";
            through(form, "Diagnostic", [](QWidget& report) {
                EXPECT_THAT(shown(report), HasSubstr("Summary: 3 Sections and 18 Pages"));
                push("Exit");
            });
            key(Qt::Key_Escape);
        });
    });
    EXPECT_TRUE(wentOn);
    EXPECT_FALSE(isInWorkFolder("index.htm"));
}
