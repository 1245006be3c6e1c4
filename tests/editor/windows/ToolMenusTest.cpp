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
