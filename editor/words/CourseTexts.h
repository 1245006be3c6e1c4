// The one list of a course's texts that the tools for words go through, and the way of a changed text back into it.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "document/Project.h"

enum class TextKind { Plain, Rich };

enum TextWalkKind {
    kReplaceWalk = 1,    // find and replace
    kSpellWalk = 2,      // the command Spell Checker
    kCopySpellWalk = 4,  // the spell check that works on the dialogs' copy
};

struct CourseText {
    std::string* field;  // valid until a record is added or removed
    TextKind kind;
    int entry;
};

// For each entry of the page index the texts that the walk visits, in its order: the title first, a page's items last.
std::vector<std::vector<CourseText>> textsOf(Project& project, TextWalkKind walk);

// Puts another text into the field, and marks its entry for the next build and the project as unsaved.
void storeText(Project& project, const CourseText& text, std::string changed);

// Keeps changes out that a project cannot hold.
class ChangeGuard {
  public:
    // False when the project file has no room for the changed text.
    [[nodiscard]] bool admits(const CourseText& text, const std::string& changed);
    // For a plain text, which lacks the letters that are to come into it.
    void refuseLetters(const CourseText& text) { foreign_.insert(text.entry); }
    bool hasRefused() const { return !tooLong_.empty() || !foreign_.empty(); }
    // One warning for each reason, which names the pages; none without any.
    void warn(const Project& project) const;

  private:
    std::set<int> tooLong_, foreign_;  // entries
};
