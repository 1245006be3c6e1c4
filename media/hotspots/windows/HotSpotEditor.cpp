#include "media/hotspots/windows/HotSpotEditor.h"

#include <QMouseEvent>
#include <QPainter>
#include <QPainterPath>
#include <cmath>

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/Pictures.h"
#include "common/windows/RememberedSize.h"
#include "media/hotspots/HotSpot.h"
#include "media/pictures/windows/PictureCanvas.h"
#include "platform/ui/Application.h"
#include "platform/ui/Controls.h"
#include "platform/ui/WritingDialog.h"

namespace {

QRectF rectOf(const HotSpotBox& box) {
    return {QPointF(box.left, box.top), QPointF(box.right, box.bottom)};
}

class HotSpotCanvas : public PictureCanvas {
  public:
    HotSpot spot;
    QPoint pointerAt;

    void showChange() {
        constexpr Qt::CursorShape kCursors[] = {Qt::ArrowCursor, Qt::CrossCursor, Qt::SizeFDiagCursor,
                                                Qt::SizeAllCursor};
        setCursor(kCursors[static_cast<int>(spot.pointer())]);
        update();
    }

  private:
    void paintOver(QPainter& painter) override {
        const std::optional<HotSpotBox> outline = spot.outline();
        if (!outline) return;
        QPolygonF points;
        for (const auto& [x, y] : spot.points()) points << QPointF(x, y);
        if (spot.isDrawing() && spot.shape() == HotSpot::Shape::Polygon) {
            stroke(painter, through(points), Qt::blue);
            return stroke(painter, through({points.back(), pointerAt, points.front()}), Qt::red);
        }
        stroke(painter, border(points, rectOf(*outline)), spot.isDrawing() ? Qt::blue : Qt::black);
        if (spot.isDrawing()) return;
        if (spot.shape() != HotSpot::Shape::Rectangle) {
            stroke(painter, through(rectOf(*outline)), QColor(0xC0, 0, 0), Qt::DotLine);
        }
        painter.setPen(Qt::white);
        painter.setBrush(Qt::red);
        const QPointF reach(HotSpot::kHandleReach, HotSpot::kHandleReach);
        for (const QPointF& point : points) painter.drawRect(QRectF(point - reach, point + reach));
    }

    static QPainterPath through(const QPolygonF& points) {
        QPainterPath path;
        path.addPolygon(points);
        return path;
    }
    QPainterPath border(const QPolygonF& points, const QRectF& box) const {
        QPainterPath path;
        const double radius = std::min(box.width(), box.height()) / 2;
        spot.shape() == HotSpot::Shape::Circle ? path.addEllipse(box.center(), radius, radius)
                                               : path.addPolygon(points);
        path.closeSubpath();
        return path;
    }
};

class cvHotSpot : public ui::WritingDialog {
  public:
    cvHotSpot() : WritingDialog("cvHotSpot", "Select your desired Hot Spot"), scroller_(Picture1->inScrollArea()) {
        column->addWidget(scroller_, 1);
        column->addWidget(&hint_);
        hint_.setWordWrap(true);
        Label1.setMinimumWidth(fontMetrics().horizontalAdvance("-0000,-0000"));
        Label1.setAccessibleName("Pointer position");
        addButtons({shapeButton("Poly", HotSpot::Shape::Polygon), shapeButton("Rect", HotSpot::Shape::Rectangle),
                    shapeButton("circ", HotSpot::Shape::Circle), &Label1});
        ui::WidgetEvents* const mouse = ui::events(Picture1);
        on(mouse, &ui::WidgetEvents::mouseDown, "Picture1_MouseDown",
           [this](QMouseEvent* event) { follow(&HotSpot::mouseDown, event); });
        on(mouse, &ui::WidgetEvents::mouseMove, "Picture1_MouseMove",
           [this](QMouseEvent* event) { follow(&HotSpot::mouseMove, event); });
        on(mouse, &ui::WidgetEvents::mouseUp, "Picture1_MouseUp",
           [this](QMouseEvent* event) { follow(&HotSpot::mouseUp, event); });
        on(mouse, &ui::WidgetEvents::doubleClick, "Picture1_DblClick", [this] { follow(&HotSpot::doubleClick); });
    }

    HotSpot& spot() { return Picture1->spot; }

    void loadPic(const std::string& picPath) {
        const ui::BusyPointer busy;
        const QImage picture = modPNGlibrary::readPicture(picPath);
        // It may be smaller than the one that the shape was drawn on.
        const HotSpotBox drawn = spot().outline().value_or(HotSpotBox());
        Picture1->setPicture(picture, QSizeF(drawn.right, drawn.bottom).toSize());
        if (picture.isNull()) trouble_ = "No picture: " + modPNGlibrary::whyNoPicture(picPath) + " ";
    }

  private:
    QPushButton* shapeButton(const char* caption, HotSpot::Shape shape) {
        QPushButton* const made = button(caption, "StartShape", [this, shape] {
            spot().StartShape(shape);
            showChange();
        });
        made->setAutoDefault(false);  // Enter must not take the drawn shape away
        return made;
    }

    // Without an event: where the pointer was last.
    void follow(void (HotSpot::*step)(HotSpotPoint), const QMouseEvent* event = nullptr) {
        QPoint& at = Picture1->pointerAt;
        if (event) at = QPoint(std::floor(event->position().x()), std::floor(event->position().y()));
        (spot().*step)({static_cast<double>(at.x()), static_cast<double>(at.y())});
        Label1.setCaption(std::to_string(at.x()) + "," + std::to_string(at.y()));
        if (event && event->buttons()) scroller_->ensureVisible(at.x(), at.y(), 0, 0);
        showChange();
    }

    void showChange() {
        const char* hint = "Drag the shape or its handles.";
        if (!spot().canFinish()) hint = "This shape has no size. Drag a handle, or choose a shape and draw again.";
        if (!spot().outline()) hint = "Choose a shape to draw.";
        if (spot().isDrawing()) {
            hint = spot().shape() == HotSpot::Shape::Polygon ? "Click each corner; double-click the last one."
                                                             : "Drag from corner to corner.";
        }
        hint_.setCaption(trouble_ + hint);
        EnableOK(spot().canFinish());
        Picture1->showChange();
    }

    void onLoad() override {
        given_ = spot().getCo2String();
        showChange();
    }
    bool hasChanges() const override { return Picture1->spot.outline() && Picture1->spot.getCo2String() != given_; }
    // A shape far out on a large picture comes into view.
    void onActivate(bool first) override {
        if (const std::optional<HotSpotBox> box = spot().outline(); box && first) {
            const QRect place = rectOf(*box).toRect();
            scroller_->ensureVisible(place.center().x(), place.center().y(), place.width() / 2 + 20,
                                     place.height() / 2 + 20);
        }
    }
    bool SaveDetails() override {
        spot().finish();
        return true;
    }

    HotSpotCanvas* const Picture1 = new HotSpotCanvas;
    QScrollArea* const scroller_;
    ui::Label hint_;
    ui::Label Label1;  // where the pointer is
    std::string trouble_;
    std::string given_;
};

}  // namespace

bool editHotSpot(std::string& area, const std::string& picture) {
    return reported("cvMain", "Hotspot selection", false, [&] {
        cvHotSpot form;
        form.spot().getString2Co(area);
        form.loadPic(picture);
        const RememberedSize size{"Hot", program().giHotWidth, program().giHotHeight};
        size.giveTo(form);
        const bool confirmed = modVorl::DisplayModal(form);
        size.takeFrom(form);
        const std::string drawn = form.spot().getCo2String();
        if (!confirmed || drawn == area) return false;
        area = drawn;
        return true;
    });
}
