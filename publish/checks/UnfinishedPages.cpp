#include "publish/checks/UnfinishedPages.h"

#include <algorithm>
#include <set>

#include "document/pages/PageItems.h"
#include "output/Lines.h"
#include "pagetypes/QuestionRules.h"
#include "platform/Text.h"
#include "publish/checks/QuizChecks.h"

namespace {

class Search {
  public:
    explicit Search(const Project& project) : project_(project) {}

    std::vector<UnfinishedPage> run() {
        for (const int entry : modAssessment::questionsWithoutRightAnswer(project_)) {
            add(entry, "counts to the score, but has no right answer. Mark one.");
        }
        for (const int entry : modAssessment::questionsWithNothingToAnswer(project_)) {
            add(entry, "counts to the score, but has nothing to answer: everybody earns it.");
        }
        for (const auto& page : project_.arrTEXTGRAPH) needs(page, page.recImage.stFile, "picture");
        for (const auto& page : project_.arrCLICKGRAPH) needs(page, page.recImage.stFile, "picture");
        for (const auto& page : project_.arrMOVIE) needs(page, page.stVideoFile, "film");
        for (const auto& page : project_.arrFLASH_TEXT) needs(page, page.stFlashFile, "Flash film");
        for (const auto& page : project_.arrYOUTUBE) {
            if (text::isBlank(page.stEmbedCode)) add(page.iPageIndex, "has no embed code. Paste one.");
        }
        searchPlayers();
        searchStatements();
        std::ranges::stable_sort(found_, {}, &UnfinishedPage::entry);
        return std::move(found_);
    }

  private:
    void add(int entry, const std::string& lack) { found_.push_back({entry, lack}); }

    template <class Page>
    void needs(const Page& page, const std::string& file, const std::string& what) {
        if (text::isBlank(file)) add(page.iPageIndex, "has no " + what + ". Choose one.");
    }

    template <class Page, class Item>
    void needsItems(const Records<Page>& pages, const Records<Item>& items, const std::string& what) {
        for (int page = 1; page <= pages.upperBound(); ++page) {
            if (items::count(items, page) == 0) add(pages[page].iPageIndex, "has no " + what + ". Add one.");
        }
    }

    void searchPlayers() {
        needsItems(project_.arrJUKEBOX, project_.arrJUKEBOXItems, "item to play");
        needsItems(project_.arrTIMELINE, project_.arrTIMELINEItems, "event");
        for (const JUKEBOXItemRecord& item : project_.arrJUKEBOXItems) {
            if (text::isBlank(item.stPath) && project_.arrJUKEBOX.has(item.iOwner)) {
                add(project_.arrJUKEBOX[item.iOwner].iPageIndex,
                    Lines::line("has nothing to play in item ", item.iOrder, "."));
            }
        }
        for (const TIMELINEItemRecord& event : project_.arrTIMELINEItems) {
            if (event.iMediaType == TIMELINE_NONE || !text::isBlank(event.stMediaSource)) continue;
            if (!project_.arrTIMELINE.has(event.iOwner)) continue;
            add(project_.arrTIMELINE[event.iOwner].iPageIndex,
                "has nothing to play or show in the event \"" + text::trim(event.stTitle) + "\".");
        }
    }

    // An index ties the page where a learner types to the one that shows it again.
    void searchStatements() {
        std::set<Integer> typed;
        for (const OPEN_INRecord& page : project_.arrOPEN_IN) {
            typed.insert(page.iStatement);
            if (page.iStatement == 0) add(page.iPageIndex, "has no input index: what a learner types there is lost.");
        }
        for (const OPENFEEDRecord& page : project_.arrOPENFEED) {
            if (page.iStatement1 > 0 || !isFilled(page.stColumnText1))
                searchColumn(page, page.iStatement1, "left", typed);
            searchColumn(page, page.iStatement2, "right", typed);
        }
    }

    void searchColumn(const OPENFEEDRecord& page, Integer index, const std::string& side,
                      const std::set<Integer>& typed) {
        if (index <= 0) {
            add(page.iPageIndex, "has no input index on the " + side + ": that column stays empty.");
        } else if (!typed.contains(index)) {
            add(page.iPageIndex,
                Lines::line("shows input index ", index, " on the ", side, ", which no open input page has."));
        }
    }

    const Project& project_;
    std::vector<UnfinishedPage> found_;
};

}  // namespace

std::vector<UnfinishedPage> unfinishedPages(const Project& project) {
    return Search(project).run();
}
