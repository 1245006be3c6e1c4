#include "platform/Machine.h"

#include <random>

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

std::string timeStamp() {
    const std::tm moment = now();
    char buffer[16];
    return {buffer, std::strftime(buffer, sizeof buffer, "%y%m%d%H%M%S", &moment)};
}

double random() {
    return std::uniform_real_distribution<double>{0, 1}(dice());
}

}  // namespace machine
