#include "editor/project/windows/ProjectDialogs.h"

#include <QComboBox>
#include <QLineEdit>
#include <QTest>

#include "common/ProgramSettings.h"
#include "platform/ui/TextBox.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class ProjectDialogs : public InPlaces {
  protected:
    void SetUp() override {
        program().gstProjectPath = "C:\\Courses\\";
        ASSERT_TRUE(files::createFolder("C:\\Courses"));
    }
    void TearDown() override { program() = former_; }

    // Types into the field that has the focus and goes on to the next one.
    static void type(const QString& text) {
        QTest::keyClicks(QApplication::focusWidget(), text);
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
    }
    // The label of the field that has the focus.
    static QString field(const QWidget& form) {
        for (const QLabel* label : form.findChildren<QLabel*>()) {
            if (label->buddy() == QApplication::focusWidget()) return plain(label->text());
        }
        return QApplication::focusWidget()->accessibleName();
    }

    ScriptedQuestions user;

  private:
    ProgramSettings former_ = program();
};

}  // namespace

TEST_F(ProjectDialogs, NewProjectIsFilledInReadingOrder) {
    inDialog([](QWidget& form) {
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        EXPECT_EQ(field(form), "Project Name");
        QKeyEvent sharpS(QEvent::KeyPress, Qt::Key_ssharp, Qt::NoModifier, "\u00DF");
        QApplication::sendEvent(QApplication::focusWidget(), &sharpS);
        type(" (1.2)");
        EXPECT_EQ(field(form), "Project Location");
        type("~/Courses");
        EXPECT_EQ(field(form), "Browse");
        type("");
        EXPECT_EQ(field(form), "Project Title");
        type("Safety: at work");
        EXPECT_EQ(field(form), "Initial Number of Sections");
        fieldOf<QComboBox>(form, "Initial Number of Sections").setCurrentText("Set 15 Inital Sections");
        press(form, "OK");
    });
    const std::optional<ProjectWish> wish = modForms::Show_New();
    ASSERT_TRUE(wish);
    EXPECT_EQ(wish->name, "\xDF (1.2)");
    EXPECT_EQ(wish->location, "C:\\Courses");
    EXPECT_EQ(wish->title, "Safety: at work");
    EXPECT_EQ(wish->sections, 15);
}

TEST_F(ProjectDialogs, ARefusedEntryKeepsTheDialogOpen) {
    ASSERT_TRUE(files::createFolder("C:\\Courses\\Taken"));
    user.expect("This Project already exists.").expect("valid Project Title.");
    inDialog([](QWidget& form) {
        type("Taken");
        press(form, "OK");
        EXPECT_EQ(field(form), "Project Name");
        type("Free");
        press(form, "OK");
        EXPECT_EQ(field(form), "Project Title");
        EXPECT_TRUE(form.isVisible());
        press(form, "Cancel");
    });
    EXPECT_FALSE(modForms::Show_New());
}

TEST_F(ProjectDialogs, SaveAsNeedsAnotherNameOrPlace) {
    user.pick("C:\\Courses\\2025");
    ASSERT_TRUE(files::createFolder("C:\\Courses\\2025"));
    inDialog([](QWidget& form) {
        const auto mayConfirm = [&] { return buttonOf(form, "OK")->isEnabled(); };
        fieldOf<QLineEdit>(form, "Project Title").setText("Another title");
        EXPECT_FALSE(mayConfirm());
        type("safety");
        EXPECT_TRUE(mayConfirm());
        fieldOf<QLineEdit>(form, "Project Name").setText("Safety");
        EXPECT_FALSE(mayConfirm());
        press(form, "...");
        EXPECT_TRUE(mayConfirm());
        press(form, "OK");
    });
    const std::optional<ProjectWish> wish = modForms::Show_SaveAs("Safety", "Safety at work");
    ASSERT_TRUE(wish);
    EXPECT_EQ(wish->name, "Safety");
    EXPECT_EQ(wish->location, "C:\\Courses\\2025");
    EXPECT_EQ(wish->title, "Another title");
}

TEST_F(ProjectDialogs, MissingSystemFilesStandInTheMessageList) {
    modForms::ShowMissing({});
    QString list;
    inDialog([&](QWidget& form) {
        list = form.windowTitle() + "|" + form.findChild<ui::TextArea*>()->toPlainText();
        press(form, "OK");
    });
    modForms::ShowMissing({.missing = {"/system/blank.gif", "/system/space.gif"}});
    EXPECT_TRUE(list.startsWith("Resource Errors|") && list.endsWith("/system/blank.gif\n/system/space.gif"))
        << list.toStdString();
}

TEST_F(ProjectDialogs, TheLocationMayBeTypedInTheMachinesFormAndInAnyLetters) {
    const QString folder = "\u041A\u0443\u0440\u0441\u044B";
    program().gstProjectPath = "C:\\" + files::nameFromMachine(folder.toStdString());
    ASSERT_TRUE(files::createFolder(program().gstProjectPath));
    const QString shown = QString::fromStdString(places.machine("home/")) + folder;
    for (const QString& location : {shown, "~/" + folder}) {
        inDialog([&](QWidget& form) {
            auto& box = fieldOf<QLineEdit>(form, "Project Location");
            EXPECT_EQ(box.text(), shown);
            box.setText(location);
            fieldOf<QLineEdit>(form, "Project Name").setText("Safety 2");
            press(form, "OK");
        });
        const std::optional<ProjectWish> wish = modForms::Show_SaveAs("Safety", "");
        ASSERT_TRUE(wish);
        EXPECT_EQ(wish->location, program().gstProjectPath);
    }
}
