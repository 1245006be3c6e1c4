// The shape of a hot spot: its area string, and how the pointer draws, moves and reshapes it.
//
//   rect:left,top,right,bottom    circle:x,y,radius    poly:x1,y1,x2,y2,…
//
// All numbers are pixels of the picture, as in an area of an image map.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "media/pictures/PictureSizes.h"

struct HotSpotPoint {
    double X = 0;
    double Y = 0;

    bool operator==(const HotSpotPoint&) const = default;
};

struct HotSpotBox {
    double left, top, right, bottom;
};

class HotSpot {
  public:
    enum class Shape { None, Polygon, Rectangle, Circle };
    // What a press of the button would do.
    enum class Pointer { Idle, Draws, Sizes, Moves };
    // A handle reaches so far from its point.
    static constexpr int kHandleReach = 5;

    // "" only while no kind of shape has been chosen.
    std::string getCo2String() const;
    // A text that names no shape changes nothing. Raises error 9 when a number is missing.
    void getString2Co(const std::string& area);

    // Takes the shape away; the pointer draws a new one. A box is dragged open; a polygon gets a corner with each
    // click, and ends with a double click.
    void StartShape(Shape shape);
    void mouseDown(HotSpotPoint at);
    void mouseMove(HotSpotPoint at);
    void mouseUp(HotSpotPoint at);
    // In place of the second mouseDown.
    void doubleClick(HotSpotPoint at);
    // Ends a polygon that is being drawn, if it has three corners.
    void finish();
    // False while a kind of shape is chosen of which too little is drawn to be clicked.
    bool canFinish() const;
    // Keeps the shape over the same things when its picture gets another size.
    void scale(PictureSize from, PictureSize to);

    Shape shape() const { return iShapeType; }
    Pointer pointer() const { return pointer_; }
    bool isDrawing() const { return bDrawing; }
    // The corners of a polygon, or of the box from its top left corner against the clock; none before the first click.
    // They carry the handles.
    std::vector<HotSpotPoint> points() const;
    // The smallest box around the points.
    std::optional<HotSpotBox> outline() const;

  private:
    void clear(Shape shape);
    void closePolygon();
    void dragHandle(HotSpotPoint to);
    void moveBy(double across, double down);
    void hover(HotSpotPoint at);

    Shape iShapeType = Shape::None;
    std::vector<HotSpotPoint> corners_;  // of a polygon
    std::optional<HotSpotBox> box_;      // of a rectangle or a circle
    Pointer pointer_ = Pointer::Idle;
    bool bDrawing = false, bSizing = false, bMoving = false;
    int iHandle = 0;
    HotSpotPoint held_;  // where a box was begun, or where the pointer was at the last step of a move
};
