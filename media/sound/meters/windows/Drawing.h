// Draws sound: a level meter, a trace, a spectrum.
#pragma once

#include <QFrame>
#include <QImage>

#include "media/sound/meters/SoundShapes.h"
#include "platform/Numbers.h"

class clsDraw {
  public:
    // The right and the bottom edge lie outside.
    static void DrawRect(QPainter& painter, int lngLeft, int lngTop, int lngRight, int lngBottom, Long lngColor);
    static void DrawAmplitudes(std::span<const std::int16_t> data, QImage& picVis);
    // Leaves the picture as it is for fewer than 1024 values.
    void DrawFrequencies(std::span<const std::int16_t> intSamples, QImage& picBox);

  private:
    Spectrum spectrum_;
};

// A bar that grows with the level, from green over amber to red.
class LevelMeter : public QFrame {
  public:
    LevelMeter();
    void setLevel(float level);  // from 0 to 1

  protected:
    void paintEvent(QPaintEvent* event) override;

  private:
    float level_ = 0;
};
