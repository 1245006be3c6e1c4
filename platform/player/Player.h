// Plays a sound file. The code behind it is loaded when the first player is made:
//
//   std::unique_ptr<Player> player(ui::loaded<decltype(makePlayer)>("player", "makePlayer")(listener));
#pragma once

#include <string>

class Player {
  public:
    enum class State { Open, Playing, Stopped, Paused, Closed };

    // Hears from the event loop, or from inside a command. Times are milliseconds.
    class Listener {
      public:
        virtual ~Listener() = default;
        virtual void lengthKnown(long long length) = 0;
        virtual void positionChanged(long long position) = 0;
        virtual void stateChanged(State state) = 0;
        // Only from the event loop, so that it may show a box.
        virtual void failed(const std::string& reason) = 0;
    };

    virtual ~Player() = default;
    // Goes on after a pause; else opens the file afresh.
    virtual void play(const std::string& path) = 0;
    virtual void pause() = 0;
    // Lets go of the file.
    virtual void stop() = 0;
};

// Null on a machine without a sound device. The caller owns the player.
extern "C" Player* makePlayer(Player::Listener& listener);
