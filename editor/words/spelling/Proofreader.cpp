#include "editor/words/spelling/Proofreader.h"

#include <utility>

#include "common/Reporter.h"
#include "platform/Unicode.h"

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
    const std::string utf8 = unicode::toUtf8(word.text);
    return speller_.knows(utf8) || (word.beforePoint && speller_.knows(utf8 + '.')) ||
           (!word.compound.empty() && speller_.knows(unicode::toUtf8(word.compound)));
}

std::vector<spelling::Word> Proofreader::misspelt(const RichText& text) {
    std::vector<spelling::Word> words = spelling::wordsOf(text);
    std::erase_if(words, [&](const spelling::Word& word) { return accepts(word); });
    return words;
}

std::vector<std::u16string> Proofreader::suggestions(std::u16string_view word) {
    std::vector<std::u16string> words;
    for (const std::string& utf8 : speller_.suggestions(unicode::toUtf8(word))) words.push_back(unicode::toUtf16(utf8));
    return words;
}

void Proofreader::ignoreAll(std::u16string_view word) {
    speller_.ignore(unicode::toUtf8(word));
}

void Proofreader::add(std::u16string_view word) {
    warnOnce(speller_.add(unicode::toUtf8(word)), "saved");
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
