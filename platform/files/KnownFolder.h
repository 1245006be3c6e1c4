// A folder whose place on the machine is looked up once, for work on many of its files. Names count in their letter
// case here, as they do on a web server.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/files/Files.h"

namespace files {

// Changes whenever a file is written or replaced.
struct Stamp {
    long long size = 0;
    long long changed = 0;  // nanoseconds
    unsigned long long identity = 0;

    bool operator==(const Stamp&) const = default;
};

class KnownFolder {
  public:
    struct Entry {
        enum Kind { File, Folder, Other } kind = Other;  // of what a link leads to
        bool isLink = false;
        Stamp stamp;  // of a file

        bool operator==(const Entry&) const = default;
    };
    using Entries = std::map<std::string, Entry, std::less<>>;

    explicit KnownFolder(std::string_view path);
    KnownFolder below(std::string_view name) const;
    const std::string& path() const { return path_; }

    // One level, hidden names too. A folder that is missing has none, and that is a success.
    Outcome list(Entries& entries) const;
    Entry entry(std::string_view name) const;
    // The first bytes of a file, fewer of a short one; nothing when it cannot be read.
    std::optional<std::string> start(std::string_view name, std::size_t length) const;

    // Called between the blocks of a long file; an error that it raises ends the work and leaves no part of a file.
    using Pause = std::function<void()>;
    bool holds(std::string_view name, std::string_view content) const;
    bool holdsCopy(std::string_view name, const KnownFolder& source, std::string_view sourceName,
                   const Pause& pause) const;

    // These make a file whose name is free, without waiting for the disk. After a failure the name is still free.
    // A folder that may not be changed gives error 70 with its own path, here and below.
    Outcome create(std::string_view name, std::string_view content) const;
    Outcome createCopy(std::string_view name, const KnownFolder& source, std::string_view sourceName,
                       const Pause& pause) const;
    Outcome createFolder(std::string_view name) const;
    // A file, a link, or a folder with all its content.
    Outcome remove(std::string_view name) const;

  private:
    KnownFolder(std::string path, std::string machinePath);
    std::string onMachine(std::string_view name) const;
    Outcome outcomeOfChange(std::string_view name, int systemError) const;

    std::string path_;
    std::string machinePath_;
};

}  // namespace files
