// The dialogs and displays that every room calls.
#include <gtest/gtest.h>

#include <QTest>

#include "catalogue/PageTemplates.h"
#include "common/windows/About.h"
#include "common/windows/FontChoice.h"
#include "common/windows/MessageList.h"
#include "common/windows/OnlineImages.h"
#include "common/windows/PageOrientations.h"
#include "common/windows/Pictures.h"
#include "common/windows/ProgressWindow.h"
#include "common/windows/TreeImages.h"
#include "platform/Errors.h"
#include "platform/files/Files.h"
#include "platform/files/Settings.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

TEST(MessageList, OnlyAConfirmingOkCounts) {
    const struct {
        bool showButtons;
        const char* button;  // nullptr for the close box
        bool confirmed;
    } cases[] = {{true, "OK", true}, {true, "Cancel", false}, {true, nullptr, false}, {false, "OK", false}};
    for (const auto& row : cases) {
        QString shown;
        inDialog([&](QWidget& form) {
            shown = form.findChild<QPlainTextEdit*>()->toPlainText();
            row.button ? press(form, row.button) : static_cast<void>(form.close());
        });
        EXPECT_EQ(modMain::checkResources_ShowFailures({"one", "two"}, "Errors", "Missing", row.showButtons),
                  row.confirmed);
        EXPECT_EQ(shown, "Errors-Missing:\none\ntwo");
    }
}

TEST(MessageList, CancelCanBeGreyedWhereThereIsOne) {
    cvMessages report("Errors", false), question("Errors", true);
    report.EnableCancel(false);
    question.EnableCancel(false);
    question.Label1.setCaption("Missing files");
    question.show();
    EXPECT_FALSE(buttonOf(question, "Cancel")->isEnabled());
    EXPECT_TRUE(buttonOf(question, "OK")->isEnabled());
}

TEST(TreeImages, EveryTemplateHasOne) {
    for (std::size_t row = 0; row < garrPageTemplates.size(); ++row) {
        const int number = kFirstTemplateImage + static_cast<int>(row);
        EXPECT_FALSE(treeImages()[number].pixmap(16).isNull()) << garrPageTemplates[row].stCaption;
    }
}

TEST(PageOrientations, AListOffersThoseUpToACode) {
    ui::ComboBox list;
    for (int filled = 0; filled < 2; ++filled) modMain::gPageOrientation_PopulateCombo(list, 3);
    EXPECT_EQ(list.count(), 4);
    EXPECT_EQ(list.row(), -1);
    EXPECT_EQ(list.textOf(3), "Text on Top");
    EXPECT_EQ(list.dataOf(3), 3);
}

TEST(ProgressWindow, KeepsTheUserOutUntilTheWorkEnds) {
    QWidget frame;
    frame.resize(800, 600);
    QPushButton button("Press", &frame);
    int pressed = 0;
    QObject::connect(&button, &QPushButton::clicked, [&] { ++pressed; });
    frame.show();
    {
        frmProgressBar progress(&frame, "Loading...", 2);
        for (int step = 0; step < 5; ++step) progress.step();
        progress.text("Opening...");
        QTest::mouseClick(&button, Qt::LeftButton);
        EXPECT_EQ(progress.findChild<QLabel*>()->text(), "Opening...");
        const auto* bar = progress.findChild<QProgressBar*>();
        EXPECT_EQ(bar->value(), 5);
        EXPECT_EQ(bar->maximum(), 6);
        frame.resize(1000, 700);
        EXPECT_NEAR(progress.geometry().center().x(), 500, 1);
        const int height = progress.height();
        progress.showSecondary(true);
        EXPECT_GT(progress.height(), height);
        EXPECT_TRUE(progress.rect().contains(progress.PBsecond.geometry()));
        progress.showSecondary(false);
        EXPECT_EQ(progress.height(), height);
        progress.resetAll();
        EXPECT_EQ(progress.findChild<QLabel*>()->text(), "");
        EXPECT_EQ(bar->value(), 0);
        EXPECT_EQ(bar->maximum(), 6);
    }
    EXPECT_EQ(pressed, 0);
    QTest::mouseClick(&button, Qt::LeftButton);
    EXPECT_EQ(pressed, 1);
}

TEST(About, TheLogosCornerLetsTheCreditsOut) {
    const TemporaryPlaces places;
    cvSplash form(cvSplash::Mode::About);
    form.show();
    auto* const timer = form.findChild<ui::Timer*>();
    timer->setInterval(1);
    QWidget* const credits = qobject_cast<QWidget*>(timer->parent());
    const auto lines = credits->findChildren<ui::Label*>();
    std::vector<std::string> shown;
    QObject::connect(timer, &QTimer::timeout, [&] {
        shown.push_back(lines[1]->caption() + "," + lines[2]->caption());
        EXPECT_TRUE(credits->isVisible() && credits->parentWidget()->rect().contains(credits->geometry()));
        EXPECT_TRUE(credits->rect().contains(lines[2]->geometry()));
    });
    auto* const logo = form.findChild<QLabel*>("logo");
    QTest::mouseClick(logo, Qt::LeftButton, {}, {50, 50});
    EXPECT_FALSE(timer->isActive());
    QTest::mouseClick(logo, Qt::LeftButton, {}, {3, 3});
    ASSERT_TRUE(QTest::qWaitFor([&] { return shown.size() >= 20; }));
    EXPECT_EQ(shown[0], "Course design,Programming");
    EXPECT_EQ(shown[4], "Documentation,Course design");
    EXPECT_EQ(shown[5], shown[0]);
    QTest::mouseClick(logo, Qt::LeftButton, {}, {50, 50});
    EXPECT_FALSE(timer->isActive());
}

TEST(FontChoice, OnlyAnotherFontCounts) {
    ScriptedQuestions user;
    ui::Label label("as it was");
    FontSettings font{"Arial", 12};
    user.pick("");
    EXPECT_FALSE(modSetup::gChangeFonts(font, true, label));
    user.pick("Georgia");
    EXPECT_TRUE(modSetup::gChangeFonts(font, true, label));
    EXPECT_EQ(font.stName, "Georgia");
    EXPECT_EQ(label.caption(), "Georgia (12pts)");
    EXPECT_EQ(label.font().family(), "Georgia");
    user.pick("Georgia");
    EXPECT_FALSE(modSetup::gChangeFonts(font, true, label));
}

TEST(FontChoice, ADesignIsDescribedByItsFile) {
    const TemporaryPlaces places;
    ui::Label label;
    modSetup::gShowDesignDesc(label, "C:\\");
    EXPECT_EQ(label.text(), "Design: <NO DESCRIPTION>");
    ASSERT_TRUE(files::write("C:\\buttons.ini", "[main]\r\nDesc=Sea & sky\r\n"));
    modSetup::gShowDesignDesc(label, "C:\\");
    EXPECT_EQ(label.text(), "Design: Sea & sky");
}

TEST(OnlineImages, OpensWebPagesOnly) {
    const TemporaryPlaces places;
    ScriptedQuestions user;
    user.expect("No address is set");
    modImageManip::gImageManip_GetResources();
    ASSERT_TRUE(settings::write("Setup", "ImageLibrary", "file:///etc/passwd"));
    user.expect("Could not open file:///etc/passwd");
    modImageManip::gImageManip_GetResources();
}

// A picture of 400 by 300, red on a transparent ground.
class Pictures : public InPlaces {
  protected:
    Pictures() {
        QImage picture(400, 300, QImage::Format_ARGB32);
        picture.fill(Qt::transparent);
        for (int x = 0; x < 400; ++x) picture.setPixelColor(x, 150, Qt::red);
        picture.save(QString::fromStdString(places.machine("home/a.png")));
    }
};

TEST_F(Pictures, AreShownOnWhiteInTheSizeAskedFor) {
    QLabel box;
    box.resize(200, 200);
    modPNGlibrary::gLoadPicture_PictureBox("C:\\a.png", box, false);
    EXPECT_EQ(box.pixmap().size(), QSize(400, 300));
    EXPECT_EQ(box.pixmap().toImage().pixelColor(0, 0), Qt::white);
    modPNGlibrary::gLoadPicture_PictureBox("C:\\a.png", box, true);
    EXPECT_EQ(box.pixmap().size(), QSize(200, 200));

    const QImage kept = modPNGlibrary::gLoadPicture("C:\\a.png", {200, 200}, true).toImage();
    EXPECT_EQ(kept.size(), QSize(200, 200));
    EXPECT_NE(kept.pixelColor(100, 100), Qt::white);
    EXPECT_EQ(kept.pixelColor(100, 20), Qt::white);
}

TEST_F(Pictures, AFileThatIsNoneRaisesAnErrorAndTheOldPictureStays) {
    QLabel box;
    modPNGlibrary::gLoadPicture_PictureBox("C:\\a.png", box, false);
    ASSERT_TRUE(files::write("C:\\b.png", "no picture"));
    for (const std::string file : {"C:\\b.png", "C:\\missing.png"}) {
        try {
            modPNGlibrary::gLoadPicture_PictureBox(file, box, true);
            ADD_FAILURE() << file;
        } catch (const RuntimeError& error) {
            EXPECT_EQ(error.number(), errors::kOwnText);
            EXPECT_EQ(error.what(), "Error loading picture " + files::shown(file));
        }
    }
    EXPECT_EQ(box.pixmap().size(), QSize(400, 300));
}
