#include "editor/windows/GlobalPreferences.h"

#include <QComboBox>
#include <QLineEdit>
#include <QSpinBox>

#include "common/ProgramSettings.h"
#include "designs/Backgrounds.h"
#include "designs/Packages.h"
#include "document/Project.h"
#include "editor/project/ProjectPlace.h"
#include "tests/designs/windows/ChoosePackage.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class GlobalPreferences : public InPlaces {
  protected:
    void SetUp() override {
        places.useRealInstallation();
        program() = modMain::readSettings();
        program().gstProjectPath = "C:\\Old\\";
        ASSERT_TRUE(files::createFolder("C:\\Old"));
        ASSERT_TRUE(files::createFolder("C:\\New"));
    }
    void TearDown() override { program() = former_; }

    ScriptedQuestions user;

  private:
    ProgramSettings former_ = program();
};

TEST_F(GlobalPreferences, AreStoredWhenTheUserConfirms) {
    user.expect(files::shown("C:\\Gone") + " not recognised as a valid folder.").pick("Georgia");
    inDialog([](QWidget& form) {
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        auto& autoSave = fieldOf<QSpinBox>(form, "Auto-Save Interval");
        autoSave.setValue(5);
        QTest::mouseClick(autoSave.findChild<QLineEdit*>(), Qt::LeftButton);
        QTest::keyClicks(&autoSave, "10");
        press(form, "Change...");
        fieldOf<QComboBox>(form, "Button Design").setCurrentText("Green");
        fieldOf<QComboBox>(form, "Section Navigation").setCurrentText("No movement between sections");
        auto& folder = fieldOf<QLineEdit>(form, "Default Project Folder");
        folder.setText("C:\\Gone");
        press(form, "OK");
        EXPECT_TRUE(form.isVisible());
        folder.setText("C:\\New");
        press(form, "OK");
    });
    EXPECT_TRUE(modForms::Show_Settings());
    for (const ProgramSettings& settings : {program(), modMain::readSettings()}) {
        EXPECT_EQ(settings.gstProjectPath, "C:\\New\\");
        EXPECT_EQ(settings.giAutoSave, 10);
        EXPECT_EQ(settings.grecDefaultFont.stName, "Georgia");
        EXPECT_EQ(settings.gstDesignButtons, "C:\\Program Files\\Brisa\\design6\\green\\");
        EXPECT_FALSE(settings.gbSectionMove);
    }
}

TEST_F(GlobalPreferences, StayAsTheyWereAfterCancel) {
    inDialog([](QWidget& form) {
        fieldOf<QSpinBox>(form, "Auto-Save Interval").setValue(10);
        press(form, "Cancel");
    });
    EXPECT_FALSE(modForms::Show_Settings());
    EXPECT_EQ(program().giAutoSave, 0);
    EXPECT_EQ(modMain::readSettings().giAutoSave, 0);
}

TEST_F(GlobalPreferences, GiveNewProjectsTheirBackgroundsAndTexts) {
    const auto changeBoth = [&](const char* end) {
        user.expect("Replace the backgrounds", questions::Answer::Yes);
        inDialog([&](QWidget& form) {
            inDialog([](QWidget& backgrounds) {
                EXPECT_EQ(backgrounds.windowTitle(), "Global Backgrounds");
                choosePackage("Yellow");
                press(backgrounds, "Select...");
                press(backgrounds, "OK");
            });
            press(form, "Select...");
            inDialog([](QWidget& texts) {
                fieldOf<QLineEdit>(texts, "Exit").setText("Leave");
                press(texts, "OK");
            });
            press(form, "Edit...");
            user.expect("lose your changes", questions::Answer::No);
            form.close();
            press(form, end);
        });
        modForms::Show_Settings();
    };
    const auto newProject = [](const std::string& name) {
        ProjectPlace place;
        Project project;
        EXPECT_TRUE(createProject({"C:\\New", name, name}, place, project));
        return describe(PackageKind::Backgrounds, place.pub_stPath + "images\\system").Title + ", " +
               project.recButtonTexts[ALT_CLOSETHECOURSE];
    };
    changeBoth("Cancel");
    EXPECT_EQ(newProject("First"), "Aqua, Close the course");
    changeBoth("OK");
    EXPECT_EQ(newProject("Second"), "Yellow, Leave");
    const std::string usersOwn = globalBackgroundsFolder() + "drawing.png";
    ASSERT_TRUE(files::write(usersOwn, ""));
    inDialog([](QWidget& form) {
        press(form, "Reset");
        press(form, "OK");
    });
    EXPECT_TRUE(modForms::Show_Settings());
    EXPECT_TRUE(files::exists(usersOwn));
    EXPECT_EQ(newProject("Third"), "Aqua, Leave");
}
