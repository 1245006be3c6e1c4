#include "editor/panels/windows/fields/OrientationField.h"

#include "platform/ui/Icons.h"

namespace {

constexpr QSize kSketchSize(96, 72);

}  // namespace

void orientationField(PanelFrame& frame, PanelFrame::Filler fill, const Field<Integer>& orientation) {
    auto* const sketch = new QLabel;
    sketch->setFixedSize(kSketchSize);
    frame.addBeforeRows(sketch);
    const ui::ComboBox& list = frame.choice("", std::move(fill), orientation, -1);
    frame.panel().atRefresh([sketch, &list] {
        if (list.row() < 0) return sketch->clear();
        const QIcon picture = ui::icon("orientation-" + QString::number(list.row()));
        sketch->setPixmap(picture.pixmap(kSketchSize, sketch->devicePixelRatioF()));
    });
}

std::string sizeAdvice(const std::string& kind, int width) {
    return kind + ": a good image size would be somewhere in the region of " + std::to_string(width) + " pixels wide.";
}
