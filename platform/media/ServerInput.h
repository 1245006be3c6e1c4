// Sound from the machine's sound server, through a program of its own, platform/listener/. So a server that hangs holds
// the editor up for three seconds at most, and a device that is pulled is never replaced by another.
#pragma once

#include <optional>
#include <string>

#include "platform/media/ChildProcess.h"
#include "platform/media/SoundInput.h"

class ServerInput : public SoundInput {
  public:
    // The machine's path of brisa_listener.
    explicit ServerInput(std::string program) : program_(std::move(program)) {}
    ~ServerInput() override { finishVolume(); }

    std::vector<InputDevice> devices() override;
    bool setPort(const std::string& device, const std::string& port) override;
    // Does not wait, since a slider calls it at every step; the other requests come after it.
    void setVolumes(const std::string& device, const std::vector<int>& volumes) override;
    bool start(const std::string& device, int samplerate, int channels) override;
    bool read(std::string& bytes) override;
    void stop(std::string& bytes) override;

  private:
    // What the program wrote; nothing when it failed or took too long.
    std::optional<std::string> ask(const std::vector<std::string>& command);
    void finishVolume();

    std::string program_;
    std::optional<ChildProcess> settingVolume_, listening_;
};
