#include "platform/ui/Questions.h"

#include <gtest/gtest.h>

#include <QAbstractButton>
#include <QDialogButtonBox>
#include <QFileDialog>
#include <QFontDialog>
#include <QLineEdit>
#include <QListView>
#include <QMessageBox>
#include <QScopeGuard>
#include <QTest>
#include <QTimer>
#include <functional>

#include "platform/files/Files.h"
#include "platform/ui/Application.h"
#include "tests/support/InDialog.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;
using questions::Buttons;

// Does something with the dialog that the next question shows.
template <class Dialog>
void whenAsked(const std::function<void(Dialog&)>& action) {
    QTimer::singleShot(0, qApp, [action] {
        auto* dialog = qobject_cast<Dialog*>(QApplication::activeModalWidget());
        ASSERT_NE(dialog, nullptr);
        action(*dialog);
    });
}

}  // namespace

TEST(Questions, ABoxAnswersWithItsButtonsAndItsCloseBox) {
    const struct {
        Buttons buttons;
        std::function<void(QMessageBox&)> act;
        Answer answer;
    } cases[] = {
        {Buttons::Ok, [](auto& box) { box.button(QMessageBox::Ok)->click(); }, Answer::Ok},
        {Buttons::YesNo, [](auto& box) { box.button(QMessageBox::Yes)->click(); }, Answer::Yes},
        {Buttons::YesNo, [](auto& box) { box.close(); }, Answer::No},
        {Buttons::YesNoCancel, [](auto& box) { box.button(QMessageBox::No)->click(); }, Answer::No},
        {Buttons::YesNoCancel, [](auto& box) { box.close(); }, Answer::Cancel},
        {Buttons::YesNoCancel, [](auto& box) { QTest::keyClick(&box, Qt::Key_Escape); }, Answer::Cancel},
    };
    ui::Asker user;
    for (const auto& row : cases) {
        whenAsked<QMessageBox>(row.act);
        EXPECT_EQ(user.ask({"text", "title", row.buttons}), row.answer);
    }
}

TEST(Questions, EnterAnswersNoWhereWorkWouldBeLost) {
    ui::Asker user;
    for (const bool noIsDefault : {false, true}) {
        whenAsked<QMessageBox>([](QMessageBox& box) { QTest::keyClick(&box, Qt::Key_Return); });
        EXPECT_EQ(user.ask({.text = "text", .buttons = Buttons::YesNo, .noIsDefault = noIsDefault}),
                  noIsDefault ? Answer::No : Answer::Yes);
    }
}

// The box may come up while the user is typing.
TEST(Questions, OnlyAKeyThatIsMeantForTheBoxAnswersIt) {
    const struct {
        std::vector<QKeyCombination> keys;
        Answer answer;
    } cases[] = {{{Qt::ALT | Qt::Key_Y}, Answer::Yes},
                 {{Qt::ALT | Qt::Key_N}, Answer::No},
                 {{Qt::Key_Return}, Answer::Yes},
                 {{Qt::Key_Escape}, Answer::Cancel},
                 {{Qt::Key_Tab, Qt::Key_Space}, Answer::No},  // the user went to that button
                 {{Qt::Key_Right, Qt::Key_Return}, Answer::No},
                 {{Qt::Key_Right, Qt::Key_Space, Qt::Key_Escape}, Answer::Cancel},  // both may be meant for a text
                 {{Qt::Key_Tab, Qt::Key_N, Qt::Key_Return}, Answer::No}};
    ui::Asker user;
    for (const auto& [keys, answer] : cases) {
        inDialog([&](QWidget& box) {
            const auto inFocus = [&] { return box.focusWidget() ? box.focusWidget() : &box; };
            for (const char typed : std::string("yes no ")) QTest::keyClick(inFocus(), typed);
            EXPECT_TRUE(box.isVisible());
            for (const QKeyCombination key : keys) QTest::keyClick(inFocus(), key.key(), key.keyboardModifiers());
        });
        EXPECT_EQ(user.ask({"text", "title", Buttons::YesNoCancel}), answer);
    }
}

TEST(Questions, EnterAnswersOnlyWhenTheUserHasStoppedTyping) {
    ui::Asker user;
    inDialog([](QWidget& box) {
        const auto press = [&box](Qt::Key key, const char* text, int milliseconds) {
            QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier, text);
            event.setTimestamp(1'000'000'000 + milliseconds);
            QApplication::sendEvent(box.focusWidget(), &event);
        };
        press(Qt::Key_Left, "", 0);  // to Yes
        press(Qt::Key_D, "d", 100);
        press(Qt::Key_Return, "\r", 400);
        EXPECT_TRUE(box.isVisible());
        press(Qt::Key_Return, "\r", 2000);
    });
    EXPECT_EQ(user.ask({.text = "text", .buttons = Buttons::YesNo, .noIsDefault = true}), Answer::Yes);
}

TEST(Questions, ABoxShowsItsTextAsItIsWithTheUsualPointer) {
    ui::Asker user;
    ui::setBusyPointer(true);
    whenAsked<QMessageBox>([](QMessageBox& box) {
        EXPECT_EQ(box.text(), "one\ntwo\nthree <b>\u20AC&&");
        EXPECT_EQ(box.textFormat(), Qt::PlainText);
        EXPECT_EQ(QGuiApplication::overrideCursor(), nullptr);
        box.close();
    });
    user.ask({"one\rtwo\r\nthree <b>\x80&&", "Warning"});
    EXPECT_NE(QGuiApplication::overrideCursor(), nullptr);
    ui::setBusyPointer(false);
}

TEST(Questions, ALongListLeavesTheButtonsOnTheScreen) {
    ui::Asker user;
    std::string list;
    for (int i = 0; i < 500; ++i) list += "C:\\missing.png\r\n";
    whenAsked<QMessageBox>([](QMessageBox& box) {
        EXPECT_LT(box.height(), box.screen()->availableGeometry().height());
        EXPECT_EQ(box.detailedText().count("missing"), 500);
        box.close();
    });
    EXPECT_EQ(user.ask({list, "Warning"}), Answer::Ok);
}

class FileQuestions : public InPlaces {
  protected:
    ui::Asker user;
};

TEST_F(FileQuestions, OpenPicksAFileByTheProgramsPaths) {
    ASSERT_TRUE(files::createFolder("C:\\Pictures"));
    for (const char* name : {"C:\\Pictures\\One.PNG", "C:\\Pictures\\two.txt"}) ASSERT_TRUE(files::write(name, "x"));
    questions::FileDialog dialog;
    dialog.title = "Select";
    dialog.filter = "Pictures|*.gif;*.png|All Files|*.*";
    dialog.folder = "c:\\pictures\\";
    dialog.filterIndex = 2;
    QStringList offered;
    whenAsked<QFileDialog>([&](QFileDialog& window) {
        EXPECT_EQ(window.windowTitle(), "Select");
        EXPECT_EQ(window.findChild<QComboBox*>("fileTypeCombo")->currentText(), "All Files");
        window.selectNameFilter("Pictures (*.gif *.png)");
        auto* view = window.findChild<QListView*>("listView");
        EXPECT_TRUE(QTest::qWaitFor([&] { return view->model()->rowCount(view->rootIndex()) > 0; }));
        for (int row = 0; row < view->model()->rowCount(view->rootIndex()); ++row) {
            offered += view->model()->index(row, 0, view->rootIndex()).data().toString();
        }
        window.findChild<QLineEdit*>()->setText("One.PNG");
        QMetaObject::invokeMethod(&window, "accept");
    });
    EXPECT_EQ(user.openFile(dialog), "C:\\Pictures\\One.PNG");
    EXPECT_EQ(offered, QStringList{"One.PNG"}) << "patterns match in any letter case";
    EXPECT_EQ(dialog.fileTitle, "One.PNG");
    EXPECT_EQ(dialog.filterIndex, 1);

    whenAsked<QFileDialog>([](QFileDialog& window) { window.close(); });
    EXPECT_EQ(user.openFile(dialog), "");
    EXPECT_EQ(dialog.fileName, "C:\\Pictures\\One.PNG") << "Cancel leaves the former name";
}

TEST_F(FileQuestions, SaveAddsTheExtensionAndAsksBeforeItReplaces) {
    ASSERT_TRUE(files::write("C:\\old.doc", "x"));
    questions::FileDialog dialog;
    dialog.folder = "C:\\";
    dialog.defaultExtension = "doc";
    const struct {
        const char *typed, *picked;
        bool asks;
    } cases[] = {{"new", "C:\\new.doc", false},
                 {"new v1.2", "C:\\new v1.2.doc", false},
                 {"new.txt", "C:\\new.txt", false},
                 {"old", "", true}};
    for (const auto& row : cases) {
        bool asked = false;
        whenAsked<QFileDialog>([&](QFileDialog& window) {
            QTimer::singleShot(0, qApp, [&] {
                auto* box = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
                asked = box != nullptr;
                if (!box) return;
                QTest::keyClick(box, 'y');
                box->button(QMessageBox::No)->click();
                window.close();
            });
            window.findChild<QLineEdit*>()->setText(row.typed);
            QMetaObject::invokeMethod(&window, "accept");
        });
        EXPECT_EQ(user.saveFile(dialog), row.picked);
        EXPECT_EQ(asked, row.asks);
    }
}

TEST_F(FileQuestions, SaveOpensTheFolderThatTheUserTypes) {
    ASSERT_TRUE(files::createFolder("C:\\Courses"));
    const auto restore = qScopeGuard([usual = qgetenv("HOME")] { qputenv("HOME", usual); });
    qputenv("HOME", QByteArray::fromStdString(files::toMachine("C:\\")));
    questions::FileDialog dialog;
    dialog.folder = "C:\\";
    dialog.defaultExtension = "docx";
    for (const char* typed : {"~/Courses", "Courses"}) {
        whenAsked<QFileDialog>([&](QFileDialog& window) {
            auto* const name = window.findChild<QLineEdit*>();
            EXPECT_TRUE(QTest::qWaitForWindowActive(&window));
            QTest::keyClicks(name, typed);
            EXPECT_TRUE(QTest::qWaitFor([] { return QApplication::activePopupWidget(); })) << "the suggestions";
            QTest::keyClick(name, Qt::Key_Return);
            EXPECT_EQ(window.directory().dirName(), "Courses");
            EXPECT_FALSE(QApplication::activePopupWidget()) << "it would take the next click";
            window.close();
        });
        EXPECT_EQ(user.saveFile(dialog), "") << typed;
    }
}

TEST_F(FileQuestions, SaveOpensTheFolderThatWasClickedAndTypingGoesOnInTheName) {
    ASSERT_TRUE(files::createFolders("C:\\Out\\May"));
    for (const char* typed : {"", "Course "}) {
        questions::FileDialog dialog;
        dialog.folder = "C:\\Out";
        dialog.defaultExtension = "docx";
        inDialog([typed](QWidget& window) {
            auto* const name = window.findChild<QLineEdit*>();
            QTest::keyClick(name, Qt::Key_Return);
            ASSERT_TRUE(window.isVisible()) << "a file without a name";
            QTest::keyClicks(name, typed);
            auto* const list = window.findChild<QListView*>("listView");
            EXPECT_TRUE(QTest::qWaitFor([&] { return list->model()->rowCount(list->rootIndex()) == 1; }));
            list->setCurrentIndex(list->model()->index(0, 0, list->rootIndex()));
            auto* const button = window.findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Save);
            button->setFocus();
            button->click();
            QTest::keyClick(QApplication::focusWidget(), '1');
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        });
        EXPECT_EQ(user.saveFile(dialog), "C:\\Out\\May\\" + std::string(typed) + "1.docx");
    }
}

TEST_F(FileQuestions, AFolderHasNoClosingBackslash) {
    ASSERT_TRUE(files::createFolder("C:\\Projects"));
    for (const auto& [start, picked] : {std::pair{"C:\\projects\\", "C:\\Projects"}, {"C:\\", "C:\\"}}) {
        whenAsked<QFileDialog>([](QFileDialog& window) { QMetaObject::invokeMethod(&window, "accept"); });
        EXPECT_EQ(user.pickFolder("Select", start), picked);
    }
}

TEST(Questions, AFontKeepsWhatTheUserLeaves) {
    ui::Asker user;
    for (const char* name : {"DejaVu Sans", "A Font of Another Machine"}) {
        FontSettings font{.stName = name, .iSize = 12, .bBold = kTrue};
        const FontSettings former = font;
        whenAsked<QFontDialog>([](QFontDialog& window) { window.close(); });
        EXPECT_FALSE(user.pickFont("Select Course Font...", font));
        EXPECT_EQ(font, former);
        whenAsked<QFontDialog>([](QFontDialog& window) {
            EXPECT_EQ(window.windowTitle(), "Select Course Font...");
            EXPECT_TRUE(window.currentFont().bold());
            for (QLineEdit* size : window.findChildren<QLineEdit*>()) {
                if (size->text() != "12") continue;
                QTest::mouseClick(size, Qt::LeftButton);
                QTest::keyClicks(size, "14");
            }
            QMetaObject::invokeMethod(&window, "accept");
        });
        EXPECT_TRUE(user.pickFont("Select Course Font...", font));
        EXPECT_EQ(font, (FontSettings{.stName = name, .iSize = 14, .bBold = kTrue}));
    }
}
