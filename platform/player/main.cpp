// The program behind ui::Player: plays the sound file that its one argument names.
//
// It reads "p" for pause and "c" for continue, and ends with its input. It writes the lines "length <ms>",
// "position <ms>", "playing", "paused", "stopped", "failed <reason>" and "deviceless".
#include <unistd.h>

#include <QAudioDevice>
#include <QAudioOutput>
#include <QCoreApplication>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QSocketNotifier>
#include <QUrl>
#include <iostream>

namespace {

void tellWhatHappens(const QMediaPlayer& player) {
    QObject::connect(&player, &QMediaPlayer::durationChanged,
                     [](qint64 length) { std::cout << "length " << length << std::endl; });
    QObject::connect(&player, &QMediaPlayer::positionChanged,
                     [](qint64 position) { std::cout << "position " << position << std::endl; });
    QObject::connect(&player, &QMediaPlayer::playbackStateChanged, [](QMediaPlayer::PlaybackState state) {
        constexpr const char* kWords[] = {"stopped", "playing", "paused"};
        std::cout << kWords[state] << std::endl;
    });
    QObject::connect(&player, &QMediaPlayer::errorOccurred, [](QMediaPlayer::Error, const QString& reason) {
        std::cout << "failed " << reason.simplified().toStdString() << std::endl;
    });
}

void obey(QMediaPlayer& player) {
    char command = 0;
    if (::read(STDIN_FILENO, &command, 1) != 1) std::_Exit(0);  // without waiting for a decoder
    if (player.playbackState() != QMediaPlayer::StoppedState) command == 'p' ? player.pause() : player.play();
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2) return 2;
    // Qt's other backend hangs on a machine that lacks its plug-ins.
    if (!qEnvironmentVariableIsSet("QT_MEDIA_BACKEND")) qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    const QCoreApplication application(argc, argv);
    QCoreApplication::setApplicationName("Brisa");
    if (QMediaDevices::audioOutputs().isEmpty()) {
        std::cout << "deviceless" << std::endl;
        return 0;
    }
    QAudioOutput output;
    QMediaPlayer player;
    player.setAudioOutput(&output);
    tellWhatHappens(player);
    const QSocketNotifier input(STDIN_FILENO, QSocketNotifier::Read);
    QObject::connect(&input, &QSocketNotifier::activated, [&] { obey(player); });
    player.setSource(QUrl::fromLocalFile(QString::fromUtf8(argv[1])));
    player.play();
    return QCoreApplication::exec();
}
