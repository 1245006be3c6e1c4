#include "media/hotspots/windows/HotSpotEditor.h"

#include "common/ProgramSettings.h"
#include "tests/media/windows/InProject.h"

namespace {

class HotSpotEditor : public InProject {
  protected:
    HotSpotEditor() { program() = modMain::readSettings(); }
    ~HotSpotEditor() override { program() = former_; }

    static QScrollArea& scroller(const QWidget& form) { return *form.findChild<QScrollArea*>(); }
    // Places are those of the box that the user sees, whatever part of the picture it shows.
    static QPoint inWindow(QWidget& form, QPoint at) { return scroller(form).viewport()->mapTo(&form, at); }
    static void drag(QWidget& form, QPoint from, QPoint to) {
        QTest::mouseMove(form.windowHandle(), inWindow(form, from));
        QTest::mousePress(form.windowHandle(), Qt::LeftButton, {}, inWindow(form, from));
        QTest::mouseMove(form.windowHandle(), inWindow(form, to));
        QTest::mouseRelease(form.windowHandle(), Qt::LeftButton, {}, inWindow(form, to));
    }
    bool edit(const std::function<void(QWidget&)>& work, const char* button = "OK") {
        inDialog([&](QWidget& form) {
            work(form);
            press(form, button);
        });
        return editHotSpot(area, picture);
    }

    std::string area;
    std::string picture = put(outside + "plan@2x.png", plainPicture(3000, 2000));

  private:
    ProgramSettings former_ = program();
};

}  // namespace

TEST_F(HotSpotEditor, StoresPixelsOfThePictureWhereverItIsScrolled) {
    QImage marked = plainPicture(3000, 2000);
    QPainter(&marked).fillRect(2020, 1530, 60, 50, Qt::yellow);
    put(picture, marked);
    EXPECT_TRUE(edit([](QWidget& form) {
        scroller(form).horizontalScrollBar()->setValue(2000);
        scroller(form).verticalScrollBar()->setValue(1500);
        const QImage seen = scroller(form).viewport()->grab().toImage();
        const auto colourAt = [&](QPoint at) { return seen.pixelColor(at * seen.devicePixelRatio()); };
        EXPECT_EQ(colourAt({21, 31}), Qt::yellow);
        EXPECT_EQ(colourAt({78, 78}), Qt::yellow);
        EXPECT_EQ(colourAt({81, 81}), Qt::darkCyan);
        press(form, "Rect");
        drag(form, {20, 30}, {80, 80});
        EXPECT_TRUE(shows(form, "2080,1580"));
    }));
    EXPECT_EQ(area, "rect:2020,1530,2080,1580");

    EXPECT_TRUE(edit([](QWidget& form) {
        const QPoint inside = scroller(form).widget()->mapToParent(QPoint(2050, 1550));
        ASSERT_TRUE(scroller(form).viewport()->rect().contains(inside));
        drag(form, inside, inside - QPoint(10, 20));
    }));
    EXPECT_EQ(area, "rect:2010,1510,2070,1560");
}

TEST_F(HotSpotEditor, AShapeBesideASmallerPictureCanBeMovedOntoIt) {
    put(picture, plainPicture(100, 50));
    area = "rect:2000,30,2050,40";
    EXPECT_TRUE(edit([](QWidget& form) {
        const QPoint shape = scroller(form).widget()->mapToParent(QPoint(2025, 35));
        drag(form, shape, shape - QPoint(200, 0));
    }));
    EXPECT_EQ(area, "rect:1800,30,1850,40");
}

TEST_F(HotSpotEditor, APolygonEndsWithADoubleClickOrWithOK) {
    const auto threeCorners = [](QWidget& form) {
        press(form, "Poly");
        for (const QPoint corner : {QPoint(10, 10), {60, 10}, {60, 40}}) drag(form, corner, corner);
    };
    EXPECT_TRUE(edit(threeCorners));
    EXPECT_EQ(area, "poly:10,10,60,10,60,40");
    EXPECT_TRUE(edit([&](QWidget& form) {
        threeCorners(form);
        QTest::mouseDClick(form.windowHandle(), Qt::LeftButton, {}, inWindow(form, {10, 40}));
        drag(form, {60, 40}, {90, 70});
    }));
    EXPECT_EQ(area, "poly:10,10,60,10,90,70,10,40");
}

TEST_F(HotSpotEditor, CancelKeepsTheAreaButRemembersTheWindowSize) {
    area = "circle:50,50,20";
    EXPECT_FALSE(edit([](QWidget&) {}));
    EXPECT_FALSE(edit(
        [&](QWidget& form) {
            drag(form, {50, 50}, {90, 90});
            user.expect("lose your changes", questions::Answer::No);
            form.close();
            form.resize(610, 310);
        },
        "Cancel"));
    EXPECT_EQ(area, "circle:50,50,20");
    EXPECT_EQ(modMain::readSettings().giHotWidth, 610 * 15);
    edit([](QWidget& form) { EXPECT_EQ(form.height(), 310); });
}

TEST_F(HotSpotEditor, OpensWithoutAPictureButNotWithAnAreaThatLacksNumbers) {
    put(picture, "no picture");
    EXPECT_TRUE(edit([](QWidget& form) {
        EXPECT_TRUE(shows(form, "cannot be read"));
        press(form, "circ");
        drag(form, {10, 10}, {70, 50});
    }));
    EXPECT_EQ(area, "circle:40,30,20");

    area = "poly:10,20,30";
    user.expect("Hotspot selection");
    EXPECT_FALSE(editHotSpot(area, picture));
}

TEST_F(HotSpotEditor, AShapeThatIsNotDrawnYetDoesNotReplaceTheArea) {
    area = "circle:50,50,20";
    const auto begin = [](QWidget& form) {
        for (const char* shape : {"Rect", "circ", "Poly"}) {
            press(form, shape);
            EXPECT_FALSE(isEnabled(form, "OK")) << shape;
        }
        for (const QPoint corner : {QPoint(10, 10), {60, 10}}) drag(form, corner, corner);
        EXPECT_FALSE(isEnabled(form, "OK"));
    };
    EXPECT_FALSE(edit(begin, "Cancel"));
}

TEST_F(HotSpotEditor, AClickWithoutADragIsNoShapeYet) {
    EXPECT_TRUE(edit([](QWidget& form) {
        press(form, "circ");
        drag(form, {117, 100}, {117, 100});
        EXPECT_FALSE(isEnabled(form, "OK"));
        EXPECT_TRUE(shows(form, "has no size"));
        drag(form, {117, 100}, {97, 80});
    }));
    EXPECT_EQ(area, "circle:107,90,10");
}
