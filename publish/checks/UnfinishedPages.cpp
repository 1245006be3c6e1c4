#include "publish/checks/UnfinishedPages.h"

#include <algorithm>
#include <map>

#include "document/PageIndex.h"
#include "document/Scoring.h"
#include "document/pages/AreaString.h"
#include "document/pages/PageItems.h"
#include "output/Lines.h"
#include "pagetypes/QuestionRules.h"
#include "platform/Text.h"
#include "publish/checks/QuizChecks.h"

namespace {

class Search {
  public:
    Search(const Project& project, bool scoresEachSection)
        : project_(project), questions_(questionNumbers(project)), scoresEachSection_(scoresEachSection) {}

    std::vector<UnfinishedPage> run() {
        for (const int entry : modAssessment::questionsWithoutRightAnswer(project_)) {
            add(entry, isScored(entry) ? "counts to the score, but has no right answer. Mark one."
                                       : "has no right answer: its feedback comes without a verdict.");
        }
        for (const int entry : modAssessment::questionsWithNothingToAnswer(project_)) {
            add(entry, isScored(entry) ? "counts to the score, but has nothing to answer: everybody earns it."
                                       : "has nothing to answer.");
        }
        for (const auto& page : project_.arrTEXTGRAPH) needs(page, page.recImage.stFile, "picture");
        for (const auto& page : project_.arrCLICKGRAPH) needs(page, page.recImage.stFile, "picture");
        for (const auto& page : project_.arrMOVIE) needs(page, page.stVideoFile, "film");
        for (const auto& page : project_.arrFLASH_TEXT) needs(page, page.stFlashFile, "Flash film");
        for (const auto& page : project_.arrYOUTUBE) {
            if (text::isBlank(page.stEmbedCode)) add(page.iPageIndex, "has no embed code. Paste one.");
        }
        searchPlayers();
        searchHotItems();
        searchStatements();
        for (const auto& page : project_.arrQUIZRESULTS) {
            if (!hasScore(page.iPageIndex)) add(page.iPageIndex, "shows a score, but nothing counts to it.");
        }
        std::ranges::stable_sort(found_, {}, &UnfinishedPage::entry);
        return std::move(found_);
    }

  private:
    void add(int entry, const std::string& lack) { found_.push_back({entry, lack}); }

    bool isScored(int entry) const { return questions_[entry] != 0; }

    // Whether a results page at this place has a question to tell of.
    bool hasScore(int entry) const {
        const int section = scoresEachSection_ ? sectionOf(project_, entry) : 0;
        const int end = section ? endOfSection(project_, section) : static_cast<int>(questions_.size());
        return std::any_of(questions_.begin() + section, questions_.begin() + end, std::identity());
    }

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

    // What is clicked and what then appears: pages leave out an item that has only one of the two.
    void searchHotItems() {
        for (const HOTTEXTItemRecord& item : project_.arrHOTTEXTItems) {
            needsBoth(project_.arrHOTTEXT, item, !text::isBlank(item.stTitle), "hot text");
        }
        for (const CLICKGRAPHItemRecord& item : project_.arrCLICKGRAPHItems) {
            needsBoth(project_.arrCLICKGRAPH, item, AreaString::of(item.stArea).has_value(), "hot spot");
        }
    }

    template <class Page, class Item>
    void needsBoth(const Records<Page>& pages, const Item& item, bool isThere, const std::string& what) {
        if (isFilled(item.stText) == isThere || !pages.has(item.iOwner)) return;
        const std::string text = "display text";
        add(pages[item.iOwner].iPageIndex, Lines::line("has ", isThere ? what : text, " ", item.iOrder, ", but no ",
                                                       isThere ? text : what, " for it."));
    }

    // An index ties the page where a learner types to the one that shows it again.
    void searchStatements() {
        std::map<Integer, int> typed;  // the first page with each index
        for (const OPEN_INRecord& page : project_.arrOPEN_IN) {
            int& first = typed.try_emplace(page.iStatement, page.iPageIndex).first->second;
            first = std::min<int>(first, page.iPageIndex);
        }
        for (const OPEN_INRecord& page : project_.arrOPEN_IN) {
            if (page.iStatement == 0) {
                add(page.iPageIndex, "has no input index: what a learner types there is lost.");
            } else if (page.iPageIndex != typed[page.iStatement]) {
                add(page.iPageIndex, Lines::line("has the same input index ", page.iStatement,
                                                 " as an earlier page: what a learner typed there is replaced."));
            }
        }
        for (const OPENFEEDRecord& page : project_.arrOPENFEED) {
            const bool hasText = isFilled(page.stColumnText1);
            if (page.iStatement1 > 0 || !hasText) searchColumn(page, page.iStatement1, "left", typed);
            if (page.iStatement1 > 0 && hasText) {
                add(page.iPageIndex, Lines::line("shows input index ", page.iStatement1,
                                                 " on the left, and not its own \"Text (Left)\"."));
            }
            searchColumn(page, page.iStatement2, "right", typed);
        }
    }

    void searchColumn(const OPENFEEDRecord& page, Integer index, const std::string& side,
                      const std::map<Integer, int>& typed) {
        if (index <= 0) {
            add(page.iPageIndex, "has no input index on the " + side + ": that column stays empty.");
        } else if (!typed.contains(index)) {
            add(page.iPageIndex,
                Lines::line("shows input index ", index, " on the ", side, ", which no open input page has."));
        }
    }

    const Project& project_;
    const std::vector<int> questions_;  // as questionNumbers gives them
    const bool scoresEachSection_;
    std::vector<UnfinishedPage> found_;
};

}  // namespace

std::vector<UnfinishedPage> unfinishedPages(const Project& project, bool scoresEachSection) {
    return Search(project, scoresEachSection).run();
}
