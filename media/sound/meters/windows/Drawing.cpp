#include "media/sound/meters/windows/Drawing.h"

#include <QPainter>

#include "media/sound/meters/Levels.h"
#include "platform/ui/Colours.h"

using modColour::rgb;

void clsDraw::DrawRect(QPainter& painter, int lngLeft, int lngTop, int lngRight, int lngBottom, Long lngColor) {
    if (lngRight <= lngLeft || lngBottom <= lngTop) return;
    painter.fillRect(lngLeft, lngTop, lngRight - lngLeft, lngBottom - lngTop, ui::colour(lngColor));
}

void clsDraw::DrawAmplitudes(std::span<const std::int16_t> data, QImage& picVis) {
    QPolygonF line;
    for (const double y : traceOf(data, picVis.width(), picVis.height())) line << QPointF(line.size(), y);
    picVis.fill(Qt::black);
    QPainter painter(&picVis);
    painter.setPen(Qt::white);
    painter.drawPolyline(line);
}

void clsDraw::DrawFrequencies(std::span<const std::int16_t> intSamples, QImage& picBox) {
    if (!spectrum_.take(intSamples)) return;
    picBox.fill(Qt::black);
    QPainter painter(&picBox);
    const int height = picBox.height();
    int left = 4;
    for (const double level : spectrum_.bars()) {
        const int top = std::max(2, number::toLong(height - height * level) - 2);
        DrawRect(painter, left, top, left + 3, height - 2, rgb(255, number::toLong(level * 255), 50));
        left += 4;
    }
}

LevelMeter::LevelMeter() {
    setFrameStyle(QFrame::StyledPanel | QFrame::Sunken);
    setBackgroundRole(QPalette::Base);
    setAutoFillBackground(true);
    setFixedHeight(fontMetrics().height());
}

void LevelMeter::setLevel(float level) {
    level_ = level;
    update();
}

void LevelMeter::paintEvent(QPaintEvent* event) {
    QFrame::paintEvent(event);
    QPainter painter(this);
    const QRect box = contentsRect();
    painter.translate(box.topLeft());
    clsDraw::DrawRect(painter, 0, 0, number::toLong(level_ * static_cast<float>(box.width())), box.height(),
                      modDraw::GradientColor(1, level_, rgb(0, 255, 0), modDraw::kAmber, rgb(255, 0, 0)));
}
