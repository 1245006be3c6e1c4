// What the questions share whose answers are chosen from a list.
#pragma once

#include <vector>

#include "pagetypes/Frames.h"
#include "pagetypes/QuestionRules.h"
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
};

template <class Item>
Choices<Item> choicesOf(const CoursePage& page, const Records<Item>& all) {
    Choices<Item> choices{page.items(all, [](const Item& item) { return isOffered(item); })};
    for (const Item& item : choices.items) {
        const int number = choices.texts.append(page.plain(item.stText));
        if (item.bCorrect != kFalse) choices.right.push_back(number);
    }
    return choices;
}

// What sets the two kinds of list apart in their pages.
struct ChoiceKind {
    std::string_view input;      // the type of an option's element
    std::string_view listClass;  // of the current list
    std::string_view mark;       // the system pictures of an option, without their "_n" and "_d"
    std::string_view script;     // judges the answer in a current page
    std::string_view loader;     // the options of the script library
    std::string_view finish;     // a script that brings back the course's buttons
};

// The parts of a question that stand in its page.
struct ChoiceQuestion {
    std::string text;  // HTML
    PageImage image;
    Records<std::string> options;  // HTML
    std::string answer;
    Lines feedback;  // waits for the page's script
};

// Adds the question and its scripts to a page. `attempts` is the script line that sets their number.
void addCurrentChoices(CurrentPage& parts, const CoursePage& page, const ChoiceKind& kind,
                       const ChoiceQuestion& question, std::string_view attempts);
// The same for a classic page; `script` opens the element that gets the page's variables.
void addClassicChoices(ClassicPage& parts, const CoursePage& page, const ChoiceKind& kind,
                       const ChoiceQuestion& question, const Lines& script);
