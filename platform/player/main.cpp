// The program behind ui::Player: plays the sound file that its one argument names.
//
// It reads the lines "pause", "continue" and "position <ms>", and ends with its input. It writes the lines
// "length <ms>", "position <ms>", "playing", "paused", "stopped", "failed <reason>" and "deviceless".
#include <fcntl.h>
#include <unistd.h>

#include <QAudioDevice>
#include <QAudioOutput>
#include <QCoreApplication>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QSocketNotifier>
#include <QUrl>
#include <cerrno>
#include <cstring>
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

// Byte by byte: a line that lay in a buffer of ours would not wake the program.
QString nextCommand() {
    QString line;
    for (char byte = 0; byte != '\n'; line += byte) {
        if (::read(STDIN_FILENO, &byte, 1) != 1) std::_Exit(0);  // without waiting for a decoder
    }
    return line.trimmed();
}

void obey(QMediaPlayer& player) {
    const QString command = nextCommand();
    if (player.playbackState() == QMediaPlayer::StoppedState) return;
    if (command == "pause") player.pause();
    if (command == "continue") player.play();
    if (command.startsWith("position ")) player.setPosition(command.section(' ', 1).toLongLong());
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
    // The player finds no file whose path has a letter outside ASCII, so it gets the name of an open one. Not a device:
    // only for a file does the decoder keep a playlist from reaching the network.
    const int file = ::open(argv[1], O_RDONLY);
    if (file < 0) {
        std::cout << "failed " << std::strerror(errno) << std::endl;
        return 0;
    }
    QAudioOutput output;
    QMediaPlayer player;
    player.setAudioOutput(&output);
    tellWhatHappens(player);
    QSocketNotifier input(STDIN_FILENO, QSocketNotifier::Read);
    QObject::connect(&input, &QSocketNotifier::activated, [&] { obey(player); });
    // While Qt 6.8 opens the file, it heeds no command.
    QObject::connect(&player, &QMediaPlayer::mediaStatusChanged,
                     [&](QMediaPlayer::MediaStatus status) { input.setEnabled(status != QMediaPlayer::LoadingMedia); });
    player.setSource(QUrl::fromLocalFile("/proc/self/fd/" + QString::number(file)));
    player.play();
    return QCoreApplication::exec();
}
