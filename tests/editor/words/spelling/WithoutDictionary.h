// While it lives, the machine seems to have no dictionary.
#pragma once

#include <cstdlib>
#include <optional>
#include <string>

class WithoutDictionary {
  public:
    WithoutDictionary() {
        if (const char* const folders = std::getenv(kFolders)) former_ = folders;
        setenv(kFolders, "/nowhere", 1);
    }
    ~WithoutDictionary() { former_ ? setenv(kFolders, former_->c_str(), 1) : unsetenv(kFolders); }
    WithoutDictionary(const WithoutDictionary&) = delete;

  private:
    static constexpr char kFolders[] = "XDG_DATA_DIRS";
    std::optional<std::string> former_;
};
