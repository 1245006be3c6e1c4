#include "publish/checks/Examination.h"

#include <algorithm>
#include <charconv>
#include <map>

#include "catalogue/PageTemplates.h"
#include "catalogue/TreeImageNumbers.h"
#include "output/Lines.h"
#include "platform/Text.h"
#include "publish/checks/Gate.h"

namespace modPublish {
namespace {

using Sections = std::vector<ExamSection>;

constexpr int kSecondsPerPage = 50;
constexpr int kResultsGroup = templateOf(QUIZRESULTS)->iGroup;
constexpr const char* kGroups[] = {"Display Pages", "Clickables", "Open Input",
                                   "User Input",    "Multimedia", "Quiz Results"};

std::string twoDecimals(double value) {
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed, 2).ptr};
}

std::string counted(int count, const char* unit) {
    return Lines::line(count, " ", unit, count == 1 ? "" : "s");
}

std::string DoPublish_Examine_Display_GetMinutes(int pages) {
    const int seconds = pages * kSecondsPerPage;
    return counted(seconds / 60, "min") + (seconds % 60 == 0 ? "" : " & " + counted(seconds % 60, "sec"));
}

// --- Sections ------------------------------------------------------------------------------------------------------

bool isInner(const Sections& sections, const ExamSection& section) {
    return &section != &sections.front() && &section != &sections.back();
}

// A short first or last section is an introduction or a summary, and says nothing about the usual length.
double averagePages(const Sections& sections) {
    int pages = 0, count = 0;
    for (const ExamSection& section : sections) {
        if (sections.size() > 2 && !isInner(sections, section) && section.Pages < 3) continue;
        pages += section.Pages;
        ++count;
    }
    return count == 0 ? 0 : static_cast<double>(pages) / count;
}

std::string commentOn(int pages, bool inner, double average) {
    if (pages == 0) return "Empty Section";
    const bool low = inner && pages < average / 2;
    const bool high = pages > average * 1.5;
    if (inner && pages == 1) return low || high ? "Low Page Count-Outlier" : "Low Page Count";
    return low ? "Low Outlier" : high ? "High Outlier" : "";
}

std::vector<ExamRow> sectionRows(const Sections& sections, double average, int totalPages) {
    if (sections.empty()) return {{{"<Empty Project>"}, kProjectImage}};
    const auto cells = [](const std::string& title, int pages, const std::string& comment) {
        return std::vector{title, std::to_string(pages), DoPublish_Examine_Display_GetMinutes(pages), comment};
    };
    std::vector<ExamRow> rows;
    for (const ExamSection& section : sections) {
        const std::string comment = commentOn(section.Pages, isInner(sections, section), average);
        rows.push_back({cells(text::trim(section.Title), section.Pages, comment), kSectionImage, !comment.empty()});
    }
    rows.push_back({.cells = cells("PROJECT TOTAL", totalPages, ""), .icon = kProjectImage, .bold = true});
    return rows;
}

std::string adviceOn(std::size_t sections, double average) {
    const std::string onSections = sections == 0   ? "No Sections in this Project. "
                                   : sections < 3  ? "Perhaps a low number of Sections in this Project. "
                                   : sections > 10 ? "Perhaps a high number of Sections in this Project. "
                                                   : "";
    const std::string onPages = average == 0   ? "No Pages in this Project."
                                : average < 2  ? "Very low number of Pages in this Project."
                                : average > 10 ? "Perhaps a high number of Pages in each Section of this Project."
                                               : "";
    const std::string advice = text::trim(onSections + onPages);
    return advice.empty() ? "Project seems generally well balanced." : "Suggestions: " + advice;
}

// --- Templates -----------------------------------------------------------------------------------------------------

struct ExamTally {
    int Count = 0;
    int MaxRun = 0;  // pages that follow each other within one section
};
using Tallies = std::map<int, ExamTally>;

// Counts the pages by a column of their template's row. A page without a row neither ends a run nor adds to it.
template <class Column>
Tallies tallied(const Project& project, Column PageTemplate::*column) {
    Tallies tallies;
    int last = 0, run = 0;
    for (const PageEntry& entry : project.arrPageIndex) {
        if (entry.Kind == SECTION_ENTRY) run = 0;
        const PageTemplate* const row = templateOf(entry.TemplateType);
        if (entry.Kind != PAGE_ENTRY || !row) continue;
        run = row->*column == last ? run + 1 : 1;
        last = row->*column;
        ExamTally& tally = tallies[last];
        tally = {tally.Count + 1, std::max(tally.MaxRun, run)};
    }
    return tallies;
}

void addRow(std::vector<ExamRow>& rows, std::string_view name, int icon, ExamTally tally, bool isResults) {
    if (isResults && tally.Count == 0) return;
    const bool tooMany = isResults && tally.Count > 1;
    const char* const note = tooMany ? " (MORE THAN ONE)" : "";
    rows.push_back(
        {{std::string(name), Lines::line(tally.Count, note), Lines::line(tally.MaxRun, note)}, icon, tooMany});
}

// Returns the number of pages that stand in the rows.
int addTemplateRows(Examination& exam, const Project& project) {
    Tallies templates = tallied(project, &PageTemplate::iTemplateType);
    int icon = kFirstTemplateImage, pages = 0;
    for (const PageTemplate& row : garrPageTemplates) {
        addRow(exam.templates, row.stCaption, icon++, templates[row.iTemplateType], row.iTemplateType == QUIZRESULTS);
        pages += templates[row.iTemplateType].Count;
    }
    Tallies groups = tallied(project, &PageTemplate::iGroup);
    for (int group = 1; group <= std::ssize(kGroups); ++group) {
        const bool isResults = group == kResultsGroup;
        addRow(exam.groups, kGroups[group - 1], isResults ? kQuizResultsImage : kFirstGroupImage + group - 1,
               groups[group], isResults);
    }
    return pages;
}

// --- Pictures and multimedia ---------------------------------------------------------------------------------------

int imagePages(const Project& project) {
    return modPage_CLICKGRAPH::DoArrayFind_CLICKGRAPH(project.arrCLICKGRAPH) +
           modPage_MCQ::DoArrayFind_MULTIPLE_CHOICE_WITH_FEEDBACK(project.arrMCQ) +
           modPage_SELECTLIST::DoArrayFind_SELECTLIST(project.arrSELECTLIST) +
           modPage_TEXTGRAPH::DoArrayFind_TEXT_AND_GRAPHICS(project.arrTEXTGRAPH);
}

int mediaPages(const Project& project) {
    return modPage_Flash_Text::DoArrayFind_FLASH_TEXT(project.arrFLASH_TEXT) +
           modPage_MOVIE::DoArrayFind_MOVIE(project.arrMOVIE) +
           modPage_YOUTUBE::DoArrayFind_YOUTUBE(project.arrYOUTUBE);
}

std::string share(int pages, int totalPages) {
    if (pages == 0) return "<None>";
    return counted(pages, "Page") + (totalPages == 0 ? "" : " (" + twoDecimals(100.0 * pages / totalPages) + "%)");
}

}  // namespace

Examination DoPublish_Examine(const Project& project) {
    const Sections sections = sectionsOf(project);
    const double average = averagePages(sections);
    int totalPages = 0;
    for (const ExamSection& section : sections) totalPages += section.Pages;

    Examination exam{text::trim(project.arrPageIndex[0].Title), sectionRows(sections, average, totalPages)};
    const int listedPages = addTemplateRows(exam, project);
    exam.general = Lines::line("Title: ", exam.title, "\r\n\r\nSummary: ", sections.size(), " Sections and ",
                               listedPages, " Pages (Average = ", twoDecimals(average), " pages per section)");
    if (std::ranges::any_of(exam.sections, &ExamRow::red)) {
        exam.general += "\r\nComment: See Sections highlighed in red above that may need some extra thought";
    }
    exam.general += "\r\n\r\n" + adviceOn(sections.size(), average);
    exam.imagePages = share(imagePages(project), totalPages);
    exam.mediaPages = share(mediaPages(project), totalPages);

    const Quiz quiz = modAssessment::Publish_QuizExamine(project);
    exam.singleSco = modAssessment::Publish_QuizExplore_SCO_SINGLE(quiz);
    exam.multiSco = modAssessment::Publish_QuizExplore_SCO_MULTI(quiz);
    return exam;
}

}  // namespace modPublish
