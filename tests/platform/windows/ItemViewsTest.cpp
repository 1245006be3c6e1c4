#include "platform/ui/ItemViews.h"

#include <gtest/gtest.h>

#include <QLineEdit>
#include <QPaintEvent>
#include <QTest>

#include "platform/Errors.h"

namespace {

// The place of a row that the mouse can click: on its text, or on the arrow in front of it.
QPoint textOf(const QTreeWidget& view, QTreeWidgetItem* item) {
    const QRect row = view.visualItemRect(item);
    return {row.left() + 20, row.center().y()};
}
QPoint arrowOf(const QTreeWidget& view, QTreeWidgetItem* item) {
    const QRect row = view.visualItemRect(item);
    return {row.left() - view.indentation() / 2, row.center().y()};
}

class TreeViews : public testing::Test {
  protected:
    TreeViews() {
        tree.addRoot("A0", "Course");
        for (const char* key : {"B1", "B3"}) {
            const int parent = tree.addChild(1, key, key);
            tree.addChild(parent, "C", "Page");
        }
        for (const int node : {1, 2}) tree.setOpen(node, true);
        const auto log = [this](const char* event) {
            return [this, event](int node) { events += event + std::to_string(node) + " "; };
        };
        QObject::connect(&tree, &ui::TreeView::nodeClick, log("click"));
        QObject::connect(&tree, &ui::TreeView::nodeCollapse, log("collapse"));
        QObject::connect(&tree, &ui::TreeView::nodeExpand, log("expand"));
        tree.resize(300, 300);
        tree.show();
        section = tree.topLevelItem(0)->child(0);
        closed = tree.topLevelItem(0)->child(1);
    }
    std::string taken() { return std::exchange(events, {}); }

    ui::TreeView tree;
    QTreeWidgetItem *section, *closed;
    std::string events;
};

}  // namespace

TEST_F(TreeViews, NumberNodesInTheOrderAdded) {
    EXPECT_EQ(tree.count(), 5);
    EXPECT_EQ(tree.key(4), "B3");
    EXPECT_EQ(tree.text(5), "Page");
    EXPECT_THROW(tree.addChild(0, "C9", "a page without its section"), RuntimeError);
    tree.clear();
    EXPECT_EQ(tree.addRoot("A0", "again"), 1);
}

TEST_F(TreeViews, CodeRaisesNoEvent) {
    tree.select(5);  // shows the node, so its section opens
    EXPECT_TRUE(tree.isOpen(4));
    tree.setOpen(2, false);
    tree.setOpen(2, true);
    tree.setBackColour(2, 0xE89C00);
    QTest::qWait(1);
    EXPECT_EQ(taken(), "");
    EXPECT_EQ(tree.selected(), 5);
}

TEST_F(TreeViews, TheUsersChoicesRaiseTheirEvents) {
    const auto click = [this](Qt::MouseButton button, QPoint place) {
        QTest::mouseClick(tree.viewport(), button, {}, place);
        return taken();
    };
    tree.setFocus();
    EXPECT_EQ(click(Qt::RightButton, textOf(tree, section)), "") << "a node with the focus is not selected yet";
    EXPECT_EQ(tree.selected(), 0);
    EXPECT_EQ(click(Qt::LeftButton, textOf(tree, section)), "click2 ");
    EXPECT_EQ(click(Qt::LeftButton, textOf(tree, section)), "click2 ") << "the selected node once more";
    EXPECT_EQ(click(Qt::RightButton, textOf(tree, closed)), "");
    EXPECT_EQ(tree.selected(), 2);
    EXPECT_EQ(click(Qt::LeftButton, arrowOf(tree, closed)), "expand4 ");
    EXPECT_EQ(click(Qt::LeftButton, arrowOf(tree, closed)), "collapse4 ");
    EXPECT_EQ(click(Qt::LeftButton, QPoint(20, 290)), "") << "below the last node";
    QTest::mouseClick(tree.viewport(), Qt::LeftButton, Qt::ControlModifier, textOf(tree, section));
    EXPECT_EQ(taken(), "click2 ");
    EXPECT_EQ(tree.selected(), 2) << "one node stays selected";
    QTest::keyClick(&tree, Qt::Key_Down);
    EXPECT_EQ(taken(), "click3 ");
}

// What the project window does: a collapse selects the node, and the handler may build the tree anew.
TEST_F(TreeViews, AHandlerMaySelectAndRebuild) {
    QObject::connect(&tree, &ui::TreeView::nodeCollapse, &tree, [this](int node) { tree.select(node); });
    tree.select(3);
    QTest::mouseClick(tree.viewport(), Qt::LeftButton, {}, arrowOf(tree, section));
    EXPECT_EQ(taken(), "collapse2 ");
    EXPECT_EQ(tree.selected(), 2);
    QObject::connect(&tree, &ui::TreeView::nodeClick, &tree, [this] {
        tree.clear();
        tree.select(tree.addRoot("A0", "new"));
    });
    QTest::mouseClick(tree.viewport(), Qt::LeftButton, {}, textOf(tree, closed));
    EXPECT_EQ(taken(), "click4 ");
    EXPECT_EQ(tree.count(), 1);
}

TEST_F(TreeViews, ALabelEditCanBeCancelled) {
    bool refuse = true;
    std::string edited;
    QObject::connect(&tree, &ui::TreeView::beforeLabelEdit, [&](int, bool& cancel) { cancel = refuse; });
    QObject::connect(&tree, &ui::TreeView::afterLabelEdit,
                     [&](int node, const std::string& text) { edited = std::to_string(node) + text; });
    tree.select(2);
    tree.startLabelEdit(2);
    EXPECT_EQ(tree.findChild<QLineEdit*>(), nullptr);
    refuse = false;
    tree.startLabelEdit(2);
    auto* editor = tree.findChild<QLineEdit*>();
    ASSERT_NE(editor, nullptr);
    QTest::keyClicks(editor, "New");
    QTest::keyClick(editor, Qt::Key_Return);
    QTest::qWait(0);
    EXPECT_EQ(edited, "2New");
}

TEST(ListView, KeepsRowsKeysAndOrder) {
    ui::ListView list({"Name", "Size"});
    list.add({"b", "10"}, "1t");
    list.add({"A", "9"}, "2t");
    list.add({"a", "010"}, "3t");
    list.add({"first", "2"}, "4t", 0, 1);
    const auto keys = [&] {
        std::string result;
        for (int row = 1; row <= list.count(); ++row) result += list.key(row).substr(0, 1);
        return result;
    };
    EXPECT_EQ(keys(), "4123");
    list.add({"0", "0"}, "5t");
    EXPECT_EQ(keys(), "41235") << "no order is switched on";
    EXPECT_EQ(list.rowOf("3t"), 4);
    EXPECT_EQ(list.cell(4, 1), "010");
    EXPECT_THROW(list.cell(6, 0), RuntimeError);
}

TEST(ListView, PaintsOverARowThatIsGone) {
    class Painted : public QObject {
      public:
        QRegion region;
        bool eventFilter(QObject*, QEvent* event) override {
            if (event->type() == QEvent::Paint) region += static_cast<QPaintEvent*>(event)->region();
            return false;
        }
    } painted;
    QWidget window;
    window.resize(600, 400);
    ui::ListView list({"Name", "Size"}, &window);
    list.resize(500, 300);
    for (const char* name : {"Helmet", "Gloves", "Boots"}) list.add({name, "M"});
    window.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, textOf(list, list.topLevelItem(1)));
    QTest::qWait(50);  // what the click has changed is painted
    const QRect last = list.visualItemRect(list.topLevelItem(2));
    list.viewport()->installEventFilter(&painted);
    list.clear();
    for (const char* name : {"Helmet", "Boots"}) list.add({name, "M"});
    QTest::qWait(50);
    EXPECT_TRUE(painted.region.contains(last.center()));
}

TEST(ListView, TellsClicksAndChecksOfTheUserOnly) {
    ui::ListView list({"Name"});
    list.showCheckBoxes();
    std::string events;
    QObject::connect(&list, &ui::ListView::rowClick, [&](int row) { events += "click" + std::to_string(row) + " "; });
    QObject::connect(&list, &ui::ListView::rowChecked, [&](int row) { events += "check" + std::to_string(row) + " "; });
    QObject::connect(&list, &ui::ListView::rowDoubleClick,
                     [&](int row) { events += "double" + std::to_string(row) + " "; });
    for (const char* name : {"one", "two"}) list.add({name});
    list.setChecked(1, true);
    list.setCell(1, 0, "ONE");
    list.setBold(1, true);
    list.setTextColour(1, 0xFF);
    list.select(2);
    list.show();
    QTest::qWait(1);
    EXPECT_EQ(events, "");
    QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, textOf(list, list.topLevelItem(0)) + QPoint(20, 0));
    EXPECT_EQ(std::exchange(events, {}), "click1 ");
    QTest::mouseDClick(list.viewport(), Qt::LeftButton, {}, textOf(list, list.topLevelItem(0)) + QPoint(20, 0));
    EXPECT_EQ(std::exchange(events, {}), "double1 ") << "the click came with the first press";
    QTest::keyClick(&list, Qt::Key_Space);
    EXPECT_EQ(events, "check1 ");
    EXPECT_FALSE(list.isChecked(1));
}
