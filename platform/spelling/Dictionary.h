// The words of British English, from the machine's dictionary. All texts are UTF-8.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

class Hunspell;

namespace spelling {

// It is read when the first word is asked for; that raises error 53 when it is not installed.
class Dictionary {
  public:
    static constexpr char kPackage[] = "hunspell-en-gb";

    Dictionary();
    ~Dictionary();
    // The one that stays loaded until the program ends.
    static Dictionary& shared();

    // Whether its files lie in one of the machine's data folders (XDG_DATA_DIRS).
    [[nodiscard]] static bool isInstalled();

    bool knows(const std::string& word);
    // The likeliest first. Slow enough to ask only for a word that the user sees.
    std::vector<std::string> suggestions(const std::string& word);

  private:
    Hunspell& loaded();

    std::unique_ptr<Hunspell> hunspell_;
    std::unordered_map<std::string, bool> verdicts_;  // a course says the same words again and again
};

}  // namespace spelling
