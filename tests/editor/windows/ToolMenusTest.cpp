#include "tests/editor/words/windows/InCourse.h"

using ToolsAndWindows = InCourse;

TEST_F(ToolsAndWindows, TileMakesStripsAboveTheMinimisedWindows) {
    for (const char* name : {"Second", "Third", "Fourth"}) opened(name);
    const QList<QMdiSubWindow*> windows = area().subWindowList();
    windows[3]->showMinimized();
    windows[0]->showMaximized();
    command("Tile").trigger();
    int top = 0;
    for (const QMdiSubWindow* strip : windows.first(3)) {
        EXPECT_EQ(strip->geometry().topLeft(), QPoint(0, top));
        EXPECT_EQ(strip->width(), area().viewport()->width());
        EXPECT_NEAR(strip->height(), windows[0]->height(), 1);
        top += strip->height();
    }
    EXPECT_TRUE(windows[3]->isMinimized());
    EXPECT_EQ(top + windows[3]->height(), area().viewport()->height());
}

TEST_F(ToolsAndWindows, CascadeStaggersTheWindowsAndIconsLineUpAtTheFoot) {
    for (const char* name : {"Second", "Third", "Fourth"}) opened(name);
    const QList<QMdiSubWindow*> windows = area().subWindowList();
    command("Tile").trigger();
    for (QMdiSubWindow* icon : windows.last(2)) {
        icon->showMinimized();
        icon->move(50, 50);
    }
    area().setActiveSubWindow(windows[0]);
    command("Cascade").trigger();
    EXPECT_GT(windows[0]->x(), windows[1]->x()) << "the active window hides no title";
    EXPECT_TRUE(windows[0]->geometry().intersects(windows[1]->geometry()));

    command("Arrange Icons").trigger();
    const int foot = area().viewport()->rect().bottom();
    EXPECT_EQ(windows[2]->geometry().bottomLeft(), QPoint(0, foot));
    EXPECT_EQ(windows[3]->geometry().bottomLeft(), QPoint(windows[2]->width(), foot));
}
