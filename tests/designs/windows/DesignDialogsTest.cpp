#include <QListWidget>
#include <QScopeGuard>
#include <QScreen>

#include "designs/windows/BackgroundsDialog.h"
#include "designs/windows/ColoursDialog.h"
#include "designs/windows/DesignDialog.h"
#include "designs/windows/LogoDialog.h"
#include "designs/windows/PackageDialogs.h"
#include "platform/ui/TextBox.h"
#include "richtext/ColourPicker.h"
#include "tests/designs/InProjectFolder.h"
#include "tests/designs/windows/ChoosePackage.h"

using enum PackageKind;
using questions::Answer;

class DesignDialogs : public InProjectFolder {
  protected:
    // Takes other buttons and other backgrounds in the design dialog.
    void takeDesign(QWidget& form, const QString& title) {
        user.expect("Replace the buttons", Answer::Yes).expect("Replace the backgrounds", Answer::Yes);
        choosePackage(title);
        press(form, "Change Buttons");
        inDialog([&](QWidget& backgrounds) {
            EXPECT_EQ(backgrounds.windowTitle(), "Project Backgrounds");
            choosePackage(title);
            press(backgrounds, "Select...");
            press(backgrounds, buttonOf(backgrounds, "OK")->isEnabled() ? "OK" : "Cancel");
        });
        press(form, "Change Backgrounds");
    }
};

TEST_F(DesignDialogs, BringNewPicturesIntoTheProjectWithOKOnly) {
    const Content before = contentOf(images);
    for (const bool confirms : {false, true}) {
        EXPECT_TRUE(contentOf(images) == before);
        cvDesigns form({}, system);
        inDialog([&](QWidget&) {
            takeDesign(form, "Green");
            EXPECT_TRUE(has("exit.png", design("aqua")));
            user.expect("lose your changes", Answer::No);
            form.close();
            if (confirms) files::write(system + "header.xcf", "saved while the dialog is open").orThrow();
            press(form, confirms ? "OK" : "Cancel");
        });
        EXPECT_EQ(modVorl::DisplayModal(form), confirms);
        EXPECT_TRUE(form.pictures().bButtonSwitch && form.pictures().bBackChanges);
    }
    EXPECT_TRUE(has("exit.png", design("green")));
    EXPECT_TRUE(has("backgroundtop.gif", design("green")));
    EXPECT_EQ(files::read(system + "header.xcf"), "saved while the dialog is open");
}

TEST_F(DesignDialogs, TellWhenAnotherProgramIsChoosingPicturesAndGoOnAfterIt) {
    std::optional<SafeFolder> theirs(system);
    cvDesigns form({}, system);
    inDialog([&](QWidget&) {
        user.expect("Another program is changing this folder");
        press(form, "Change Buttons");
        EXPECT_EQ(user.asked().back().text.find("Routine"), std::string::npos) << "it is no fault of the program";
        theirs.reset();
        takeDesign(form, "Green");
        press(form, "OK");
    });
    EXPECT_TRUE(modVorl::DisplayModal(form));
    EXPECT_TRUE(has("exit.png", design("green")));
}

TEST_F(DesignDialogs, TheTextsOfACourseLeaveOKOnTheScreenWithALargeFont) {
    const auto restore = qScopeGuard([usual = QApplication::font()] { QApplication::setFont(usual); });
    QApplication::setFont(QFont(QApplication::font().family(), 12));
    inDialog([](QWidget& form) {
        const QRect screen = form.screen()->availableGeometry();
        EXPECT_TRUE(screen.contains(form.geometry()));
        EXPECT_NEAR(form.geometry().center().x(), screen.center().x(), 20);
        press(form, "Cancel");
    });
    ColoursAndTexts edited = coloursAndTextsOf(Project());
    modAccessFiles::gDoProjectColours(edited, false);
}

TEST_F(DesignDialogs, OfferOKOnlyWhileSomethingDiffers) {
    cvDesigns form({.bSectionMove = true, .iBookmarking = 1, .bIncludeAllImages = true}, system);
    inDialog([&](QWidget&) {
        const QPushButton* const ok = buttonOf(form, "OK");
        takeDesign(form, "Aqua");
        EXPECT_FALSE(ok->isEnabled());
        auto& bookmarking = fieldOf<QComboBox>(form, "Page Bookmarking");
        for (const char* choice : {"None", "Non-assessment sections", "All sections"}) {
            bookmarking.setCurrentText(choice);
            EXPECT_EQ(ok->isEnabled(), bookmarking.currentIndex() != 1);
        }
        fieldOf<QComboBox>(form, "Section Navigation").setCurrentText("No movement between sections");
        for (QAbstractButton* button : form.findChildren<QAbstractButton*>()) {
            if (plain(button->text()) == "Allow Audio Files" || plain(button->text()).startsWith("All files in incl"))
                button->click();
        }
        press(form, "OK");
    });
    ASSERT_TRUE(modVorl::DisplayModal(form));
    EXPECT_EQ(form.choices(),
              (DesignChoices{.bAudio = true, .iBookmarking = 2, .bIncludeAllFiles = true, .bIncludeAllImages = true}));
    EXPECT_FALSE(form.pictures().any());
}

TEST_F(DesignDialogs, ShowEachPackageByItsPictureAndTellWhatOneLacks) {
    const std::string mine = pinkWithout(Buttons, {"buttons.ini", "help.png", "backs.png"});
    user.expect("required images appear to be missing.\r\rhelp.png")
        .expect("Some optional files are missing from your selected package.\rbacks.png", Answer::No);
    inDialog([&](QWidget& form) {
        auto& gallery = fieldOf<QListWidget>(form, "Packages");
        EXPECT_EQ(gallery.currentItem()->text(), "Aqua");
        const auto picture = [&](int row) { return gallery.item(row)->icon().pixmap(kPackagePicture).toImage(); };
        for (int row = 1; row < gallery.count(); ++row) EXPECT_NE(picture(row), picture(row - 1));
        QTest::keyClick(&gallery, Qt::Key_End);
        EXPECT_EQ(gallery.currentItem()->text(), "Mine");
        QTest::keyClick(&gallery, Qt::Key_Return);
        EXPECT_TRUE(files::copyFile(design("pink") + "help.png", mine + "help.png", files::Existing::Keep));
        QTest::keyClick(&gallery, Qt::Key_Return);
        QTest::keyClick(&gallery, Qt::Key_Escape);
    });
    EXPECT_FALSE(modFlashMenu::gFlashMenuSelect(system, Buttons));
    EXPECT_TRUE(has("exit.png", design("aqua")));
}

TEST_F(DesignDialogs, SaveAPackageOfWhatAProjectHas) {
    user.expect("semicolon");
    inDialog([](QWidget& form) {
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        for (const char* title : {"Cards; ours", "Our cards"}) {
            fieldOf<QLineEdit>(form, "Title").setText(title);
            press(form, "OK");
        }
    });
    EXPECT_TRUE(modFlashMenu::gFlashMenuStrip(menu, Menu));
    EXPECT_EQ(describe(Menu, packagesOf(Menu).back()), (PackageDetails{"Our cards", "Our cards"}));

    user.expect("No flash menu file found in this project.").expect("No flash menu folder found in this project.");
    user.expect("No images/system folder found in this project.");
    EXPECT_FALSE(modFlashMenu::gFlashMenuStrip(system, Menu));
    EXPECT_FALSE(modFlashMenu::gFlashMenuStrip("C:\\Gone\\", Menu));
    EXPECT_FALSE(modFlashMenu::gFlashMenuStrip("C:\\Gone\\", Buttons));
}

TEST_F(DesignDialogs, TakeABackgroundOfTheUsersOwn) {
    user.pick(system + "small_video.jpg");
    inDialog([](QWidget& form) {
        press(form, "Browse...");
        press(form, "OK");
    });
    EXPECT_TRUE(modForms::Show_Backgrounds(false, system));
    EXPECT_EQ(files::read(system + "backgroundtop.jpg"), files::read(system + "small_video.jpg"));
}

TEST_F(DesignDialogs, EditColoursAndTexts) {
    ColoursAndTexts edited = modAccessFiles::gRegistry_GetHTML_Labels(), expected = edited;
    expected.colours[0] = 0x336699;
    expected.texts[ALT_GOBACKTOPREVIOUSSECT] = "Back a chapter";
    expected.texts[TEMP_TEXT_ONLY] = "Words";
    inDialog([&](QWidget& form) {
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        inDialog([](QWidget& picker) {
            static_cast<colSelect&>(picker).changeCol(0x336699);
            press(picker, "OK");
        });
        press(form, "Change...");
        fieldOf<QLineEdit>(form, "Previous Section").setText("Back a chapter");
        fieldOf<QLineEdit>(form, "Text only").setText("Words");
        user.expect("lose your changes", Answer::No);
        QTest::keyClick(&form, Qt::Key_Escape);
        press(form, "OK");
    });
    EXPECT_TRUE(modAccessFiles::gDoProjectColours(edited, false));
    EXPECT_EQ(edited.colours, expected.colours);
    EXPECT_EQ(edited.texts, expected.texts);
}

TEST_F(DesignDialogs, TakeOnlyAPictureForALogo) {
    LogoChoice logo;
    user.pick(system + "buttons.ini").expect("no picture").pick(system + "exit.png");
    inDialog([](QWidget& form) {
        press(form, "Browse...");
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        press(form, "Browse...");
        EXPECT_FALSE(buttonOf(form, "Resize...")->isEnabled()) << "the file is still the user's own";
        fieldOf<QLineEdit>(form, "Text Alternative").setText("A door");
        press(form, "OK");
    });
    EXPECT_TRUE(modLogo::gLogo_Select(logo, {}, {}));
    EXPECT_EQ(logo, (LogoChoice{system + "exit.png", "A door", true}));
}
