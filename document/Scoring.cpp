#include "document/Scoring.h"

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/pages/PageItems.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"

namespace {

// The letters alone, two bytes each: another font, colour or blank makes no other question.
std::string letters(std::string_view richText) {
    constexpr std::u16string_view kBlanks = u" \t\r\n\u00A0";
    std::string letters;
    for (const char16_t letter : RichText::fromRtf(richText).visibleText()) {
        if (kBlanks.find(letter) != kBlanks.npos) continue;
        letters += static_cast<char>(letter & 0xFF);
        letters += static_cast<char>(letter >> 8);
    }
    return letters;
}

// What a page or one of its items asks, and which answer is right; not how it looks, nor how it responds.
template <class Record>
std::string asked(const Record& record) {
    std::string asked = letters(record.stText);
    if constexpr (requires { record.stGapText; }) asked += letters(record.stGapText);
    if constexpr (requires { record.stTarget; }) asked += letters(record.stTarget);
    if constexpr (requires { record.Image; }) asked += record.Image.stFile;
    if constexpr (requires { record.bCorrect; }) asked += record.bCorrect == kFalse ? '-' : '+';
    if constexpr (requires { record.iColumn; }) asked += std::to_string(record.iColumn);
    if constexpr (requires { record.arrColumns; }) {
        for (const auto& column : record.arrColumns) asked += letters(column.stName) + '\n';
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
            question = asked((project.*lists.pages)[owner]);
            if constexpr (lists.items != nullptr) {
                for (const auto& item : items::of(project.*lists.items, owner)) question += asked(item);
            }
        }
    });
    return progressMark(question);
}
