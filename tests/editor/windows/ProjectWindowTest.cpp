#include "editor/windows/ProjectWindow.h"

#include <QMdiSubWindow>
#include <QMenuBar>

#include "document/ProjectFile.h"
#include "document/Structure.h"
#include "editor/project/WindowSlots.h"
#include "editor/project/windows/FileCommands.h"
#include "tests/document/SmallCourse.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

using questions::Answer;

class ProjectWindow : public InFrame {
  protected:
    ~ProjectWindow() override {
        frame.reset();
        garrClip = {};
    }
    cvMain& opened(const std::string& name, const std::string& titles) {
        const std::string folder = "C:\\Courses\\" + name;
        EXPECT_TRUE(files::createFolder(folder));
        EXPECT_TRUE(files::write(folder + "\\" + name + ".qx6", writeProject(smallCourse(titles))));
        modForms::OpenFile(folder + "\\" + name + ".qx6");
        return dynamic_cast<cvMain&>(*frame->findChild<QMdiArea*>()->currentSubWindow()->widget());
    }
    static CourseTree& treeOf(cvMain& window) { return *window.findChild<CourseTree*>(); }
    static void click(cvMain& window, int node) { emit treeOf(window).nodeClick(node); }
    // The items of the tree's popup menu that are on.
    static std::string offered(cvMain& window) {
        std::string captions;
        QTimer::singleShot(0, &window, [&] {
            for (const QAction* item : QApplication::activePopupWidget()->actions()) {
                if (item->isEnabled() && !item->isSeparator()) captions += plain(item->text()).toStdString() + ", ";
            }
            QApplication::activePopupWidget()->close();
        });
        emit treeOf(window).menuWanted({});
        return captions;
    }
    std::string menuBar() const {
        std::string titles;
        for (const QAction* title : frame->menuBar()->actions())
            titles += title->isEnabled() ? plain(title->text()).toStdString() + " " : "";
        return titles;
    }

    ScriptedQuestions user;
};

}  // namespace

TEST_F(ProjectWindow, OffersWhatFitsTheSelectedNode) {
    cvMain& window = opened("A", "S1 P1");
    EXPECT_TRUE(treeOf(window).hasFocus());
    const struct {
        int node;
        const char* menuBar;
        const char* popup;
    } cases[] = {
        {1, "File Sections Tools Window Help ", "Insert Section After, Sections Display, "},
        {2, "File Sections Pages Tools Window Help ",
         "Insert Section Before, Insert Section After, Delete Section, Sections Display, Insert Page After, Cut, "
         "Copy, "},
        {3, "File Pages Tools Window Help ",
         "Sections Display, Insert Page Before, Insert Page After, Delete Page, Cut, Copy, "},
    };
    for (const auto& row : cases) {
        click(window, row.node);
        EXPECT_EQ(menuBar(), row.menuBar);
        EXPECT_EQ(offered(window), row.popup);
    }
}

TEST_F(ProjectWindow, EveryMenuItemHasAnAccessKeyOfItsOwn) {
    const std::function<void(const QWidget&)> check = [&](const QWidget& menu) {
        QSet<QKeySequence> keys;
        for (const QAction* item : menu.actions()) {
            if (item->isSeparator()) continue;
            const QKeySequence key = QKeySequence::mnemonic(item->text());
            EXPECT_FALSE(key.isEmpty() || keys.contains(key)) << item->text().toStdString();
            keys.insert(key);
            if (item->menu()) check(*item->menu());
        }
    };
    check(*frame->menuBar());
    opened("A", "S1 P1");
    check(*frame->menuBar());
}

TEST_F(ProjectWindow, TheQuestionBankIsHiddenButWired) {
    opened("A", "S1 P1");
    QString shown;
    for (const QAction* title : frame->menuBar()->actions()) {
        if (plain(title->text()) != "Tools") continue;
        QAction& item = itemOf(*title->menu(), "Hosting Assessment");
        EXPECT_FALSE(item.isVisible());
        item.setVisible(true);
        inDialog([&](QWidget& form) { shown = form.windowTitle(), form.close(); });
        item.trigger();
    }
    EXPECT_EQ(shown, "Assessment Creation");
}

TEST_F(ProjectWindow, KeepsTheKeyboardWhenItsSizeChanges) {
    cvMain& window = opened("A", "S1 P1");
    for (const Qt::WindowState state :
         {Qt::WindowMaximized, Qt::WindowNoState, Qt::WindowMinimized, Qt::WindowNoState}) {
        window.parentWidget()->setWindowState(state);
        QTest::qWait(1);
        EXPECT_TRUE(state == Qt::WindowMinimized || treeOf(window).hasFocus()) << state;
    }
}

TEST_F(ProjectWindow, InHalfAScreenTheTreeShowsItsTitlesAndCanBeDrawnWider) {
    cvMain& window = opened("A", "S1 P1");
    const QWidget& tree = treeOf(window);
    const auto isWide = [&tree](int least, int most) {
        return QTest::qWaitFor([&] { return tree.width() >= least && tree.width() <= most; });
    };
    const auto resizeTo = [&window](int width) { window.parentWidget()->resize(width, 600); };
    for (const int narrow : {680, 500}) {
        resizeTo(narrow);
        EXPECT_TRUE(isWide(180, 250)) << tree.width();
        EXPECT_EQ(window.parentWidget()->width(), narrow);
    }
    resizeTo(1000);
    EXPECT_TRUE(isWide(360, 360)) << tree.width();
    resizeTo(680);
    EXPECT_TRUE(isWide(180, 250)) << tree.width();

    QWidget* const border = window.findChild<QSplitter*>()->handle(1);
    QTest::mousePress(border, Qt::LeftButton, {}, {1, 1});
    for (const int step : {10, 40, 40}) QTest::mouseMove(border, {1 + step, 1});
    QTest::mouseRelease(border, Qt::LeftButton, {}, {1, 1});
    const int drawn = tree.width();
    EXPECT_GE(drawn, 250);
    resizeTo(700);
    QTest::qWait(20);
    EXPECT_EQ(tree.width(), drawn);
}

TEST_F(ProjectWindow, CollapsingANodeSelectsItAndExpandingDoesNot) {
    cvMain& window = opened("A", "S1 P1 S2 P2");
    click(window, 5);
    CourseTree& tree = treeOf(window);
    tree.topLevelItem(0)->child(0)->setExpanded(false);
    EXPECT_EQ(window.open().selected, 1);
    EXPECT_EQ(window.open().project.arrPageIndex[1].Expanded, kFalse);
    click(window, 5);
    tree.topLevelItem(0)->child(0)->setExpanded(true);
    EXPECT_EQ(window.open().selected, 4);
    EXPECT_EQ(window.open().project.arrPageIndex[1].Expanded, kTrue);
}

TEST_F(ProjectWindow, ClosingAllSectionsClosesThatOfTheSelectedPageToo) {
    cvMain& window = opened("A", "S1 P1 S2 P2");
    click(window, 5);
    QTimer::singleShot(0, &window, [] {
        QWidget& popup = *QApplication::activePopupWidget();
        itemOf(*itemOf(popup, "Sections Display").menu(), "Close All Sections").trigger();
        popup.close();
    });
    emit treeOf(window).menuWanted({});
    const QTreeWidgetItem& root = *treeOf(window).topLevelItem(0);
    EXPECT_FALSE(root.child(0)->isExpanded());
    EXPECT_FALSE(root.child(1)->isExpanded());
    EXPECT_EQ(window.open().selected, 3);
}

TEST_F(ProjectWindow, PagesMoveToAnotherProjectWithTheirFiles) {
    cvMain& first = opened("A", "S1 P1");
    first.open().project.arrMCQ[1].Image.stFile = "crane.jpg";
    ASSERT_TRUE(files::write(first.open().ProjectFolder.ImagesUser + "crane.jpg", "crane"));
    click(first, 3);
    copyEntry(first.open().project, 2, first.open().ProjectFolder.Root);

    cvMain& second = opened("B", "S1");
    click(second, 2);
    EXPECT_NE(offered(second).find("Paste"), std::string::npos);
    activate();
    treeOf(second).setFocus();
    QTest::keyClick(&treeOf(second), Qt::Key_V, Qt::ControlModifier);
    EXPECT_EQ(titlesOf(second.open().project), "S1 P1");
    EXPECT_TRUE(files::exists(second.open().ProjectFolder.ImagesUser + "crane.jpg"));
}

TEST_F(ProjectWindow, ClosesWithItsProjectAndOpensAgain) {
    cvMain* window = &opened("A", "S1");
    user.expect("Exit Confirmation", Answer::No).expect("Exit Confirmation", Answer::Yes);
    EXPECT_FALSE(window->unload());
    EXPECT_TRUE(window->unload());
    QTest::qWait(1);
    EXPECT_FALSE(modForms::AnyWindowOpen());
    modForms::OpenFile("C:\\Courses\\A\\A.qx6");
    EXPECT_TRUE(modForms::AnyWindowOpen());
}

TEST_F(ProjectWindow, ARightClickIsAboutTheNodeUnderThePointer) {
    cvMain& window = opened("A", "S1 P1 P2");
    click(window, 4);
    CourseTree& tree = treeOf(window);
    const QPoint place = tree.visualItemRect(tree.topLevelItem(0)->child(0)->child(0)).center();
    int selected = 0;
    QTimer::singleShot(0, &window, [&] {
        selected = window.open().selected;
        QApplication::activePopupWidget()->close();
    });
    QTest::mousePress(tree.viewport(), Qt::RightButton, {}, place);
    QContextMenuEvent menu(QContextMenuEvent::Mouse, place, tree.viewport()->mapToGlobal(place));
    QApplication::sendEvent(tree.viewport(), &menu);
    EXPECT_EQ(selected, 2);
    QTest::mouseRelease(tree.viewport(), Qt::RightButton, {}, place);
}

TEST_F(ProjectWindow, InTheTitleBoxKeysMeanTextAndTheMenusStayUsable) {
    cvMain& window = opened("A", "S1 P1");
    click(window, 2);
    QTest::keyClick(&treeOf(window), Qt::Key_F2);
    ASSERT_FALSE(treeOf(window).hasFocus());
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Delete);
    QTest::keyClicks(QApplication::focusWidget(), "Start");
    EXPECT_EQ(titlesOf(window.open().project), "Start P1");
    EXPECT_EQ(menuBar(), "File Sections Pages Tools Window Help ");
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
    EXPECT_TRUE(treeOf(window).hasFocus());
}

TEST_F(ProjectWindow, AnOpenProjectComesToTheFrontAndOtherFilesAreRefused) {
    cvMain& first = opened("A", "S1");
    first.parentWidget()->showMinimized();
    opened("B", "S1");
    modForms::OpenFile("C:\\Courses\\a\\a.qx6");
    EXPECT_EQ(frame->findChild<QMdiArea*>()->currentSubWindow(), first.parentWidget());
    EXPECT_FALSE(first.parentWidget()->isMinimized());
    user.expect(files::shown("C:\\notes.txt") + " is not a Brisa project.");
    modForms::OpenFile("C:\\notes.txt");
}

TEST_F(ProjectWindow, TheImportSaysWhyItOpensNothing) {
    ASSERT_TRUE(files::write("C:\\old.QX4", "x"));
    const std::pair<const char*, const char*> cases[] = {{"C:\\a.qx5", "Selected file is not an qx4 file."},
                                                         {"C:\\gone.qx4", "Selected file does not seem to exist."},
                                                         {"C:\\old.QX4", "version 4 are not supported"}};
    for (const auto& [file, reason] : cases) {
        user.pick(file).expect(reason);
        modForms::FileOpen();
        EXPECT_TRUE(frame->findChild<QMdiArea*>()->subWindowList().empty());
    }
}
