#include "publish/checks/QuizChecks.h"

#include <algorithm>
#include <set>

#include "document/Scoring.h"
#include "output/Lines.h"
#include "pagetypes/QuestionRules.h"
#include "platform/Text.h"

int Quiz::QuestionCount() const {
    int count = 0;
    for (const QuizSection& section : sections) count += section.QuestionCount();
    return count;
}

int Quiz::ResultsPageCount() const {
    std::size_t count = 0;
    for (const QuizSection& section : sections) count += section.ResultsPages.size();
    return static_cast<int>(count);
}

namespace modAssessment {
namespace {

constexpr int kFewQuestions = 2;
constexpr char kNoResultsInProject[] = "There is no Quiz Results Page in this Project.";

template <class... Pieces>
void say(std::string& text, const Pieces&... pieces) {
    text += Lines::line(pieces..., "\r\n");
}

std::string about(const QuizSection& section) {
    return Lines::line("Section ", section.Section, ": ");
}

std::string listed(const std::vector<int>& pages) {
    std::vector<std::string> numbers;
    for (const int page : pages) numbers.push_back(std::to_string(page));
    return numbers.empty() ? "" : " " + text::join(numbers, ", ");
}

std::string Publish_QuizExplore_ReturnQuestion(const QuizSection& section) {
    const std::vector<int>& results = section.ResultsPages;
    const std::string end = results.empty()       ? " No Quiz Results Page"
                            : results.size() == 1 ? " Result Page"
                                                  : Lines::line("  However, ", results.size(), " Result Pages");
    return Lines::line(about(section), section.QuestionCount(), " Quiz Pages", listed(section.QuestionPages), ".", end,
                       listed(results), ".");
}

bool asksAfterResults(const QuizSection& section) {
    return !section.ResultsPages.empty() && !section.QuestionPages.empty() &&
           section.ResultsPages.back() < section.QuestionPages.back();
}

void checkCount(QuizTexts& texts, const std::string& start, int questions) {
    if (questions == 0) {
        say(texts.serious, start, "There are no Assessment Questions.");
    } else if (questions <= kFewQuestions) {
        say(texts.other, start, "There are only ", questions, " Assessment Questions.");
    }
}

// A quiz that lies in this section alone.
void checkSection(QuizTexts& texts, const QuizSection& section) {
    if (asksAfterResults(section)) {
        say(texts.serious, about(section), "There are Assessment Questions after the Assessment Results.");
    }
    if (section.ResultsPages.empty()) say(texts.other, about(section), "There is no Quiz Results Page.");
    checkCount(texts, about(section), section.QuestionCount());
}

void checkSpread(QuizTexts& texts, const Quiz& quiz) {
    say(texts.other, "Assessment is spread over ", quiz.sections.size(), " sections in this Project.");
    const QuizSection& last = quiz.sections.back();
    if (asksAfterResults(last)) {
        say(texts.serious, about(last), "There are Assessment Questions after the Assessment Results Page.");
    }
    if (last.ResultsPages.empty()) {
        say(texts.other, about(last), "There is no Quiz Results Page at the end of the Assessment.");
    }
    checkCount(texts, "", quiz.QuestionCount());
}

// What both checks begin with.
QuizTexts summarised(const Quiz& quiz) {
    QuizTexts texts;
    for (const QuizSection& section : quiz.sections) {
        say(texts.summary, Publish_QuizExplore_ReturnQuestion(section));
        for (const int page : section.UnearnablePages) {
            say(texts.serious, about(section), "Page ", section.Section, ".", page, " has no right answer.");
        }
        for (const int page : section.EmptyPages) {
            say(texts.serious, about(section), "Page ", section.Section, ".", page, " has nothing to answer.");
        }
    }
    if (!quiz.sections.empty() && quiz.ResultsPageCount() == 0) say(texts.other, kNoResultsInProject);
    return texts;
}

// The pages of a list that own none of these items.
template <class Page, class Item>
void addWithout(std::vector<int>& entries, const Records<Page>& pages, const Records<Item>& items,
                bool (*counts)(const Item&)) {
    std::set<int> owners;
    for (const Item& item : items) {
        if (counts(item)) owners.insert(item.iOwner);
    }
    for (int page = 1; page <= pages.upperBound(); ++page) {
        if (!owners.contains(page)) entries.push_back(pages[page].iPageIndex);
    }
}

// An answer without a text is not shown.
template <class Item>
bool isRightAnswer(const Item& answer) {
    return answer.bCorrect != kFalse && isOffered(answer);
}

}  // namespace

std::vector<int> questionsWithoutRightAnswer(const Project& project) {
    std::vector<int> entries;
    addWithout(entries, project.arrMCQ, project.arrMCQItems, isRightAnswer);
    addWithout(entries, project.arrSELECTLIST, project.arrSELECTLISTItems, isRightAnswer);
    std::ranges::sort(entries);
    return entries;
}

std::vector<int> questionsWithNothingToAnswer(const Project& project) {
    std::vector<int> entries;
    addWithout(entries, project.arrDRAGDROP, project.arrDRAGDROPItems, isOffered);
    addWithout(entries, project.arrSINGLECOL, project.arrSINGLECOLItems, isOffered);
    for (const FILLGAPRecord& page : project.arrFILLGAP) {
        if (!hasGaps(page)) entries.push_back(page.iPageIndex);
    }
    std::ranges::sort(entries);
    return entries;
}

Quiz Publish_QuizExamine(const Project& project) {
    const std::vector<int> questions = questionNumbers(project), unearnable = questionsWithoutRightAnswer(project),
                           empty = questionsWithNothingToAnswer(project);
    std::set<int> results;  // positions in the page index
    for (const QUIZRESULTSRecord& record : project.arrQUIZRESULTS) results.insert(record.iPageIndex);

    Quiz quiz;
    for (int entry = 1, page = 0; entry <= project.arrPageIndex.upperBound(); ++entry) {
        if (project.arrPageIndex[entry].Kind == SECTION_ENTRY) {
            quiz.sections.push_back({++quiz.sectionsInCourse});
            page = 0;
        } else if (!quiz.sections.empty()) {
            ++page;
            if (results.contains(entry)) quiz.sections.back().ResultsPages.push_back(page);
            if (questions[entry] == 0) continue;
            quiz.sections.back().QuestionPages.push_back(page);
            if (std::ranges::binary_search(unearnable, entry)) quiz.sections.back().UnearnablePages.push_back(page);
            if (std::ranges::binary_search(empty, entry)) quiz.sections.back().EmptyPages.push_back(page);
        }
    }
    std::erase_if(quiz.sections, [](const QuizSection& section) {
        return section.QuestionPages.empty() && section.ResultsPages.empty();
    });
    return quiz;
}

QuizTexts Publish_QuizExplore_SCO_SINGLE(const Quiz& quiz) {
    QuizTexts texts = summarised(quiz);
    if (quiz.sections.empty()) return texts;
    if (quiz.ResultsPageCount() > 1) say(texts.serious, "There is more than one Quiz Results Page in this Project.");
    quiz.sections.size() == 1 ? checkSection(texts, quiz.sections.front()) : checkSpread(texts, quiz);
    if (quiz.sections.back().Section != quiz.sectionsInCourse) {
        say(texts.other, "Assessment is not the last section in this Project.");
    }
    return texts;
}

QuizTexts Publish_QuizExplore_SCO_MULTI(const Quiz& quiz) {
    QuizTexts texts = summarised(quiz);
    for (const QuizSection& section : quiz.sections) {
        checkSection(texts, section);
        if (section.ResultsPages.size() > 1) {
            say(texts.serious, about(section), "There is more than one Quiz Results Page in this Section.");
        } else if (section.ResultsPages.empty()) {
            say(texts.other, about(section), "There is no Quiz Results Page in this Section.");
        }
    }
    return texts;
}

}  // namespace modAssessment
