#include "document/Scoring.h"

#include <algorithm>
#include <regex>

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/pages/PageItems.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"

namespace {

// A line with the words alone: another font, colour or wider blank makes no other question.
std::string words(std::string_view richText) {
    constexpr std::u16string_view kBlanks = u" \t\r\n\u00A0";
    std::string words;
    for (const char16_t letter : RichText::fromRtf(richText).visibleText()) {
        if (kBlanks.find(letter) == kBlanks.npos) {
            text::appendUtf8(words, letter);
        } else if (!words.ends_with(' ')) {
            words += ' ';
        }
    }
    return text::trim(words) + '\n';
}

// The title may be what "True or false?" asks about. But a short number tells the page's place among words, as in
// "Question 3 of 9", and alone in "3/9" or "3."; where it asks for something, the right answer tells questions apart.
std::string withoutPlace(const std::string& title) {
    static const std::regex kLetter("[A-Za-z\xC0-\xFF]"), kPlace(" *[0-9]{1,2}( */ *[0-9]{1,2}|\\.) *"),
        kNumber("(^|[^0-9])[0-9]{1,3}(?![0-9])");
    const bool hasPlace = std::regex_search(title, kLetter) || std::regex_match(title, kPlace);
    return hasPlace ? std::regex_replace(title, kNumber, "$1") : title;
}

// What a page or one of its items asks, and which answer is right; not how it looks, nor how it responds.
template <class Record>
std::string asked(const Record& record) {
    std::string asked = words(record.stText);
    if constexpr (requires { record.stGapText; }) asked += words(record.stGapText);
    if constexpr (requires { record.stTarget; }) asked += words(record.stTarget);
    if constexpr (requires { record.Image; }) asked += record.Image.stFile + '\n';
    if constexpr (requires { record.bCorrect; }) asked += record.bCorrect == kFalse ? '-' : '+';
    if constexpr (requires { record.iColumn; }) asked += std::to_string(record.iColumn);
    if constexpr (requires { record.arrColumns; }) {
        for (const auto& column : record.arrColumns) asked += words(column.stName);
    }
    return asked + '\n';
}

}  // namespace

std::vector<int> questionNumbers(const Project& project) {
    std::vector<int> numbers(project.arrPageIndex.count(), 0);
    forEachTemplate([&](auto lists) {
        for (const auto& page : project.*lists.pages) {
            if constexpr (requires { page.bCountsToScore; }) {
                const bool hasEntry = project.arrPageIndex.has(page.iPageIndex) &&
                                      project.arrPageIndex[page.iPageIndex].TemplateType == lists.code;
                if (hasEntry && page.bCountsToScore != kFalse) numbers[page.iPageIndex] = 1;
            }
        }
    });
    int count = 0;
    for (int& number : numbers) {
        if (number != 0) number = ++count;
    }
    return numbers;
}

std::string progressMark(std::string_view text) {
    constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    std::string mark;
    for (std::uint64_t rest = text::hash(text); mark.size() < 3; rest /= kLetters.size()) {
        mark += kLetters[rest % kLetters.size()];
    }
    return mark;
}

std::string questionMark(const Project& project, int entry) {
    std::string question;
    forEachTemplate([&](auto lists) {
        if constexpr (requires { RecordIn<lists.pages>().bCountsToScore; }) {
            if (project.arrPageIndex[entry].TemplateType != lists.code) return;
            const int owner = findInMain(project, entry);
            question = std::to_string(lists.code) + words(withoutPlace(project.arrPageIndex[entry].Title));
            question += asked((project.*lists.pages)[owner]);
            if constexpr (lists.items != nullptr) {
                std::vector<std::string> parts;
                for (const auto& item : items::of(project.*lists.items, owner)) parts.push_back(asked(item));
                std::erase(parts, asked(RecordIn<lists.items>()));      // pages leave out what is blank
                if (lists.code != SINGLECOL) std::ranges::sort(parts);  // there alone the order is the answer
                question += text::join(parts, "");
            }
        }
    });
    return progressMark(question);
}
