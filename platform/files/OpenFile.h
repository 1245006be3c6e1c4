// For the files of the layer: an open file of the machine, whose first failure is kept.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace files {

class OpenFile {
  public:
    // A path of the machine, and the flags of the system's `open`.
    OpenFile(const std::string& path, int flags);
    ~OpenFile();
    OpenFile(const OpenFile&) = delete;

    // The system's number of the first failure, 0 when all went well so far.
    int error() const { return error_; }
    bool isPlainFile() const;

    // The part of `room` that was filled: all of it, except at the end of the file and after a failure.
    std::string_view read(std::span<char> room);
    void write(std::string_view bytes);
    // Appends the next `length` bytes of the other file; false when there is no more to do.
    bool writeFrom(OpenFile& source, std::size_t length);
    // Some network disks tell only now that they are full.
    void close();

  private:
    int file_;
    int error_;
};

// Writes to a file of the system; returns its number of the failure, 0 for success.
int writeAll(int file, std::string_view bytes);
// Locks a file of the system that was opened under this name. False while another program has it.
bool lock(int file, const std::string& path);

}  // namespace files
