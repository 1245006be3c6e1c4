// Play, Pause and Stop for one sound file, with its length, the position and the player's state.
#pragma once

#include <QBoxLayout>
#include <QPushButton>
#include <functional>
#include <string>

#include "platform/ui/Controls.h"
#include "platform/ui/Player.h"

// A time in milliseconds, and as hours, minutes, seconds and hundredths.
struct TimeLabels {
    ui::Label milliseconds{"0"};
    ui::Label clock{"00:00:00:00"};

    void show(long long time);
};

// A player that tells the user why a file is not heard.
class TellingPlayer : public ui::Player {
  public:
    // The name of the form, for reports.
    explicit TellingPlayer(const std::string& form);
    // Goes on after a pause in the same file; else opens the file afresh.
    void open(const std::string& path);

  private:
    void tellFailure(const std::string& reason) const;

    std::string path_;
};

class PlayerControls {
  public:
    // Adds a frame with the buttons and one with the information. `chosen` gives the path to play, "" for none.
    PlayerControls(const std::string& form, QBoxLayout& column, std::string_view caption,
                   std::function<std::string()> chosen);
    void play() { cmdAudioPlay.click(); }
    void stop() { player_.stop(); }

  private:
    void addInformation(QBoxLayout& column);
    void followPlayer(const std::string& form);

    QPushButton cmdAudioPlay{"Play"}, cmdAudioPause{"Pause"}, cmdAudioStop{"Stop"};
    TimeLabels length_, played_;
    ui::Label lblWaveInfoState{"Stopped"};
    TellingPlayer player_;
};
