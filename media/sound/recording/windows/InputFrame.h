// The first step of the recording window: the device, its line, and the volume.
#pragma once

#include <QGroupBox>
#include <QSlider>
#include <functional>

#include "media/sound/recording/WaveInRecorder.h"
#include "platform/ui/Controls.h"

class InputFrame : public QGroupBox {
  public:
    // `lineChosen` runs whenever there is a line to record from.
    InputFrame(const std::string& form, WaveInRecorder& recorder, std::function<void()> lineChosen);

    // Selects the only device, or the one that the settings prefer. Tells the user when there is none.
    void listDevices();

  private:
    void selectDevice();
    void selectLine();
    void showVolume();

    WaveInRecorder& clsRecorder;
    std::function<void()> lineChosen_;
    ui::ComboBox cboDev, cboRecLine;
    QSlider sldVol{Qt::Horizontal};
    ui::Label lblVolPer{"100%"};
};
