// Cuts RTF into tokens. It knows nothing of what they mean.
#pragma once

#include <optional>
#include <string_view>
#include <utility>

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

    // The first word of a group says what the group is for. Behind such a word this hands all other words and texts of
    // the group to `use`; behind any other token it does nothing.
    template <class Use>
    void restOfGroup(Use use) {
        int depth = isFirstInGroup_ ? 1 : 0;
        for (RtfToken token; depth > 0 && next(token);) {
            if (token.kind == RtfToken::Kind::GroupStart) {
                ++depth;
            } else if (token.kind == RtfToken::Kind::GroupEnd) {
                --depth;
            } else {
                use(token);
            }
        }
    }
    void skipGroup() {
        restOfGroup([](const RtfToken&) {});
    }

  private:
    std::string_view take(std::size_t length);
    void takeWord(RtfToken& token);
    void takeSymbol(RtfToken& token);

    std::string_view rest_;
    bool isFirstInGroup_ = false;
    bool groupStarts_ = false;
};
