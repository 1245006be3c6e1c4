// Plays a sound file. The work is done by a program of its own, platform/player/: a damaged file can crash a decoder or
// hang it, which must not cost the user an open project. And Brisa starts without the decoders.
#pragma once

#include <QProcess>
#include <string>

namespace ui {

class Player : public QObject {
    Q_OBJECT
  public:
    enum class State { Open, Playing, Stopped, Paused, Closed };

    Player();
    ~Player() override;

    // Goes on after a pause; else opens the file afresh.
    void play(const std::string& path);
    void pause();
    // Milliseconds from the start. A file that plays goes on from there, and one that is paused stays so.
    void goTo(long long position);
    // Lets go of the file.
    void stop();
    State state() const { return state_; }

  signals:
    // Times are milliseconds.
    void lengthKnown(long long length);
    void positionChanged(long long position);
    void stateChanged(ui::Player::State state);
    // The file is closed by then.
    void failed(const std::string& reason);
    void foundNoDevice();

  private:
    void enter(State state);
    void endProgram();
    void read();
    void fail(const std::string& reason);

    QProcess program_;
    State state_ = State::Closed;
};

}  // namespace ui
