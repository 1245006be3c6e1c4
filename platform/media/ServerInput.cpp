#include "platform/media/ServerInput.h"

#include <chrono>
#include <cstdlib>

#include "platform/Text.h"

namespace {

// The time that the server has for one answer.
class Patience {
  public:
    // False when it is over.
    bool waitFor(ChildProcess& program) const {
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(end_ - std::chrono::steady_clock::now());
        if (left.count() > 0) program.wait(left);
        return left.count() > 0;
    }

  private:
    std::chrono::steady_clock::time_point end_ = std::chrono::steady_clock::now() + std::chrono::seconds(3);
};

void readAll(ChildProcess& program, std::string& bytes) {
    for (std::string more; !(more = program.read()).empty();) bytes += more;
}

// True when it ended well, and in time.
bool readToEnd(ChildProcess& program, std::string& bytes) {
    const Patience patience;
    do {
        readAll(program, bytes);
    } while (!program.hasEnded() && patience.waitFor(program));
    return program.exitCode() == 0;
}

LineType typeOf(const std::string& kind) {
    if (kind == "microphone") return LineType::Microphone;
    if (kind == "line") return LineType::LineInput;
    if (kind == "speaker") return LineType::Speaker;
    return kind == "analogue" ? LineType::Analogue : LineType::Other;
}

}  // namespace

std::vector<InputDevice> ServerInput::devices() {
    std::vector<InputDevice> found;
    for (const std::string& line : text::split(ask({program_, "list"}).value_or(""), "\n")) {
        const std::vector<std::string> fields = text::split(line, "\t");
        if (fields.size() >= 3 && fields[0] == "source") {
            found.push_back({.id = fields[1], .name = text::fromUtf8(fields[2])});
            for (std::size_t i = 3; i < fields.size(); ++i)
                found.back().volumes.push_back(std::atoi(fields[i].c_str()));
        } else if (fields.size() == 5 && fields[0] == "port" && !found.empty()) {
            InputDevice& device = found.back();
            if (fields[4] == "1") device.activePort = static_cast<int>(device.ports.size());
            device.ports.push_back({fields[1], text::fromUtf8(fields[2]), typeOf(fields[3])});
        }
    }
    return found;
}

bool ServerInput::setPort(const std::string& device, const std::string& port) {
    return ask({program_, "port", device, port}).has_value();
}

void ServerInput::setVolumes(const std::string& device, const std::vector<int>& volumes) {
    std::vector<std::string> command{program_, "volume", device};
    for (const int volume : volumes) command.push_back(std::to_string(volume));
    settingVolume_.emplace(command);
}

bool ServerInput::start(const std::string& device, int samplerate, int channels) {
    finishVolume();
    listening_.emplace(
        std::vector<std::string>{program_, "record", device, std::to_string(samplerate), std::to_string(channels)});
    for (const Patience patience; !listening_->hasEnded() && patience.waitFor(*listening_);) {
        if (!listening_->read(1).empty()) return true;
    }
    listening_.reset();
    return false;
}

bool ServerInput::read(std::string& bytes) {
    if (!listening_) return false;
    readAll(*listening_, bytes);
    return !listening_->hasEnded();
}

void ServerInput::stop(std::string& bytes) {
    if (!listening_) return;
    listening_->closeInput();
    readToEnd(*listening_, bytes);
    listening_.reset();
}

std::optional<std::string> ServerInput::ask(const std::vector<std::string>& command) {
    finishVolume();
    ChildProcess program(command);
    std::string answer;
    if (!readToEnd(program, answer)) return std::nullopt;
    return answer;
}

void ServerInput::finishVolume() {
    std::string nothing;
    if (settingVolume_) readToEnd(*settingVolume_, nothing);
    settingVolume_.reset();
}
