#include "media/hotspots/HotSpot.h"

#include "platform/Errors.h"
#include "tests/pagetypes/WrittenPages.h"

namespace {

using Shape = HotSpot::Shape;

HotSpot spotOf(const std::string& area) {
    HotSpot spot;
    spot.getString2Co(area);
    return spot;
}

void drag(HotSpot& spot, HotSpotPoint from, HotSpotPoint to) {
    spot.mouseMove(from);
    spot.mouseDown(from);
    spot.mouseMove(to);
    spot.mouseUp(to);
}

HotSpot clicked(const std::vector<HotSpotPoint>& corners) {
    HotSpot spot;
    spot.StartShape(Shape::Polygon);
    for (const HotSpotPoint& corner : corners) drag(spot, corner, corner);
    return spot;
}

}  // namespace

TEST(HotSpot, ReadsAndWritesAreaStrings) {
    const std::pair<const char*, const char*> cases[] = {{"RECT:10,20,110,70,5", "rect:10,20,110,70"},
                                                         {"rect:110,70,10,20", "rect:10,20,110,70"},
                                                         {"rect: 1 0,-0.1,x,0.3px", "rect:0,-0.1,10,0.3"},
                                                         {"circle:50,40,20,9", "circle:50,40,20"},
                                                         {"circle:30.5,31.5,-20.5", "circle:30,32,20"},
                                                         {"poly:5,5", "poly:5,5"},
                                                         {"poly:10,10,60,10,60,40", "poly:10,10,60,10,60,40"},
                                                         {"poly:1e300,0", "poly:16777216,0"},
                                                         {"square:1,2,3,4", ""},
                                                         {" rect:1,2,3,4", ""},
                                                         {"rect", ""},
                                                         {"", ""}};
    for (const auto& [read, written] : cases) EXPECT_EQ(spotOf(read).getCo2String(), written) << read;
    for (const char* lacking : {"rect:1,2,3", "circle:1,2", "poly:10,20,30", "poly:10,20,", "poly:"}) {
        EXPECT_THROW(spotOf(lacking), RuntimeError) << lacking;
    }
}

TEST(HotSpot, BoxesAreDraggedOpen) {
    const std::tuple<Shape, HotSpotPoint, HotSpotPoint, const char*> cases[] = {
        {Shape::Rectangle, {50, 60}, {20, 30}, "rect:20,30,50,60"},
        {Shape::Rectangle, {20, 60}, {50, 30}, "rect:20,30,50,60"},
        {Shape::Rectangle, {7, 8}, {7, 8}, "rect:7,8,7,8"},
        {Shape::Circle, {10, 10}, {70, 50}, "circle:40,30,20"},
        {Shape::Circle, {10, 10}, {51, 90}, "circle:30,50,20"}};
    for (const auto& [shape, from, to, area] : cases) {
        HotSpot spot = spotOf("poly:1,1,99,1,99,99");
        spot.StartShape(shape);
        drag(spot, from, to);
        spot.mouseMove({200, 200});
        EXPECT_EQ(spot.getCo2String(), area);
    }
}

TEST(HotSpot, APolygonEndsWithADoubleClickOrWithOK) {
    HotSpot spot = clicked({{10, 10}, {60, 10}, {60, 10}, {60, 40}, {10, 40}});
    spot.doubleClick({10, 40});
    spot.mouseUp({10, 40});
    EXPECT_EQ(spot.getCo2String(), "poly:10,10,60,10,60,40,10,40");

    spot = clicked({{10, 10}, {60, 10}, {60, 40}});
    spot.mouseMove({0, 90});
    spot.finish();
    EXPECT_EQ(spot.getCo2String(), "poly:10,10,60,10,60,40");

    spot = clicked({{10, 10}, {60, 10}});
    spot.finish();
    EXPECT_EQ(spot.getCo2String(), "poly:0,0");

    spot = clicked({{10, 10}});
    spot.doubleClick({10, 10});
    EXPECT_EQ(spot.getCo2String(), "poly:0,0");
}

TEST(HotSpot, OneThatNobodyCouldClickIsNotFinished) {
    for (const char* area : {"circle:117,100,0", "circle:9,9,0.5", "rect:7,8,7,8", "rect:7,8,90,8", "rect:7,8,7,90",
                             "poly:5,5", "poly:5,5,9,9", "poly:5,5,5,5,10,15,15,25"}) {
        EXPECT_FALSE(spotOf(area).canFinish()) << area;
    }
    for (const char* area : {"", "circle:9,9,1", "rect:7,8,8,9", "poly:5,5,5,5,10,15,15,26", "poly:0,0,9,9,9,0,0,9"}) {
        EXPECT_TRUE(spotOf(area).canFinish()) << area;
    }
}

TEST(HotSpot, IsMovedByItsInsideAndReshapedByItsHandles) {
    const char *rect = "rect:10,20,110,70", *circle = "circle:50,50,20", *poly = "poly:10,10,60,10,60,40";
    const std::tuple<const char*, HotSpotPoint, HotSpotPoint, const char*> cases[] = {
        {rect, {50, 50}, {20, 10}, "rect:-20,-20,80,30"},
        {rect, {116, 50}, {0, 0}, rect},
        {rect, {15, 25}, {0, 5}, "rect:0,5,110,70"},
        {rect, {10, 70}, {30, 90}, "rect:30,20,110,90"},
        {rect, {110, 70}, {50, 40}, "rect:10,20,50,40"},
        {rect, {110, 20}, {120, 0}, "rect:10,0,120,70"},
        {rect, {10, 20}, {200, 100}, "rect:200,100,201,101"},
        {circle, {50, 50}, {55, 40}, "circle:55,40,20"},
        {circle, {70, 70}, {99, 70}, circle},
        {circle, {30, 30}, {30, 10}, "circle:40,40,30"},
        {circle, {30, 70}, {30, 90}, "circle:40,60,30"},
        {circle, {70, 70}, {70, 90}, "circle:60,60,30"},
        {circle, {70, 30}, {70, 10}, "circle:60,40,30"},
        {poly, {20, 30}, {21, 32}, "poly:11,12,61,12,61,42"},
        {poly, {62, 8}, {80, 0}, "poly:10,10,80,0,60,40"}};
    for (const auto& [before, from, to, after] : cases) {
        HotSpot spot = spotOf(before);
        drag(spot, from, to);
        spot.mouseMove({300, 300});
        EXPECT_EQ(spot.getCo2String(), after) << before << " from " << from.X << "," << from.Y;
    }
}

using PublishedHotSpot = WrittenPages;

TEST_F(PublishedHotSpot, IsTheShapeThatWasDrawn) {
    HotSpot polygon = clicked({{10, 10}, {60, -5}, {60, 40}}), rectangle, circle;
    polygon.finish();
    rectangle.StartShape(Shape::Rectangle);
    drag(rectangle, {50, 60}, {20, 30});
    circle.StartShape(Shape::Circle);
    drag(circle, {10, 10}, {70, 50});
    const std::pair<HotSpot, std::string> cases[] = {{polygon, R"(shape="poly" coords="10,10,60,-5,60,40")"},
                                                     {rectangle, R"(shape="rect" coords="20,30,50,60")"},
                                                     {circle, R"(shape="circle" coords="40,30,20")"}};
    for (const auto& [spot, area] : cases) {
        project.arrCLICKGRAPHItems[1].stArea = spot.getCo2String();
        for (const Design design : {Design::Current, Design::Classic, Design::Accessible}) {
            EXPECT_THAT(pageOf(CLICKGRAPH, design), testing::HasSubstr(area));
        }
    }
}
