// Tells right words from wrong ones: by the dictionary, the user's own words, and those ignored for now. All texts are
// UTF-8.
#pragma once

#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "platform/files/Files.h"
#include "platform/spelling/Dictionary.h"

namespace spelling {

// The program path of the user's words: one a line, beside the settings.
std::string userWordsFile();

class Speller {
  public:
    explicit Speller(Dictionary& dictionary) : dictionary_(dictionary) {}

    // Success also when the user has none yet.
    files::Outcome readUserWords();

    bool knows(const std::string& word);
    std::vector<std::string> suggestions(const std::string& word) { return dictionary_.suggestions(word); }

    // The word passes as long as this speller lives, also with 's, with a capital first letter and in capitals.
    void ignore(std::string_view word);
    // The same, and it joins the user's words.
    files::Outcome add(const std::string& word);

  private:
    Dictionary& dictionary_;
    std::unordered_set<std::string> accepted_;
};

}  // namespace spelling
