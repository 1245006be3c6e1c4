#include "platform/player/Player.h"

#include <QAudioDevice>
#include <QAudioOutput>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QUrl>

#include "platform/Files.h"
#include "platform/ui/Text.h"

namespace {

class QtPlayer : public QObject, public Player {
  public:
    explicit QtPlayer(Listener& listener) : listener_(listener) {
        player_.setAudioOutput(&output_);
        connect(&player_, &QMediaPlayer::durationChanged, this, [this](qint64 length) {
            if (length > 0) listener_.lengthKnown(length);
        });
        connect(&player_, &QMediaPlayer::positionChanged, this,
                [this](qint64 position) { listener_.positionChanged(position); });
        connect(&player_, &QMediaPlayer::playbackStateChanged, this, [this](QMediaPlayer::PlaybackState state) {
            listener_.stateChanged(state == QMediaPlayer::PlayingState  ? State::Playing
                                   : state == QMediaPlayer::PausedState ? State::Paused
                                                                        : State::Stopped);
        });
        connect(
            &player_, &QMediaPlayer::errorOccurred, this,
            [this](QMediaPlayer::Error, const QString& reason) { fail(reason); }, Qt::QueuedConnection);
    }
    ~QtPlayer() override { player_.disconnect(this); }

    void play(const std::string& path) override {
        if (player_.playbackState() != QMediaPlayer::PausedState) {
            player_.setSource({});
            listener_.stateChanged(State::Open);
            player_.setSource(QUrl::fromLocalFile(QString::fromStdString(files::toMachine(path))));
        }
        player_.play();
    }
    void pause() override {
        if (player_.playbackState() == QMediaPlayer::PlayingState) player_.pause();
    }
    void stop() override {
        player_.setSource({});
        listener_.stateChanged(State::Closed);
    }

  private:
    // One file may fail in several ways; the first is told.
    void fail(const QString& reason) {
        if (player_.source().isEmpty()) return;
        stop();
        listener_.failed(ui::fromQt(reason));
    }

    Listener& listener_;
    QAudioOutput output_;
    QMediaPlayer player_;
};

}  // namespace

Player* makePlayer(Player::Listener& listener) {
    // Qt's other backend depends on plug-ins that a machine may lack.
    if (!qEnvironmentVariableIsSet("QT_MEDIA_BACKEND")) qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    return QMediaDevices::audioOutputs().isEmpty() ? nullptr : new QtPlayer(listener);
}
