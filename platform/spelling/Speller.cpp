#include "platform/spelling/Speller.h"

#include <algorithm>

#include "platform/Letters.h"
#include "platform/Text.h"

namespace spelling {
namespace {

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
constexpr std::string_view kCurlyApostrophe = "\xE2\x80\x99";

std::string settingsFolder() {
    return files::fromMachine(files::places().configuration);
}

// Of a file that any editor may have saved.
std::vector<std::string> wordsIn(std::string_view content) {
    if (content.starts_with(kByteOrderMark)) content.remove_prefix(kByteOrderMark.size());
    std::vector<std::string> words = text::split(text::replaceAll(content, "\r", ""), "\n");
    for (std::string& word : words) word = text::trim(word);
    return words;
}

std::string withPlainApostrophes(std::string_view word) {
    return text::replaceAll(word, kCurlyApostrophe, "'");
}

std::string withCapitals(std::string_view word, std::size_t count) {
    std::string result;
    for (std::size_t at = 0, done = 0; at < word.size(); ++done) {
        const char32_t character = text::nextUtf8(word, at);
        text::appendUtf8(result, done < count ? letters::upper(character) : character);
    }
    return result;
}

}  // namespace

std::string userWordsFile() {
    return files::joined(settingsFolder(), "userdic.tlx");
}

files::Outcome Speller::readUserWords() {
    try {
        for (const std::string& word : wordsIn(files::read(userWordsFile()))) ignore(word);
    } catch (const RuntimeError& error) {
        if (error.number() != errors::kFileNotFound) return {error.number(), userWordsFile()};
    }
    return {};
}

bool Speller::knows(const std::string& word) {
    if (dictionary_.knows(word)) return true;
    const std::string plain = withPlainApostrophes(word);
    if (accepted_.contains(plain)) return true;
    const bool isPossessive = plain.ends_with("'s") || plain.ends_with("'S");
    return isPossessive && accepted_.contains(plain.substr(0, plain.size() - 2));
}

void Speller::ignore(std::string_view word) {
    const std::string plain = withPlainApostrophes(word);
    accepted_.insert({plain, withCapitals(plain, 1), withCapitals(plain, plain.size())});
}

files::Outcome Speller::add(const std::string& word) {
    ignore(word);
    if (files::Outcome made = files::createFolders(settingsFolder()); !made) return made;
    return files::change(userWordsFile(), [&](const std::string& before) {
        if (std::ranges::count(wordsIn(before), word) > 0) return before;  // by another program, meanwhile
        return before + (before.empty() || before.ends_with('\n') ? "" : "\n") + word + '\n';
    });
}

}  // namespace spelling
