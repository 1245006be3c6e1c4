// Replaces a file whole: written beside it, checked, flushed and renamed over it. Killed at any moment, the program
// leaves the old content or the new one.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class SafeFile {
  public:
    // Takes a path of the machine. Waits while another program writes the same file; what is read there from now on
    // stays true until this object goes.
    explicit SafeFile(std::string machinePath);
    // Without a commit the old file stays.
    ~SafeFile();
    SafeFile(const SafeFile&) = delete;

    void write(std::string_view bytes);
    // The machine's path of the file being written, for another program that writes it in our place.
    const std::string& beside() const { return beside_; }
    // The system's number of the first failure, 0 when all went well so far.
    int error() const { return error_; }

    enum class Flush { Yes, No };
    // Puts the new content in place and returns error(). Only a file that can be made again may do without the flush.
    // `letGo` runs directly before the old file is replaced: on a Windows share none may be that is held open.
    [[nodiscard]] int commit(Flush flush = Flush::Yes, const std::function<void()>& letGo = {});

  private:
    void open();
    bool keepAccess();

    std::string path_;    // the file to replace, behind any links
    std::string beside_;  // the file being written
    int file_ = -1;
    int error_ = 0;
};
