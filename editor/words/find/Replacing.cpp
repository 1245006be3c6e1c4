#include "editor/words/find/Replacing.h"

#include <algorithm>
#include <utility>

#include "common/Reporter.h"
#include "document/PageIndex.h"
#include "platform/Letters.h"
#include "platform/Questions.h"

namespace {

int optionsOf(const Search& search) {
    return richtext::kSkipTargets | (search.wholeWord ? richtext::kWholeWord : 0) |
           (search.matchCase ? richtext::kMatchCase : 0);
}

// From the first entry to the one behind the last.
std::pair<int, int> entriesOf(const Project& project, const Search& search) {
    if (search.scope == kCurrentProject) return {0, project.arrPageIndex.count()};
    if (search.scope == kCurrentPage) return {search.selected, search.selected + 1};
    const int section = sectionOf(project, search.selected);
    return {section, endOfSection(project, section)};
}

Confirmed replaceEvery(Hits& hits) {
    while (!hits.atEnd()) hits.replace();
    return Confirmed::Take;
}

// What a run would change. The project gets none of it before the user has agreed.
struct Replacements {
    std::vector<std::pair<CourseText, std::string>> changes;
    int count = 0;
    ChangeGuard guard;

    void take(const CourseText& text, const Hits& hits) {
        std::string changed = hits.text().stored();
        if (!guard.admits(text, changed)) return;
        count += hits.replaced();
        changes.emplace_back(text, std::move(changed));
    }
};

Replacements gather(Project& project, const Search& search, const ConfirmHits& decide) {
    Replacements found;
    const auto texts = textsOf(project, kReplaceWalk);
    const auto [first, end] = entriesOf(project, search);
    for (int entry = first; entry < end; ++entry) {
        for (const CourseText& text : texts.at(entry)) {
            const Confirmed answer = reported("cvTextReplace", "ReplaceText", Confirmed::Leave, [&] {
                Hits hits(*text.field, text.kind, search);
                if (hits.atEnd()) return Confirmed::Leave;
                if (!hits.text().canHold(search.replacement)) {
                    found.guard.refuseLetters(text);
                    return Confirmed::Leave;
                }
                const Confirmed decided = decide(hits);
                if (decided == Confirmed::Take) found.take(text, hits);
                return decided;
            });
            if (answer == Confirmed::LeaveAndEnd) return found;
        }
    }
    return found;
}

}  // namespace

Hits::Hits(std::string stored, TextKind kind, const Search& search)
    : text_(std::move(stored), kind),
      replacement_(search.replacement),
      length_(static_cast<int>(search.wanted.size())),
      starts_(text_.value().findAll(search.wanted, optionsOf(search))) {}

void Hits::replace() {
    const TextRange hit = current();
    text_.replace(hit, replacement_);
    ++replaced_;
    while (!atEnd() && starts_[next_] < hit.start + hit.length) ++next_;
}

bool EnteredCorrectly_SearchForText(Project& project, const Search& search, const ConfirmHits& confirm) {
    return reported("cvTextReplace", "EnteredCorrectly_SearchForText", false, [&] {
        Replacements found = gather(project, search, confirm ? confirm : replaceEvery);
        found.guard.warn(project);
        if (found.count == 0) {
            if (!found.guard.hasRefused()) modVorl::ShowWarning("Nothing found to replace.");
            return false;
        }
        const std::string question = "Do you want to make " + std::to_string(found.count) + " replacements?";
        if (!confirm && !questions::confirm(question, "Confirm Changes")) return false;
        for (auto& [text, changed] : found.changes) storeText(project, text, std::move(changed));
        return true;
    });
}

void ReorderSearchArrays(std::vector<std::u16string>& history, const std::u16string& text) {
    const auto isSame = [&](const std::u16string& earlier) {
        return std::ranges::equal(earlier, text, {}, letters::lower, letters::lower);
    };
    if (!history.empty() && isSame(history.front())) return;
    std::erase_if(history, isSame);
    history.insert(history.begin(), text);
}
