// What the questions share whose answers are chosen from a list.
#pragma once

#include <vector>

#include "pagetypes/Frames.h"
#include "platform/Text.h"

// The choices that have a text. Their places in these lists are their numbers, in the page and in its answer.
template <class Item>
struct Choices {
    Records<Item> items;
    Records<std::string> texts;  // HTML
    std::vector<int> right;

    // "2_4"
    std::string rightOnes(std::string_view separator) const {
        std::vector<std::string> numbers;
        for (const int number : right) numbers.push_back(std::to_string(number));
        return text::join(numbers, separator);
    }
    // Each in a form with the holes "n" and "text".
    Lines listed(std::string_view form) const {
        Lines lines;
        for (int i = 1; i <= texts.count(); ++i) lines.fill(form, {{"n", i}, {"text", texts[i]}});
        return lines;
    }
};

template <class Item>
Choices<Item> choicesOf(const CoursePage& page, const Records<Item>& all) {
    Choices<Item> choices{page.items(all, [](const Item& item) { return !text::isBlank(item.stText); })};
    for (const Item& item : choices.items) {
        const int number = choices.texts.append(page.plain(item.stText));
        if (item.bCorrect != kFalse) choices.right.push_back(number);
    }
    return choices;
}

// A feedback that waits for the page's script, with the holes "id" and "text".
inline constexpr std::string_view kCurrentFeedback = R"(
                <div class="mainText" id="@id@" name="@id@">
                    <span class="feedback">
                        @text@
                    </span>
                </div>)";
inline constexpr std::string_view kClassicFeedback = R"(
<div style="position:absolute; top:0px; left:0px; visibility:hidden" class="mainText" id="@id@" name="@id@">
    <span class="feedback">
        @text@
    </span>
</div>)";

// The picture beside the choices; nothing without one.
Lines currentQuestionPicture(const CoursePage& page, const PageImage& image);
// The picture, then the question.
Lines accessibleQuestion(const CoursePage& page, std::string_view richText, const PageImage& image);
// The rows of the choices, each behind the system picture `mark`.
Lines classicOptions(const CoursePage& page, const Records<std::string>& texts, std::string_view mark);
