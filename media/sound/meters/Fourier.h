// A fast Fourier transform, with a positive exponent.
#pragma once

#include <complex>
#include <vector>

// Values count from 1; one that does not exist raises error 381. The first output that is read after a change of the
// input runs the transform, in place.
class clsFourier {
  public:
    // A power of two, else error 380. Clears all values.
    void setNumberOfSamples(int nuNumSam);
    // With it, RealIn weighs its values by the Blackman window; without it, it halves them.
    void setWithTimeWindow(bool nuTimeWindow) { withWindow_ = nuTimeWindow; }

    // Clears the imaginary part.
    void RealIn(int index, double nuValueIn);
    void ImagIn(int index, double nuValueIn);

    double RealOut(int index) { return output(index).real(); }
    double ImagOut(int index) { return output(index).imag(); }
    double ComplexOut(int index) { return std::abs(output(index)); }
    // The milliseconds that the last transform took.
    float Timing() const { return timing_; }

  private:
    std::size_t checked(int index) const;
    std::complex<double>& input(int index);
    std::complex<double> output(int index);
    void transform();

    std::vector<std::complex<double>> values_;
    bool withWindow_ = false;
    bool changed_ = false;
    float timing_ = 0;
};
