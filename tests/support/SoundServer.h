// A sound server of the test's own, whose loudspeaker swallows the sound. Until it is started, there is no server.
#pragma once

#include <gtest/gtest.h>

#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>
#include <csignal>
#include <string>

// Something to play: a WAVE file of 8000 samples a second.
inline std::string waveFile(int milliseconds, int channels = 1) {
    const auto number = [](int value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    const int bytes = milliseconds * 16;
    return "RIFF" + number(36 + bytes) + "WAVEfmt " + number(16) + number(channels << 16 | 1) + number(8000) +
           number(16000) + number(0x100002) + "data" + number(bytes) + std::string(bytes, '\1');
}

class SoundServer {
  public:
    SoundServer() { qputenv("PULSE_SERVER", ("unix:" + socket_).toUtf8()); }
    ~SoundServer() {
        server_.close();
        qunsetenv("PULSE_SERVER");
    }

    // With these modules beside the loudspeaker, each as its name and arguments.
    void start(const QStringList& modules = {}) {
        const QString unpacked = QCoreApplication::applicationDirPath() + "/../../pulseaudio";  // by ./test
        QStringList arguments{"-i",
                              "HOME=" + home_.path(),
                              "XDG_RUNTIME_DIR=" + home_.path(),
                              "PATH=/usr/bin:" + unpacked,
                              "LD_LIBRARY_PATH=" + unpacked,
                              "pulseaudio",
                              "-n",
                              "--exit-idle-time=120"};
        arguments << "-L"
                  << "module-null-sink norewinds=1";
        for (const QString& module : modules) arguments << "-L" << module;
        // The modules are loaded in this order, so the devices are there when the socket is.
        arguments << "-L"
                  << "module-native-protocol-unix auth-anonymous=1 socket=" + socket_;
        server_.start("env", arguments);
        ASSERT_TRUE(QTest::qWaitFor([&] { return QFile::exists(socket_); }, 60000));
    }
    // SIGSTOP makes it hang, SIGKILL makes it die.
    void send(int signal) const {
        ASSERT_GT(server_.processId(), 0);
        ::kill(static_cast<pid_t>(server_.processId()), signal);
    }

  private:
    const QTemporaryDir home_;
    const QString socket_ = home_.filePath("sound");
    QProcess server_;
};
