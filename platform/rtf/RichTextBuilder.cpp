#include "platform/rtf/RichTextBuilder.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace richtext {
namespace {

// Marks in hidden text. Today's links are caption, mark, target; the older form began with a mark of its own and went
// on with the target, a mark, the caption and a last mark.
constexpr char16_t kTargetMark = 0x16;
constexpr char16_t kOldMark = 0x10;
constexpr char16_t kOldCaptionMark = 0x17;
constexpr char16_t kOldEndMark = 0x11;

}  // namespace

RichText Builder::finish() {
    // The last paragraph may lack its mark; behind a table there always is one.
    if (link_ || paragraph_.bullet || !paragraph_.runs.empty()) finishParagraph(0);
    closeRow();
    addFollowing();
    if (result_.paragraphs.empty() || result_.paragraphs.back().cell > 0) result_.paragraphs.emplace_back();
    return std::move(result_);
}

void Builder::put(char16_t c) {
    if (now.hidden) return putHidden(c);
    if (isCharacter(c)) text() += c;
}

std::u16string& Builder::text() {
    if (form_ != Form::kOldCaption) endLink();
    auto& runs = paragraph_.runs;
    const bool goesOn =
        !runs.empty() && !runs.back().target && runs.size() != now.caption && runs.back().format == now.format;
    if (!goesOn) runs.push_back({{}, now.format, {}});
    return runs.back().text;
}

// --- Links
// -------------------------------------------------------------------------------------------------------------

void Builder::setHidden(bool hidden) {
    if (form_ != Form::kOldCaption) endLink();
    now.hidden = hidden;
}

void Builder::setProtected(bool on) {
    if (!on || form_ != Form::kOldCaption) endLink();
    now.caption = on ? paragraph_.runs.size() : kNone;
}

void Builder::putHidden(char16_t c) {
    switch (c) {
        case kOldMark:
            endLink();
            link_.emplace();
            form_ = Form::kOld;
            break;
        case kTargetMark:
            if (form_ != Form::kOld) {
                endLink();
                link_ = takeCaption();
            }
            link_->target.emplace();
            break;
        case kOldCaptionMark:
            if (form_ != Form::kOld) break;
            form_ = Form::kOldCaption;
            now.caption = paragraph_.runs.size();
            break;
        case kOldEndMark:
            endLink();
            break;
        default:
            if (c >= 0x20 && isCharacter(c) && link_ && link_->target && form_ != Form::kOldCaption)
                *link_->target += c;
    }
}

// The caption is the protected text; where protection is missing, what was written last.
Run Builder::takeCaption() {
    auto& runs = paragraph_.runs;
    const std::size_t least = std::min(now.caption, runs.empty() ? 0 : runs.size() - (now.caption == kNone));
    std::size_t first = runs.size();
    while (first > least && !runs[first - 1].target) --first;
    Run caption{{}, first < runs.size() ? runs[first].format : now.format, {}};
    for (std::size_t i = first; i < runs.size(); ++i) caption.text += runs[i].text;
    runs.resize(first);
    return caption;
}

void Builder::endLink() {
    if (!link_) return;
    Run link = std::move(*link_);
    link_.reset();
    if (const Form form = std::exchange(form_, Form::kToday); form != Form::kToday) {
        if (!link.target || link.target->find_first_not_of(u' ') == std::u16string::npos) {
            text() += u" [Lost Link] ";
            return;
        }
        std::u16string target = std::move(*link.target);
        if (form == Form::kOldCaption) link = takeCaption();
        link.text.erase(0, link.text.find_first_not_of(u' '));
        if (link.text.empty()) link.text = u"Damage Link ~ Recovered URL";
        link.target = std::move(target);
    }
    paragraph_.runs.push_back(richtext::link(std::move(link.text), std::move(*link.target), std::move(link.format)));
    if (now.caption != kNone) now.caption = paragraph_.runs.size();
}

void Builder::linkCaption(std::u16string target) {
    if (link_ || paragraph_.runs.size() <= now.caption) return;
    link_ = takeCaption();
    link_->target = std::move(target);
    endLink();
}

// --- Paragraphs and tables
// ---------------------------------------------------------------------------------------------

void Builder::finishParagraph(int spaceBehind) {
    endLink();
    if (!result_.paragraphs.empty() && !now.inTable && !paragraph_.runs.empty() && spaceBehind_ >= 0 &&
        spaceBehind_ + now.spaceBefore > 0) {
        const Paragraph& before = result_.paragraphs.back();
        if (before.cell == 0 && !before.bullet && !before.runs.empty()) result_.paragraphs.emplace_back();
    }
    addParagraph();
    if (!now.inTable) addFollowing();
    spaceBehind_ = spaceBehind;
}

void Builder::addFollowing() {
    std::ranges::move(following, std::back_inserter(result_.paragraphs));
    following.clear();
}

void Builder::addParagraph() {
    endLink();
    paragraph_.alignment = now.alignment;
    if (now.inTable) {
        paragraph_.cell = std::min(cells_ + 1, kMostCells);
        rowBegin_ = std::min(rowBegin_, result_.paragraphs.size());
    } else {
        closeRow();
    }
    result_.paragraphs.push_back(std::exchange(paragraph_, {}));
    if (now.caption != kNone) now.caption = 0;
}

void Builder::defineCell(int edge) {
    if (row_.edges.size() <= kMostCells) row_.edges.push_back(edge);
}

void Builder::endCell() {
    now.inTable = true;
    addParagraph();
    ++cells_;
}

void Builder::endRow() {
    if (link_ || !paragraph_.runs.empty()) endCell();
    closeRow();
}

// Only now the row is known: some writers define it at its end, and it may have fewer cells than were defined.
void Builder::closeRow() {
    if (rowBegin_ != kNone) {
        const auto edges = std::min<std::size_t>(row_.edges.size(), result_.paragraphs.back().cell + 1);
        Row& row = result_.paragraphs[rowBegin_].row;
        row.edges.assign(row_.edges.begin(), row_.edges.begin() + edges);
        row.centred = row_.centred;
    }
    rowBegin_ = kNone;
    cells_ = 0;
}

}  // namespace richtext
