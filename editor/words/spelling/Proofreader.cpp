#include "editor/words/spelling/Proofreader.h"

#include <utility>

#include "common/Reporter.h"
#include "platform/Text.h"

namespace {

// No word has a character that needs two units.
std::string utf8Of(std::u16string_view word) {
    std::string utf8;
    for (const char16_t character : word) text::appendUtf8(utf8, character);
    return utf8;
}

std::u16string wordOf(std::string_view utf8) {
    std::u16string word;
    for (std::size_t at = 0; at < utf8.size();) word += static_cast<char16_t>(text::nextUtf8(utf8, at));
    return word;
}

}  // namespace

bool Proofreader::open() {
    if (isOpen_) return true;
    if (!spelling::Dictionary::isInstalled()) {
        modVorl::ShowWarning(std::string("Spelling cannot be checked: the British English dictionary is missing.\r\r") +
                             "Please install the package " + spelling::Dictionary::kPackage + ".");
        return false;
    }
    warnOnce(speller_.readUserWords(), "read");
    return isOpen_ = true;
}

void Proofreader::warnOnce(const files::Outcome& outcome, const char* failed) {
    if (outcome || std::exchange(hasWarned_, true)) return;
    modVorl::ShowWarning(std::string("Your own words could not be ") + failed +
                         ". Words that you add hold for this check only.\r\r" + outcome.reason());
}

bool Proofreader::accepts(const spelling::Word& word) {
    const std::string utf8 = utf8Of(word.text);
    return speller_.knows(utf8) || (word.beforePoint && speller_.knows(utf8 + '.'));
}

std::vector<spelling::Word> Proofreader::misspelt(const RichText& text) {
    std::vector<spelling::Word> words = spelling::wordsOf(text);
    std::erase_if(words, [&](const spelling::Word& word) { return accepts(word); });
    return words;
}

std::vector<std::u16string> Proofreader::suggestions(std::u16string_view word) {
    std::vector<std::u16string> words;
    for (const std::string& utf8 : speller_.suggestions(utf8Of(word))) words.push_back(wordOf(utf8));
    return words;
}

void Proofreader::ignoreAll(std::u16string_view word) {
    speller_.ignore(utf8Of(word));
}

void Proofreader::add(std::u16string_view word) {
    warnOnce(speller_.add(utf8Of(word)), "saved");
}

// --- One text --------------------------------------------------------------------------------------------------------

TextCheck::TextCheck(std::string stored, TextKind kind, Proofreader& reader)
    : reader_(reader), text_(std::move(stored), kind), words_(reader.misspelt(text_.value())) {
    passDecidedWords();
}

void TextCheck::passDecidedWords() {
    for (; !atEnd(); ++next_) {
        if (reader_.accepts(words_[next_])) continue;
        const auto standing = reader_.standingChanges.find(word());
        if (standing == reader_.standingChanges.end() || !text_.canHold(standing->second)) return;
        text_.replace(current(), standing->second);
    }
}

std::vector<std::u16string> TextCheck::suggestions() const {
    std::vector<std::u16string> words = reader_.suggestions(word());
    std::erase_if(words, [&](const std::u16string& each) { return !text_.canHold(each); });
    return words;
}

void TextCheck::ignore() {
    ++next_;
    passDecidedWords();
}

void TextCheck::ignoreAll() {
    reader_.ignoreAll(word());
    passDecidedWords();
}

void TextCheck::change(std::u16string_view to) {
    text_.replace(current(), to);
    ignore();
}

void TextCheck::changeAll(std::u16string_view to) {
    reader_.standingChanges[word()] = to;
    change(to);
}

void TextCheck::add() {
    reader_.add(word());
    passDecidedWords();
}
