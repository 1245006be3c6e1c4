// A file that the user chooses never replaces one that has its name in the project: other pages may show that one.
#pragma once

#include <string>
#include <vector>

// After the copy. Tells the user when the project's file is not the chosen one.
void tellWhenAnother(const std::string& chosen, const std::string& inProject);

// The same for many files that come at once: those of a paste.
class Namesakes {
  public:
    void compare(const std::string& chosen, const std::string& inProject);
    // One warning with the names; nothing when every file is the chosen one.
    void tell() const;

  private:
    std::vector<std::string> names_;
};
