#include "platform/rtf/RichText.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <tuple>
#include <utility>

using richtext::Format;
using richtext::Paragraph;
using richtext::Run;

namespace {

constexpr char16_t kTargetMark = 0x16;
constexpr std::u16string_view kLineEnd = u"\r\n";
constexpr int kLineEndLength = 2;
constexpr int kEnd = std::numeric_limits<int>::max();

int captionLength(const Run& run) {
    return static_cast<int>(run.text.size());
}
int lengthOf(const Run& run) {
    return captionLength(run) + (run.target ? 1 + static_cast<int>(run.target->size()) : 0);
}

}  // namespace

namespace richtext {

Run link(std::u16string caption, std::u16string target, Format format) {
    format.underline = true;
    format.colour = kLinkColour;
    return {std::move(caption), std::move(format), std::move(target)};
}

std::u16string text(const Paragraph& paragraph) {
    std::u16string text;
    for (const Run& run : paragraph.runs) {
        text += run.text;
        if (run.target) (text += kTargetMark) += *run.target;
    }
    return text;
}

int length(const Paragraph& paragraph) {
    int length = 0;
    for (const Run& run : paragraph.runs) length += lengthOf(run);
    return length;
}

}  // namespace richtext

namespace {

int endOf(int start, int length) {
    start = std::max(start, 0);
    return start + std::clamp(length, 0, kEnd - start);
}

struct Place {
    std::size_t paragraph;
    int offset;
};

// Positions outside the text count as its ends, and one between CR and LF as the end of the paragraph.
Place placeOf(const std::vector<Paragraph>& paragraphs, int position) {
    position = std::max(position, 0);
    for (std::size_t i = 0;; ++i) {
        const int length = richtext::length(paragraphs[i]);
        const int whole = length + kLineEndLength;
        if (position < whole || i + 1 == paragraphs.size()) return {i, std::min(position, length)};
        position -= whole;
    }
}

void append(std::vector<Run>& runs, const Run& run) {
    if (!runs.empty() && !runs.back().target && !run.target && runs.back().format == run.format) {
        runs.back().text += run.text;
    } else {
        runs.push_back(run);
    }
}

// The runs between two offsets. Each piece of a caption is a link with the whole target.
std::vector<Run> slice(const Paragraph& paragraph, int from, int to) {
    std::vector<Run> runs;
    int begin = 0;
    for (const Run& run : paragraph.runs) {
        const int visible = std::max(captionLength(run), run.target ? 1 : 0);
        const int first = std::max(from - begin, 0);
        const int last = std::min(to - begin, visible);
        if (first < last) append(runs, {run.text.substr(first, last - first), run.format, run.target});
        begin += lengthOf(run);
    }
    return runs;
}

void takeLayout(Paragraph& paragraph, Paragraph from) {
    from.runs = std::move(paragraph.runs);
    paragraph = std::move(from);
}

// Puts text in place of a range when one run holds all of it and goes on to exist.
bool replaceInRun(Paragraph& paragraph, int from, int length, std::u16string_view with) {
    for (Run& run : paragraph.runs) {
        const int caption = captionLength(run);
        const int whole = lengthOf(run);
        const bool inside = from >= 0 && from + length <= caption;
        if (inside && (run.target ? from + length > 0 : length < caption || !with.empty())) {
            run.text.replace(from, length, with);
            return true;
        }
        if (from > caption && from < whole && from + length <= whole) {
            run.target->replace(from - caption - 1, length, with);
            return true;
        }
        from -= whole;
    }
    return false;
}

// Widens a range so that it cuts no link.
std::pair<int, int> aroundLinks(const Paragraph& paragraph, int from, int to) {
    int begin = 0;
    for (const Run& run : paragraph.runs) {
        const int end = begin + lengthOf(run);
        if (run.target && begin < from && from < end) from = begin;
        if (run.target && begin < to && to < end) to = end;
        begin = end;
    }
    return {from, to};
}

// The first run that a range touches; for a caret the one before it.
const Run& runAt(const std::vector<Paragraph>& paragraphs, int start, int length) {
    const Run* before = nullptr;
    const int last = endOf(start, length);
    int begin = 0;
    for (const Paragraph& paragraph : paragraphs) {
        for (const Run& run : paragraph.runs) {
            const int end = begin + lengthOf(run);
            if (begin < last && end > start) return run;
            if (begin < start || !before) before = &run;
            begin = end;
        }
        begin += kLineEndLength;
    }
    static const Run kDefault;
    return before ? *before : kDefault;
}

// The paragraphs that a range touches, from the first to the one behind the last.
std::pair<std::size_t, std::size_t> paragraphsOfRange(const std::vector<Paragraph>& paragraphs, int start, int length) {
    const Place first = placeOf(paragraphs, start);
    const Place last = placeOf(paragraphs, endOf(start, length));
    const bool endsBefore = last.offset == 0 && last.paragraph > first.paragraph;
    return {first.paragraph, last.paragraph + !endsBefore};
}

}  // namespace

RichText RichText::fromText(std::u16string_view text, const Format& format) {
    RichText result;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t end = std::min(text.find_first_of(u"\r\n\v\u2028\u2029", at), text.size());
        std::u16string line(text.substr(at, end - at));
        std::erase_if(line, [](char16_t c) { return !richtext::isCharacter(c); });
        if (!line.empty()) result.paragraphs.back().runs.push_back({std::move(line), format, {}});
        if (end == text.size()) break;
        result.paragraphs.emplace_back();
        at = end + (text.substr(end, 2) == kLineEnd ? 2 : 1);
    }
    return result;
}

std::u16string RichText::text() const {
    std::u16string text;
    for (const Paragraph& paragraph : paragraphs) {
        if (&paragraph != &paragraphs.front()) text += kLineEnd;
        text += richtext::text(paragraph);
    }
    return text;
}

int RichText::length() const {
    int length = -kLineEndLength;
    for (const Paragraph& paragraph : paragraphs) length += richtext::length(paragraph) + kLineEndLength;
    return length;
}

std::u16string RichText::visibleText() const {
    std::u16string text;
    for (const Paragraph& paragraph : paragraphs) {
        if (&paragraph != &paragraphs.front()) text += kLineEnd;
        for (const Run& run : paragraph.runs) text += run.text;
    }
    return text;
}

std::vector<richtext::Link> RichText::links() const {
    std::vector<richtext::Link> links;
    int position = 0;
    for (const Paragraph& paragraph : paragraphs) {
        for (const Run& run : paragraph.runs) {
            if (run.target) links.push_back({position, lengthOf(run), run.text, *run.target});
            position += lengthOf(run);
        }
        position += kLineEndLength;
    }
    return links;
}

RichText RichText::range(int start, int length) const {
    const Place first = placeOf(paragraphs, start);
    const Place last = placeOf(paragraphs, endOf(start, length));
    RichText result;
    result.paragraphs.assign(paragraphs.begin() + first.paragraph, paragraphs.begin() + last.paragraph + 1);
    for (Paragraph& paragraph : result.paragraphs) {
        const bool isFirst = &paragraph == &result.paragraphs.front();
        const bool isLast = &paragraph == &result.paragraphs.back();
        if (isFirst || isLast)
            paragraph.runs = slice(paragraph, isFirst ? first.offset : 0, isLast ? last.offset : kEnd);
    }
    return result;
}

void RichText::replace(int start, int length, const RichText& with) {
    const Place first = placeOf(paragraphs, start);
    const Place last = placeOf(paragraphs, endOf(start, length));
    Paragraph head = paragraphs[first.paragraph];
    Paragraph tail = paragraphs[last.paragraph];
    head.runs = slice(head, 0, first.offset);
    tail.runs = slice(tail, last.offset, kEnd);

    std::vector<Paragraph> between = with.paragraphs;
    // A table does not grow together with the text around it, and a cell holds no other table.
    if (head.cell == 0 && between.front().cell > 0 && !head.runs.empty()) between.emplace(between.begin());
    if (head.cell == 0 && between.back().cell > 0) between.emplace_back();
    if (!tail.runs.empty() || between.back().runs.empty()) takeLayout(between.back(), tail);
    if (!head.runs.empty()) takeLayout(between.front(), head);
    for (std::size_t i = 0; head.cell > 0 && i < between.size(); ++i) {
        between[i].cell = head.cell;
        between[i].row = i == 0 ? head.row : richtext::Row{};
    }
    for (const Run& run : between.front().runs) append(head.runs, run);
    between.front().runs = std::move(head.runs);
    for (const Run& run : tail.runs) append(between.back().runs, run);

    const auto at = paragraphs.erase(paragraphs.begin() + first.paragraph, paragraphs.begin() + last.paragraph + 1);
    paragraphs.insert(at, std::make_move_iterator(between.begin()), std::make_move_iterator(between.end()));
}

void RichText::replace(int start, int length, std::u16string_view with) {
    const Run& like = runAt(paragraphs, start, length);
    Format format = like.format;
    if (like.target) std::tie(format.colour, format.underline) = std::tuple(richtext::kAutomatic, false);
    RichText value = fromText(with, format);
    const Place first = placeOf(paragraphs, start);
    const Place last = placeOf(paragraphs, endOf(start, length));
    Paragraph& paragraph = paragraphs[first.paragraph];
    if (value.paragraphs.size() == 1 && first.paragraph == last.paragraph &&
        replaceInRun(paragraph, first.offset, last.offset - first.offset, value.text())) {
        return;
    }
    for (Paragraph& each : value.paragraphs) {
        takeLayout(each, paragraph);
        if (&each != &value.paragraphs.front()) each.row = {};
    }
    replace(start, length, value);
}

void RichText::changeFormat(int start, int length, const std::function<void(Format&)>& change) {
    const auto [first, end] = paragraphsOfRange(paragraphs, start, length);
    const Place from = placeOf(paragraphs, start);
    const Place to = placeOf(paragraphs, endOf(start, length));
    for (std::size_t i = first; i < end; ++i) {
        const auto [begin, last] =
            aroundLinks(paragraphs[i], i == from.paragraph ? from.offset : 0, i == to.paragraph ? to.offset : kEnd);
        std::vector<Run> runs = slice(paragraphs[i], 0, begin);
        for (Run& run : slice(paragraphs[i], begin, last)) {
            change(run.format);
            append(runs, run.target ? richtext::link(run.text, *run.target, run.format) : run);
        }
        for (const Run& run : slice(paragraphs[i], last, kEnd)) append(runs, run);
        paragraphs[i].runs = std::move(runs);
    }
}

void RichText::changeParagraphs(int start, int length, const std::function<void(Paragraph&)>& change) {
    const auto [first, end] = paragraphsOfRange(paragraphs, start, length);
    std::for_each(paragraphs.begin() + first, paragraphs.begin() + end, change);
}
