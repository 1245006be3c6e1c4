// Finds a text in a page, a section or the whole course and replaces it, hit by hit or all at once.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "editor/words/EditedText.h"
#include "editor/words/find/SearchMemory.h"

struct Search {
    std::u16string wanted;  // both in any letters: rich texts hold them all
    std::u16string replacement;
    SearchScope scope = kCurrentProject;
    int selected = 0;  // the entry that the scope lies around
    bool wholeWord = false;
    bool matchCase = false;
};

// The hits in one text, one after the other. What was put in is never searched.
class Hits {
  public:
    Hits(std::string stored, TextKind kind, const Search& search);

    bool atEnd() const { return next_ == starts_.size(); }
    TextRange current() const { return {starts_.at(next_), length_}; }
    // The next hit may overlap the skipped one.
    void skip() { ++next_; }
    void replace();

    int replaced() const { return replaced_; }
    const EditedText& text() const { return text_; }

  private:
    EditedText text_;
    std::u16string replacement_;
    int length_;
    std::vector<int> starts_;
    std::size_t next_ = 0;
    int replaced_ = 0;
};

// What becomes of a text whose hits the user was shown.
enum class Confirmed { Take, Leave, LeaveAndEnd };
using ConfirmHits = std::function<Confirmed(Hits& hits)>;

// One run of the search; true when it has replaced something. With `confirm` the user decides at every hit, without it
// once about all.
[[nodiscard]] bool EnteredCorrectly_SearchForText(Project& project, const Search& search,
                                                  const ConfirmHits& confirm = {});

// Puts the text first in a history, which holds it once, in whatever case.
void ReorderSearchArrays(std::vector<std::u16string>& history, const std::u16string& text);
