// The list of a folder's sounds in the recording window, and the frame that plays them.
#pragma once

#include <QGroupBox>
#include <QPushButton>
#include <QSlider>
#include <string>

#include "media/sound/recording/windows/SoundList.h"
#include "media/sound/windows/PlayerControls.h"

// The window lays the two widgets out.
class Playback {
  public:
    // The folder ends in a backslash, and must live as long as this.
    Playback(std::string form, const std::string& folder);

    SoundList List1{"Sound files"};
    QGroupBox Frame1{"Playback"};

    // Reads the folder anew.
    void DistributeArray();
    void stop() { MMC.stop(); }

  private:
    template <class Sender, class Signal, class Work>
    void on(Sender* sender, Signal signal, const char* handler, Work work);
    void addButtons(QBoxLayout& row);
    void playSelected();
    void followSlider();
    void followPlayer();
    void showState();
    void playFromSlider();

    std::string form_;
    const std::string& folder_;
    QPushButton cmdPlay{"Play"}, cmdPause{"Pause"}, cmdStop{"Stop"};
    QSlider sldPos{Qt::Horizontal};
    ui::Label lblTime;
    ui::Timer tmrPlay{500};
    std::string opened_;
    int position_ = 0;  // milliseconds
    TellingPlayer MMC;
};
