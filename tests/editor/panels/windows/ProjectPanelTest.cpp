#include <gmock/gmock.h>

#include <set>

#include "designs/Packages.h"
#include "document/PageIndex.h"
#include "platform/ui/Text.h"
#include "publish/Builder.h"
#include "tests/designs/windows/ChoosePackage.h"
#include "tests/editor/panels/windows/InPanels.h"
#include "tests/support/FullDisk.h"

class ProjectPanelTest : public InPanels {
  protected:
    ProjectHeader& header() { return project().recProject; }
    bool wasMarked() { return std::exchange(project().bProjectChanged, false); }
    // The text of a label or button that the user sees.
    bool shows(const QString& text) const {
        return std::ranges::any_of(window->findChildren<QWidget*>(), [&](const QWidget* widget) {
            return widget->isVisible() && plain(widget->property("text").toString()) == text;
        });
    }
    void browseForLogo(const std::string& file) {
        user.pick(file);
        inDialog([](QWidget& form) {
            press(form, "Browse...");
            press(form, "OK");
        });
        button("Logo File").click();
    }
};

TEST_F(ProjectPanelTest, KeepsAuthorAndTitleApart) {
    fieldOf<QLineEdit>(*window, "Author's Name").setText("Aaa");
    fieldOf<QLineEdit>(*window, "Title").setText("Ttt");
    EXPECT_TRUE(wasMarked());
    const std::string file = writeProject(project());
    EXPECT_LT(file.find("Aaa"), file.find(header().CourseFont.stName)) << "the first text of the header";
    EXPECT_GT(file.find("Ttt"), file.find(header().Logo.stAlt, file.find("Aaa")));

    Progress silent;
    ASSERT_TRUE(modPage::new_Publish_CreatePreview(project(), {.source = folders, .folders = window->open().WorkFolder},
                                                   silent));
    EXPECT_THAT(files::read(window->open().WorkFolder.Root + "index.htm"), testing::HasSubstr("<title>Ttt</title>"));
}

TEST_F(ProjectPanelTest, ShowsWhatEachMenuStyleNeeds) {
    auto& styles = fieldOf<ui::TabStrip>(*window, "Front Page Details");
    for (const int style : {3, 2, 1}) {
        styles.select(style);
        EXPECT_EQ(header().iMenuStyle, style);
        EXPECT_TRUE(wasMarked());
        EXPECT_EQ(shows("Front Page Instruction"), style == 2);
        EXPECT_EQ(shows("Logo File: helmet.png"), style != 3);
        EXPECT_EQ(shows("Change Menu") && shows("Starter menu"), style == 3);
    }
}

TEST_F(ProjectPanelTest, TakesAMenuOfTheUsersOwn) {
    const std::string mine = userPackagesFolder(PackageKind::Menu) + "\\Mine\\";
    ASSERT_TRUE(files::createFolders(mine));
    ASSERT_TRUE(files::write(mine + "menu.js", "// mine"));
    ASSERT_TRUE(files::write(mine + "menu.ini", "[main]\r\nTitle=My menu\r\n"));
    fieldOf<ui::TabStrip>(*window, "Front Page Details").select(3);
    user.expect("Replace the menu", questions::Answer::Yes);
    choosePackage("My menu");
    button("Change Menu").click();
    EXPECT_TRUE(shows("My menu"));
    EXPECT_EQ(files::read(folders.Images + "menu\\menu.js"), "// mine");
}

TEST_F(ProjectPanelTest, EditsOnlyTheDescriptionOfASection) {
    header().iMenuStyle = 7;
    Project expected = project();
    for (const int entry : {1, 0, 1}) showEntry(entry);
    EXPECT_TRUE(project() == expected) << "looking changes nothing";
    for (const char* hidden : {"Author's Name", "Title", "Logo File: helmet.png", "Fonts", "Design", "Glossary"}) {
        EXPECT_FALSE(shows(hidden)) << hidden;
    }
    QTest::keyClicks(window->findChild<fernBox*>()->focusProxy(), "Xyz");
    EXPECT_THAT(project().arrPageIndex[1].Description, testing::HasSubstr("Xyz"));
    expected.arrPageIndex[1].Description = project().arrPageIndex[1].Description;
    MarkChanged(expected, 1);
    EXPECT_TRUE(project() == expected);
}

TEST_F(ProjectPanelTest, TakesAHelpFileAndGivesItUp) {
    ASSERT_TRUE(files::write("C:\\Guide.pdf", "first"));
    ASSERT_TRUE(files::write("T:\\GUIDE.PDF", "other"));
    user.pick("").pick("C:\\Guide.pdf").expect("Could not copy");
    {
        const FullDisk disk(1);
        for (int i = 0; i < 2; ++i) press(*window, "Help File");
    }
    EXPECT_FALSE(wasMarked());
    EXPECT_TRUE(shows("help.txt"));

    user.pick("C:\\Guide.pdf").pick("T:\\GUIDE.PDF").expect("already holds another file named \"Guide.pdf\"");
    for (const bool isNew : {true, false}) {
        press(*window, "Help File");
        EXPECT_EQ(wasMarked(), isNew);
        EXPECT_TRUE(shows("Guide.pdf"));
        EXPECT_EQ(files::read(folders.IncludedFiles + "Guide.pdf"), "first");
    }
    for (const bool hadOne : {true, false}) {
        press(*window, "Reset");
        EXPECT_EQ(wasMarked(), hadOne);
        EXPECT_TRUE(shows("No Help File Selected"));
    }
}

TEST_F(ProjectPanelTest, TakesALogoOnlyWhenItIsInTheProject) {
    ASSERT_TRUE(files::copyFile(folders.ImagesSystem + "exit.png", "C:\\Our Logo!.png", files::Existing::Keep));
    user.expect("Could not copy");
    {
        const FullDisk disk(1);
        browseForLogo("C:\\Our Logo!.png");
    }
    EXPECT_FALSE(wasMarked());
    EXPECT_TRUE(shows("Logo File: helmet.png"));
    browseForLogo("C:\\Our Logo!.png");
    EXPECT_TRUE(wasMarked());
    EXPECT_TRUE(shows("Logo File: Our_Logo.png"));
    EXPECT_TRUE(files::exists(folders.ImagesUser + "Our_Logo.png"));

    inDialog([](QWidget& form) {
        press(form, "Reset");
        press(form, "OK");
    });
    button("Logo File").click();
    EXPECT_TRUE(shows("<No Logo>"));
}

TEST_F(ProjectPanelTest, ResizesTheLogo) {
    inDialog([](QWidget& form) {
        inDialog([](QWidget& resizer) {
            for (const char* caption : {"Resize to 50%", "Save", "Close"}) itemOf(resizer, caption).trigger();
        });
        press(form, "Resize...");
        EXPECT_THAT(form.findChildren<QLabel*>(),
                    testing::Contains(testing::Property(&QLabel::text, QString("helmet.png (60 x 38)"))));
        press(form, "Cancel");
    });
    button("Logo File").click();
    EXPECT_TRUE(project().arrPageIndex[2].Changed) << "pages name the size of the logo";
}

TEST_F(ProjectPanelTest, ShowsFontDesignAndGlossaryAsTheyAreChosen) {
    user.pick("Georgia");
    press(*window, "Fonts");
    EXPECT_TRUE(wasMarked());
    EXPECT_TRUE(shows(ui::toQt("Georgia (" + std::to_string(header().CourseFont.iSize) + "pts)")));

    user.expect("Replace the buttons", questions::Answer::Yes);
    inDialog([](QWidget& form) {
        choosePackage("Purple");
        press(form, "Change Buttons");
        press(form, "OK");
    });
    press(*window, "Design");
    EXPECT_TRUE(wasMarked());
    EXPECT_TRUE(shows("Design: Purple buttons"));

    inDialog([](QWidget& form) {
        fieldOf<QComboBox>(form, "Glossary").setCurrentIndex(0);
        press(form, "OK");
    });
    press(*window, "Glossary");
    EXPECT_TRUE(wasMarked());
    EXPECT_TRUE(shows("No Glossary defined"));
    EXPECT_FALSE(project().arrGlossary.empty());
}

TEST_F(ProjectPanelTest, LetsTabComeRoundToTheTree) {
    auto* const tree = window->findChild<CourseTree*>();
    tree->setFocus();
    std::set<QWidget*> met;
    while (met.insert(window->focusWidget()).second) QTest::keyClick(window->focusWidget(), Qt::Key_Tab);
    EXPECT_EQ(window->focusWidget(), tree);
    EXPECT_TRUE(met.contains(buttonOf(*window, "Help File")));
}

TEST_F(ProjectPanelTest, SwitchesTheSoundAndAccessibilityButtonsOfPages) {
    header().bAudio = header().bAccess = kFalse;
    int expected = 0;
    for (const char* option : {"Allow Audio Files", "For Accessible Publishing"}) {
        showEntry(0);
        inDialog([=](QWidget& form) {
            for (QCheckBox* box : form.findChildren<QCheckBox*>()) {
                if (plain(box->text()) == option) box->click();
            }
            press(form, "OK");
        });
        press(*window, "Design");
        show(TEXT);
        const auto isFacility = [](QWidget* each) {
            return dynamic_cast<PageFacilities*>(each->parentWidget()) != nullptr;
        };
        EXPECT_EQ(std::ranges::count_if(visible<QAbstractButton>(), isFacility), ++expected);
    }
}

TEST_F(ProjectPanelTest, HasItsOtherSettingsInTheToolsMenu) {
    const auto choose = [&](const QString& item, const QString& field, const QString& typed) {
        inDialog([=](QWidget& form) {
            fieldOf<QLineEdit>(form, field).setText(typed);
            press(form, "OK");
        });
        for (QMenu* menu : window->menus()) {
            for (QAction* action : menu->actions()) {
                if (plain(action->text()) == item) action->trigger();
            }
        }
    };
    choose("Resources Strip - Menus", "Title", "Cards");
    choose("Resources Strip - Backgrounds", "Title", "Waves");
    choose("Resources Strip - Buttons", "Title", "Round");
    for (const char* file : {"Menus/Cards/menu.js", "Backgrounds/Waves/backgroundtop.gif", "Buttons/Round/exit.png"}) {
        EXPECT_TRUE(files::exists(std::string("C:/Courses/_KQ_Resources/") + file)) << file;
    }
    EXPECT_FALSE(wasMarked());
    choose("Advanced Project Configuration", "Print", "On paper");
    EXPECT_EQ(project().recButtonTexts[ALT_PRINTPAGE], "On paper");
    EXPECT_TRUE(wasMarked());
}
