// Failure below the modules: an exception with a number. The modules' edges turn it into one report to the user.
#pragma once

#include <stdexcept>
#include <string>

namespace errors {

constexpr int kInvalidArgument = 5;
constexpr int kOverflow = 6;
constexpr int kOutOfMemory = 7;
constexpr int kOutsideList = 9;
constexpr int kWrongType = 13;
constexpr int kFileNotFound = 53;
constexpr int kDevice = 57;
constexpr int kDiskFull = 61;
constexpr int kPastEndOfFile = 62;
constexpr int kPermissionDenied = 70;
constexpr int kNoAccess = 75;
constexpr int kPathNotFound = 76;
constexpr int kNoObject = 91;
constexpr int kOwnText = 999;

// The standard text of a number; numbers without one share a text of their own.
std::string message(int number);

}  // namespace errors

class RuntimeError : public std::runtime_error {
  public:
    explicit RuntimeError(int number) : RuntimeError(number, errors::message(number)) {}
    RuntimeError(int number, const std::string& message) : std::runtime_error(message), number_(number) {}
    int number() const { return number_; }

  private:
    int number_;
};
