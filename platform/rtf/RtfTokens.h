// Cuts RTF into tokens. It knows nothing of what they mean.
#pragma once

#include <optional>
#include <string_view>
#include <utility>

struct RtfToken {
    enum class Kind : char { Text, Word, Sign, GroupStart, GroupEnd };

    Kind kind = Kind::Text;
    // The text itself, or the name of a control word, such as "par", or of a sign, such as "~" or "'".
    std::string_view text;
    // What stands behind the name of a control word; of "'" the character's code.
    std::optional<int> number;
};

class RtfTokens {
  public:
    // Line breaks are no text, nor is what else of `betweenLines` stands behind one.
    explicit RtfTokens(std::string_view rtf, std::string_view betweenLines = "\r\n")
        : rest_(rtf), betweenLines_(betweenLines) {}

    // False at the end.
    bool next(RtfToken& token);
    // Whether exactly this comes next.
    bool follows(std::string_view rtf) const { return rest_.starts_with(rtf); }
    void skip(std::size_t length) { take(length); }
    // Whether a blank ended the last control word.
    bool endedInBlank() const { return endedInBlank_; }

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
    std::string_view take(std::size_t length) {
        const std::string_view taken = rest_.substr(0, length);
        rest_.remove_prefix(taken.size());
        return taken;
    }
    void takeWord(RtfToken& token);
    void takeSymbol(RtfToken& token);

    std::string_view rest_;
    std::string_view betweenLines_;
    bool endedInBlank_ = false;
    bool isFirstInGroup_ = false;
    bool groupStarts_ = false;
};
