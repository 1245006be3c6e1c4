// A file that is of use at every moment while it is written, such as a recording: it has its name from the start.
#pragma once

#include <string>
#include <string_view>

namespace files {

class GrowingFile {
  public:
    // Takes the place of an older file once `start` stands in it. When that fails, the older one is as it was.
    GrowingFile(const std::string& path, std::string_view start);
    ~GrowingFile();
    GrowingFile(const GrowingFile&) = delete;

    bool isOpen() const { return file_ >= 0; }
    long long size() const { return size_; }

    // False when not all was written; as many whole blocks as fitted stay in the file.
    [[nodiscard]] bool append(std::string_view bytes, int block);
    [[nodiscard]] bool replaceStart(std::string_view start);
    // True when all is on the disk.
    [[nodiscard]] bool close();

  private:
    bool writeAt(long long position, std::string_view bytes);

    int file_ = -1;
    std::string connectedPath_;  // on a network disk that the file manager has connected
    long long size_;
};

}  // namespace files
