// The text of one field while words in it are replaced, from its beginning to its end.
#pragma once

#include <string>
#include <string_view>

#include "editor/words/CourseTexts.h"
#include "platform/rtf/RichText.h"

struct TextRange {
    int start = 0;
    int length = 0;
    bool operator==(const TextRange&) const = default;
};

// Ranges count in the text as it came, and lie behind all that was replaced so far.
class EditedText {
  public:
    EditedText(std::string stored, TextKind kind);

    TextKind kind() const { return kind_; }
    // To search in, before the first replacement. A plain text is one run with its line ends in it, which so stay what
    // they are.
    const RichText& value() const { return value_; }

    // A plain text holds Windows-1252 only.
    bool canHold(std::u16string_view words) const;
    void replace(TextRange range, std::u16string_view with);

    bool isChanged() const;
    // For the field; the very bytes that came while nothing is changed.
    std::string stored() const;

    // What a box shows of the text as it is now, and where a range lies in that.
    RichText shown() const;
    TextRange shown(TextRange range) const;

  private:
    std::string original_;
    TextKind kind_;
    RichText value_;
    std::u16string wordsBefore_;  // noted at the first replacement
    int growth_ = 0;
};
