#include "editor/words/EditedText.h"

#include <algorithm>
#include <utility>

#include "platform/Text.h"

namespace {

RichText asOneRun(std::string_view plain) {
    RichText value;
    value.paragraphs.front().runs.push_back({text::toUtf16(plain)});
    return value;
}

}  // namespace

EditedText::EditedText(std::string stored, TextKind kind)
    : original_(std::move(stored)),
      kind_(kind),
      value_(kind == TextKind::Rich ? RichText::fromRtf(original_) : asOneRun(original_)) {}

bool EditedText::canHold(std::u16string_view words) const {
    return kind_ == TextKind::Rich ||
           std::ranges::all_of(words, [](char16_t c) { return text::fromUnicode(c).has_value(); });
}

void EditedText::replace(TextRange range, std::u16string_view with) {
    if (wordsBefore_.empty()) wordsBefore_ = value_.text();
    value_.replace(range.start + growth_, range.length, with);
    growth_ = value_.length() - static_cast<int>(wordsBefore_.size());
}

bool EditedText::isChanged() const {
    return !wordsBefore_.empty() && value_.text() != wordsBefore_;
}

std::string EditedText::stored() const {
    if (!isChanged()) return original_;
    if (value_.length() == 0) return {};
    return kind_ == TextKind::Rich ? value_.toRtf() : text::fromUtf16(value_.text());
}

RichText EditedText::shown() const {
    return kind_ == TextKind::Rich ? value_ : RichText::fromText(value_.text());
}

TextRange EditedText::shown(TextRange range) const {
    range.start += growth_;
    if (kind_ == TextKind::Plain) range.start = RichText::fromText(value_.text().substr(0, range.start)).length();
    return range;
}
