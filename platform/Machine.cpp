#include "platform/Machine.h"

#include <iomanip>
#include <random>
#include <sstream>

namespace machine {
namespace {

std::optional<std::tm> held;

std::mt19937_64& dice() {
    static std::mt19937_64 generator{std::random_device{}()};
    return generator;
}

}  // namespace

std::tm now() {
    if (held) return *held;
    const std::time_t seconds = std::time(nullptr);
    std::tm moment{};
    localtime_r(&seconds, &moment);
    return moment;
}

void holdClock(std::optional<std::tm> moment) {
    held = moment;
}

std::string presentMoment(const char* pattern) {
    const std::tm moment = now();
    std::ostringstream text;
    text.imbue(std::locale::classic());
    text << std::put_time(&moment, pattern);
    return text.str();
}

std::string timeStamp() {
    return presentMoment("%y%m%d%H%M%S");
}

double random() {
    return std::uniform_real_distribution<double>{0, 1}(dice());
}

}  // namespace machine
