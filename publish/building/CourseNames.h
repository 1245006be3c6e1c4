// The names in one folder of a course, which is unpacked on machines of every kind.
#pragma once

#include <string>
#include <unordered_map>

#include "publish/building/BuildLog.h"

// A name with a drive or a folder might lead anywhere.
inline bool isBareName(const std::string& name) {
    return name.find_first_of("/\\:") == std::string::npos;
}

class CourseNames {
  public:
    explicit CourseNames(BuildLog& log) : log_(log) {}

    // Whether the file or folder at `source` may go in under this name. The log is warned of one that may not, of one
    // that Windows cannot hold, and of two that only the letter case tells apart.
    [[nodiscard]] bool admits(const std::string& name, const std::string& source);

  private:
    struct Admitted {
        std::string name;
        std::string source;
    };

    BuildLog& log_;
    std::unordered_map<std::string, Admitted> byLowerCase_;
};
