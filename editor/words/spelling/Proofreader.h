// Finds the misspelt words of texts, and remembers for one walk through a course what the user has decided on them.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "editor/words/EditedText.h"
#include "platform/spelling/Speller.h"
#include "platform/spelling/Words.h"

class Proofreader {
  public:
    explicit Proofreader(spelling::Dictionary& dictionary = spelling::Dictionary::shared()) : speller_(dictionary) {}

    // Before anything else. False, with a warning, when the dictionary is missing.
    [[nodiscard]] bool open();

    bool accepts(const spelling::Word& word);
    std::vector<spelling::Word> misspelt(const RichText& text);
    std::vector<std::u16string> suggestions(std::u16string_view word);

    void ignoreAll(std::u16string_view word);
    // The word passes also when it cannot be kept for another day.
    void add(std::u16string_view word);
    // What "Change All" has made of a word.
    std::map<std::u16string, std::u16string> standingChanges;

  private:
    void warnOnce(const files::Outcome& outcome, const char* failed);

    spelling::Speller speller_;
    bool isOpen_ = false;
    bool hasWarned_ = false;
};

// The misspelt words of one text, one after the other. Those that the user has decided on before are passed or changed
// on the way.
class TextCheck {
  public:
    TextCheck(std::string stored, TextKind kind, Proofreader& reader);

    bool atEnd() const { return next_ == words_.size(); }
    const std::u16string& word() const { return words_.at(next_).text; }
    TextRange current() const { return {words_.at(next_).start, static_cast<int>(word().size())}; }
    // Those that the text can hold.
    std::vector<std::u16string> suggestions() const;

    // Each goes on to the next word. Changing to nothing deletes the word.
    void ignore();
    void ignoreAll();
    void change(std::u16string_view to);
    void changeAll(std::u16string_view to);
    void add();

    const EditedText& text() const { return text_; }

  private:
    void passDecidedWords();

    Proofreader& reader_;
    EditedText text_;
    std::vector<spelling::Word> words_;
    std::size_t next_ = 0;
};
