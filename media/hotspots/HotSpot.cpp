#include "media/hotspots/HotSpot.h"

#include <algorithm>
#include <cmath>

#include "document/pages/AreaString.h"
#include "platform/Numbers.h"
#include "platform/Records.h"
#include "platform/Text.h"

namespace {

constexpr HotSpotBox kParked{-10, -10, -10, -10};  // stands for a box that has not been drawn
constexpr double kFarthest = 1 << 24;              // far beyond any picture

HotSpotBox between(HotSpotPoint a, HotSpotPoint b) {
    return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::max(a.X, b.X), std::max(a.Y, b.Y)};
}

HotSpotBox around(HotSpotPoint centre, double reach) {
    return between({centre.X - reach, centre.Y - reach}, {centre.X + reach, centre.Y + reach});
}

HotSpotPoint centreOf(const HotSpotBox& box) {
    return {(box.left + box.right) / 2, (box.top + box.bottom) / 2};
}

bool holds(const HotSpotBox& box, HotSpotPoint point) {
    return point.X >= box.left && point.X <= box.right && point.Y >= box.top && point.Y <= box.bottom;
}

// Keeps the centre and takes the smaller side.
HotSpotBox SquareCircle(const HotSpotBox& box) {
    return around(centreOf(box), std::min(box.right - box.left, box.bottom - box.top) / 2);
}

bool liesOnOneLine(const std::vector<HotSpotPoint>& corners) {
    const auto other = std::find_if(corners.begin(), corners.end(), [&](HotSpotPoint at) { return at != corners[0]; });
    return std::all_of(other, corners.end(), [&](HotSpotPoint at) {
        const HotSpotPoint first = corners[0];
        return (other->X - first.X) * (at.Y - first.Y) == (other->Y - first.Y) * (at.X - first.X);
    });
}

std::string areaString(const char* word, const std::vector<double>& values) {
    std::vector<std::string> texts;
    for (const double value : values) texts.push_back(number::toText(value));
    return word + text::join(texts, ",");
}

Records<double> valuesOf(std::string_view list) {
    Records<double> values;
    if (list.empty()) return values;
    for (const std::string& piece : text::split(text::replaceAll(list, " ", ""), ",")) {
        values.append(std::clamp(number::leading(piece), -kFarthest, kFarthest));
    }
    return values;
}

}  // namespace

// --- The area string -----------------------------------------------------------------------------------------------

std::string HotSpot::getCo2String() const {
    const HotSpotBox box = box_.value_or(kParked);
    if (iShapeType == Shape::None) return {};
    if (iShapeType == Shape::Rectangle) return areaString("rect:", {box.left, box.top, box.right, box.bottom});
    if (iShapeType == Shape::Circle) {
        const auto [x, y] = centreOf(box);
        using number::rounded;
        return areaString("circle:", {rounded(x), rounded(y), rounded((box.right - box.left) / 2)});
    }
    if (bDrawing || corners_.empty()) return "poly:0,0";
    std::vector<double> values;
    for (const auto& [x, y] : corners_) values.insert(values.end(), {x, y});
    return areaString("poly:", values);
}

void HotSpot::getString2Co(const std::string& area) {
    const std::optional<AreaString> halves = AreaString::of(area);
    if (!halves) return;
    const std::string word = text::lower(halves->shape);
    const Records<double> values = valuesOf(halves->coordinates);
    const auto pointAt = [&](int first) { return HotSpotPoint{values[first], values[first + 1]}; };
    if (word == "rect") {
        clear(Shape::Rectangle);
        box_ = between(pointAt(1), pointAt(3));
    } else if (word == "circle") {
        clear(Shape::Circle);
        box_ = around(pointAt(1), values[3]);
    } else if (word == "poly") {
        clear(Shape::Polygon);
        for (int first = 1; first == 1 || values.has(first); first += 2) corners_.push_back(pointAt(first));
    }
}

void HotSpot::scale(PictureSize from, PictureSize to) {
    const auto scaled = [&](HotSpotPoint point) {
        return HotSpotPoint{number::rounded(point.X * to.width / from.width),
                            number::rounded(point.Y * to.height / from.height)};
    };
    for (HotSpotPoint& corner : corners_) corner = scaled(corner);
    if (box_) box_ = between(scaled({box_->left, box_->top}), scaled({box_->right, box_->bottom}));
}

// --- What shows ----------------------------------------------------------------------------------------------------

std::vector<HotSpotPoint> HotSpot::points() const {
    if (!box_) return corners_;
    const auto [left, top, right, bottom] = *box_;
    return {{left, top}, {left, bottom}, {right, bottom}, {right, top}};
}

std::optional<HotSpotBox> HotSpot::outline() const {
    if (corners_.empty()) return box_;
    const auto across = std::ranges::minmax(corners_, {}, &HotSpotPoint::X);
    const auto down = std::ranges::minmax(corners_, {}, &HotSpotPoint::Y);
    return HotSpotBox{across.min.X, down.min.Y, across.max.X, down.max.Y};
}

// --- The pointer ---------------------------------------------------------------------------------------------------

void HotSpot::clear(Shape shape) {
    *this = {};
    iShapeType = shape;
}

void HotSpot::StartShape(Shape shape) {
    clear(shape);
    bDrawing = true;
    pointer_ = Pointer::Draws;
}

void HotSpot::mouseDown(HotSpotPoint at) {
    if (!bDrawing) hover(at);
    held_ = at;
    bSizing = pointer_ == Pointer::Sizes;
    bMoving = pointer_ == Pointer::Moves;
    if (bDrawing && iShapeType != Shape::Polygon) box_ = between(at, at);
}

void HotSpot::mouseMove(HotSpotPoint at) {
    if (bDrawing) {
        if (box_) box_ = between(held_, at);
    } else if (bSizing) {
        dragHandle(at);
    } else if (bMoving) {
        moveBy(at.X - held_.X, at.Y - held_.Y);
        held_ = at;
    } else {
        hover(at);
    }
}

void HotSpot::mouseUp(HotSpotPoint at) {
    bSizing = bMoving = false;
    if (bDrawing && iShapeType == Shape::Polygon) {
        if (corners_.empty() || corners_.back() != at) corners_.push_back(at);
    } else if (bDrawing && box_) {
        if (iShapeType == Shape::Circle) box_ = SquareCircle(*box_);
        bDrawing = false;
    }
    if (!bDrawing) hover(at);
}

void HotSpot::doubleClick(HotSpotPoint at) {
    if (!bDrawing || iShapeType != Shape::Polygon) return mouseDown(at);
    if (corners_.size() < 2) corners_.clear();
    closePolygon();
}

void HotSpot::finish() {
    if (corners_.size() >= 3) closePolygon();
}

bool HotSpot::canFinish() const {
    if (iShapeType == Shape::None) return true;
    if (!box_) return !liesOnOneLine(corners_);
    const double width = box_->right - box_->left, height = box_->bottom - box_->top;
    return iShapeType == Shape::Circle ? number::rounded(std::min(width, height) / 2) > 0 : width > 0 && height > 0;
}

void HotSpot::closePolygon() {
    bDrawing = false;
    pointer_ = Pointer::Idle;
}

// The opposite corner of a box stays. A circle follows the pointer up and down only.
void HotSpot::dragHandle(HotSpotPoint to) {
    if (!box_) {
        corners_[iHandle] = to;
        return;
    }
    auto& [left, top, right, bottom] = *box_;
    const bool isLeft = iHandle <= 1, isTop = iHandle == 0 || iHandle == 3;
    const auto side = [](double length) { return length < 0 ? 1 : length; };
    const double height = side(isTop ? bottom - to.Y : to.Y - top);
    if (iShapeType == Shape::Circle) {
        isLeft ? left = right - height : right = left + height;
        isTop ? top = bottom - height : bottom = top + height;
        return;
    }
    const double width = side(isLeft ? right - to.X : to.X - left);
    if (isLeft) left = to.X;
    if (isTop) top = to.Y;
    right = left + width;
    bottom = top + height;
}

void HotSpot::moveBy(double across, double down) {
    for (HotSpotPoint& corner : corners_) corner = {corner.X + across, corner.Y + down};
    if (box_) box_ = HotSpotBox{box_->left + across, box_->top + down, box_->right + across, box_->bottom + down};
}

void HotSpot::hover(HotSpotPoint at) {
    const std::vector<HotSpotPoint> handles = points();
    const auto hit =
        std::ranges::find_if(handles, [&](HotSpotPoint handle) { return holds(around(handle, kHandleReach), at); });
    iHandle = static_cast<int>(hit - handles.begin());
    const std::optional<HotSpotBox> box = outline();
    pointer_ = hit != handles.end() ? Pointer::Sizes : box && holds(*box, at) ? Pointer::Moves : Pointer::Idle;
}
