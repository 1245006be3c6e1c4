// A box that shows one frame of a movie or plays it, with its sound when there is a device for that.
#pragma once

#include <QElapsedTimer>
#include <QLabel>
#include <QSocketNotifier>
#include <optional>

#include "media/video/MovieFrames.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Player.h"

class MoviePreview : public QLabel {
    Q_OBJECT
  public:
    explicit MoviePreview(QSize room);

    // Shows the first frame; a movie that could not be opened leaves the box empty.
    void open(const Movie& movie);
    // After the last frame it starts from the beginning.
    void play();
    void pause();
    void stop();
    // A movie that plays goes on from there. Beyond the last frame stands the last.
    void goTo(int frame);

    bool isPlaying() const { return isPlaying_; }
    // The frame that is shown, or the one that it is on its way to.
    int currentFrame() const { return current_; }

  signals:
    void foundNoConverter();

  private:
    void startFrames();
    void endFrames();
    void advance();
    void showFrame(const std::string& pixels);
    void startClock();
    void stopClock();
    double secondsPlayed() const;
    void syncSound();

    Movie movie_;
    QSize frameSize_;  // in pixels of the screen
    int current_ = 0;
    bool isPlaying_ = false;

    std::optional<MovieFrames> frames_;
    std::optional<QSocketNotifier> arrival_;  // goes before the frames
    bool awaitsFirst_ = false;                // of the frames

    // The sound is no clock: its position stands still without a device or a track.
    QElapsedTimer clock_;  // runs while frames are played
    int clockStart_ = 0;   // the frame at which it was started
    ui::Timer tick_{8};
    ui::Player sound_;
};
