#include "media/sound/meters/Fourier.h"

#include <bit>
#include <chrono>
#include <numbers>

#include "platform/Errors.h"

void clsFourier::setNumberOfSamples(int nuNumSam) {
    if (nuNumSam < 2 || !std::has_single_bit(static_cast<unsigned>(nuNumSam))) {
        throw RuntimeError(380, "Number of samples must be a positive value of the form 2 ^ n");
    }
    values_.assign(nuNumSam, {});
    changed_ = true;
}

void clsFourier::RealIn(int index, double nuValueIn) {
    std::complex<double>& value = input(index);
    const double angle = 2 * std::numbers::pi * (index - 1) / static_cast<double>(values_.size() - 1);
    value = nuValueIn * (withWindow_ ? 0.42 - 0.5 * std::cos(angle) + 0.08 * std::cos(2 * angle) : 0.5);
}

void clsFourier::ImagIn(int index, double nuValueIn) {
    input(index).imag(nuValueIn);
}

std::size_t clsFourier::checked(int index) const {
    if (index < 1 || index > std::ssize(values_)) {
        throw RuntimeError(381, "Index out of range or number of samples unknown");
    }
    return index - 1;
}

// Stored with the bits of its position in reverse order, so that the outputs come to lie in theirs.
std::complex<double>& clsFourier::input(int index) {
    const std::size_t position = checked(index);
    std::size_t reversed = 0;
    for (std::size_t bit = 1; bit < values_.size(); bit *= 2) reversed = 2 * reversed + ((position & bit) != 0);
    changed_ = true;
    return values_[reversed];
}

std::complex<double> clsFourier::output(int index) {
    const std::size_t position = checked(index);
    if (changed_) transform();
    return values_[position];
}

void clsFourier::transform() {
    const auto start = std::chrono::steady_clock::now();
    for (std::size_t half = 1; half < values_.size(); half *= 2) {
        const std::complex<double> turn = std::polar(1.0, std::numbers::pi / static_cast<double>(half));
        for (std::size_t group = 0; group < values_.size(); group += 2 * half) {
            std::complex<double> w = 1;
            for (std::size_t m = group; m < group + half; ++m, w *= turn) {
                const std::complex<double> t = w * values_[m + half];
                values_[m + half] = values_[m] - t;
                values_[m] += t;
            }
        }
    }
    changed_ = false;
    timing_ = std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - start).count();
}
