#include "media/sound/meters/windows/Drawing.h"

#include "tests/support/ScriptedInput.h"

TEST(Drawing, ATraceAndASpectrum) {
    QImage picture(100, 50, QImage::Format_RGB32);
    clsDraw draw;
    draw.DrawAmplitudes(Samples(1000, 32767), picture);
    EXPECT_EQ(picture.pixelColor(50, 48), Qt::white);
    EXPECT_EQ(picture.pixelColor(50, 25), Qt::black);

    draw.DrawFrequencies(Samples(1023), picture);
    EXPECT_EQ(picture.pixelColor(50, 48), Qt::white) << "too few values";
    Samples low(1024);
    for (int i = 0; i < 1024; ++i) low[i] = 32000 * std::sin(2 * std::numbers::pi * 2.5 * i / 1024);
    draw.DrawFrequencies(low, picture);
    EXPECT_EQ(picture.pixelColor(4, 2), QColor(255, 255, 50));
    EXPECT_EQ(picture.pixelColor(6, 47), QColor(255, 255, 50));
    for (const QPoint outside : {QPoint(7, 47), {4, 48}, {4, 1}, {88, 47}}) {
        EXPECT_EQ(picture.pixelColor(outside), Qt::black);
    }
}
