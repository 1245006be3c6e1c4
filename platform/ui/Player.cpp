#include "platform/ui/Player.h"

#include "platform/files/Files.h"
#include "platform/ui/LoadedLibrary.h"
#include "platform/ui/Text.h"

namespace ui {

Player::Player() {
    program_.setStandardErrorFile(QProcess::nullDevice());
    connect(&program_, &QProcess::readyReadStandardOutput, this, &Player::read);
    connect(&program_, &QProcess::errorOccurred, this, [this](QProcess::ProcessError error) {
        if (error == QProcess::Crashed) fail("The file is damaged.");
        if (error == QProcess::FailedToStart)
            fail("The player could not be started: " + fromQt(program_.errorString()));
    });
    connect(&program_, &QProcess::finished, this, [this](int code, QProcess::ExitStatus status) {
        if (status == QProcess::NormalExit && code != 0) fail("The player could not be started.");
    });
}

Player::~Player() {
    endProgram();
}

void Player::play(const std::string& path) {
    if (state_ == State::Paused) {
        program_.write("continue\n");
        return;
    }
    endProgram();
    enter(State::Open);
    program_.start(QString::fromStdString(besideLibraries("brisa_player")),
                   {QString::fromStdString(files::toMachine(path))});
}

void Player::pause() {
    if (state_ == State::Open || state_ == State::Playing) program_.write("pause\n");
}

void Player::goTo(long long position) {
    if (state_ != State::Closed) program_.write("position " + QByteArray::number(position) + "\n");
}

void Player::stop() {
    endProgram();
    enter(State::Closed);
}

void Player::enter(State state) {
    state_ = state;
    emit stateChanged(state);
}

// What it has said but was not heard yet goes with it.
void Player::endProgram() {
    const QSignalBlocker silent(program_);
    program_.close();
}

void Player::fail(const std::string& reason) {
    stop();
    emit failed(reason);
}

void Player::read() {
    while (program_.isOpen() && program_.canReadLine()) {
        const QString line = QString::fromUtf8(program_.readLine()).trimmed();
        const QString word = line.section(' ', 0, 0), rest = line.section(' ', 1);
        if (word == "length") emit lengthKnown(rest.toLongLong());
        if (word == "position") emit positionChanged(rest.toLongLong());
        if (word == "playing") enter(State::Playing);
        if (word == "paused") enter(State::Paused);
        if (word == "stopped") enter(State::Stopped);
        if (word == "failed") fail(fromQt(rest));
        if (word == "deviceless") {
            stop();
            emit foundNoDevice();
        }
    }
}

}  // namespace ui
