// Cuts RTF into tokens. It knows nothing of what they mean.
#pragma once

#include <optional>
#include <string_view>

struct RtfToken {
    enum class Kind : char { Text, Word, GroupStart, GroupEnd };

    Kind kind = Kind::Text;
    // The text itself, or the name of a control word, such as "par", "~" or "'".
    std::string_view text;
    // What stands behind the name of a control word; of "'" the character's code.
    std::optional<int> number;
};

class RtfTokens {
  public:
    // Blanks and line breaks around the whole do not count.
    explicit RtfTokens(std::string_view rtf);

    // False at the end.
    bool next(RtfToken& token);
    // Whether exactly this comes next.
    bool follows(std::string_view rtf) const { return rest_.starts_with(rtf); }

  private:
    std::string_view take(std::size_t length);
    void takeWord(RtfToken& token);
    void takeSymbol(RtfToken& token);

    std::string_view rest_;
};
