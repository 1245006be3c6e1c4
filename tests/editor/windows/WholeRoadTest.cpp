// What a designer does in the first hour and finds again the next day, by mouse and keyboard alone. Every step leaves a
// picture in build/<preset>/screenshots/.
#include <gtest/gtest.h>

#include <QComboBox>
#include <QDir>
#include <QMenuBar>
#include <QProcess>
#include <QScreen>

#include "catalogue/PageTemplates.h"
#include "platform/ui/Questions.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"

namespace {

const char kHome[] = "BRISA_TEST_HOME", kTree[] = "BRISA_TEST_TREE";  // what the second process finds

class WholeRoad : public InFrame {
  protected:
    WholeRoad() : InFrame(qgetenv(kHome).toStdString()), former_(questions::answeredBy(&user_)) {
        QTest::mouseMove(frame->windowHandle(), {1, 1});  // until it was somewhere, Qt 6.8 heeds no click in a menu
    }
    ~WholeRoad() override { questions::answeredBy(former_); }

    // The whole screen, since menus and dialogs are windows of their own.
    static void keepPicture(const QString& step) {
        QTest::qWait(100);
        const QString folder = QString("%1/../screenshots/%2-%3/")
                                   .arg(QApplication::applicationDirPath(), QGuiApplication::platformName())
                                   .arg(qApp->devicePixelRatio());
        QDir().mkpath(folder);
        EXPECT_TRUE(QGuiApplication::primaryScreen()->grabWindow(0).save(folder + step + ".png"));
    }

    // Clicks its way through a menu: its own items, then those of the submenus.
    static void choose(QMenu& menu, const QStringList& path, const QString& step = {}) {
        QMenu* open = &menu;
        for (const QString& caption : path) {
            ASSERT_TRUE(QTest::qWaitFor([&] { return open->isVisible(); }));
            const auto items = open->actions();
            const auto item = std::find_if(items.begin(), items.end(),
                                           [&](const QAction* each) { return plain(each->text()).contains(caption); });
            ASSERT_NE(item, items.end()) << caption.toStdString();
            ASSERT_TRUE((*item)->isEnabled()) << caption.toStdString();
            open->setActiveAction(*item);
            if (caption == path.last() && !step.isEmpty()) keepPicture(step);
            QMenu* const submenu = (*item)->menu();
            if (!submenu) QTest::mouseClick(open, Qt::LeftButton, {}, open->actionGeometry(*item).center());
            open = submenu;
        }
    }
    void chooseFromBar(const QString& menu, const QStringList& path, const QString& step = {}) {
        for (QAction* title : frame->menuBar()->actions()) {
            if (plain(title->text()) != menu) continue;
            ASSERT_TRUE(title->isEnabled()) << menu.toStdString();
            QTest::mouseClick(frame->menuBar(), Qt::LeftButton, {}, frame->menuBar()->actionGeometry(title).center());
            // Qt 6.8 takes the menu that got the keyboard last for the innermost, even when a submenu is open by then.
            ASSERT_TRUE(QTest::qWaitFor([&] { return qApp->focusWindow() == title->menu()->windowHandle(); }));
            return choose(*title->menu(), path, step);
        }
        FAIL() << "no menu " << menu.toStdString();
    }
    // Right click on the selected node.
    void chooseFromPopup(const QStringList& path, const QString& step = {}) {
        const QPoint place = tree().visualItemRect(tree().currentItem()).center();
        QTimer::singleShot(0, &tree(),
                           [=, this] { choose(*qobject_cast<QMenu*>(QApplication::activePopupWidget()), path, step); });
        QContextMenuEvent event(QContextMenuEvent::Mouse, place, tree().viewport()->mapToGlobal(place));
        QApplication::sendEvent(tree().viewport(), &event);
    }
    static void type(QWidget& form, const char* field, const char* text) {
        auto& box = fieldOf<ui::TextBox>(form, field);
        box.selectAll();
        QTest::keyClicks(&box, text);
    }

    CourseTree& tree() { return *frame->findChild<CourseTree*>(); }
    void clickNode(const char* title) {
        activate();
        for (int node = 1; node <= tree().count(); ++node) {
            if (tree().text(node) != title) continue;
            QTreeWidgetItem* const item = tree().findItems(title, Qt::MatchExactly | Qt::MatchRecursive).front();
            tree().scrollToItem(item);
            return QTest::mouseClick(tree().viewport(), Qt::LeftButton, {}, tree().visualItemRect(item).center());
        }
        FAIL() << "no node " << title;
    }
    // Key (its letter tells the kind), text and state of every node.
    std::string treeAsText() {
        std::string text;
        for (int node = 1; node <= tree().count(); ++node) {
            text += tree().key(node) + (tree().isOpen(node) ? "-" : "+") + tree().text(node) + "\n";
        }
        return text;
    }

  private:
    ui::Asker user_;
    questions::Asker* former_;
};

}  // namespace

TEST_F(WholeRoad, LeadsFromANewProjectBackToItTheNextDay) {
    if (qEnvironmentVariableIsSet(kTree)) {
        chooseFromBar("File", {"Safety 2.qx6"}, "10-recent-files");
        keepPicture("11-opened-again");
        EXPECT_EQ(treeAsText(), qgetenv(kTree).toStdString());
        return;
    }
    inDialog([](QWidget& form) {
        type(form, "Project Name", "Safety");
        type(form, "Project Title", "Safety at work");
        fieldOf<QComboBox>(form, "Initial Number of Sections").setCurrentIndex(3);
        keepPicture("1-new-project");
        press(form, "OK");
    });
    chooseFromBar("File", {"New Project"});
    keepPicture("2-three-sections");

    clickNode("Section 1");
    for (const PageTemplate& row : garrPageTemplates) {
        const QString caption = ui::toQt(row.stCaption);
        chooseFromBar("Pages", {"Insert Page After", caption}, row.iTemplateType == MOVIE ? "3-page-types" : "");
    }
    keepPicture("4-pages-of-all-templates");

    clickNode("? Text only");
    QTest::keyClick(&tree(), Qt::Key_F2);
    QTest::keyClicks(QApplication::focusWidget(), "Lifting & carrying");
    keepPicture("5-renamed");
    constexpr int kPages = garrPageTemplates.size();
    EXPECT_EQ(tree().count(), 1 + 3 + kPages);
    EXPECT_EQ(tree().text(tree().selected()), "Lifting & carrying");

    clickNode("Section 1");
    chooseFromPopup({"Copy"}, "6-popup-menu");
    clickNode("Section 3");
    chooseFromPopup({"Paste", "Paste After"});
    inDialog([](QWidget& form) {
        keepPicture("7-delete-page");
        press(form, "Yes");
    });
    clickNode("? Movie");
    QTest::keyClick(&tree(), Qt::Key_Delete);
    EXPECT_EQ(tree().count(), 1 + 4 + 2 * kPages - 1);

    activate();
    QTest::keyClick(&tree(), Qt::Key_S, Qt::ControlModifier);
    inDialog([](QWidget& form) {
        type(form, "Project Name", "Safety 2");
        keepPicture("8-save-as");
        press(form, "OK");
    });
    chooseFromBar("File", {"Save Project As"});
    const std::string left = treeAsText();
    inDialog([](QWidget& form) {
        EXPECT_EQ(form.windowTitle(), "Exit Confirmation");  // nothing is unsaved
        keepPicture("9-exit");
        press(form, "Yes");
    });
    chooseFromBar("File", {"Exit"});
    EXPECT_FALSE(frame->isVisible());
    frame.reset();

    qputenv(kHome, files::places().home.c_str());
    qputenv(kTree, left.c_str());
    QProcess nextDay;
    nextDay.setProcessChannelMode(QProcess::ForwardedChannels);
    nextDay.start(QApplication::applicationFilePath(), {"--gtest_filter=WholeRoad.*"});
    EXPECT_TRUE(nextDay.waitForFinished());
    EXPECT_EQ(nextDay.exitCode(), 0);
    qunsetenv(kHome);
    qunsetenv(kTree);
}
