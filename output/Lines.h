// The lines of an output file, in order: every page, script and style sheet is built as one such list.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/Errors.h"
#include "platform/Numbers.h"

class Lines {
  public:
    using value_type = std::string;
    using const_iterator = std::vector<std::string>::const_iterator;

    // One line, made of texts and numbers: line("<td width=\"", width - 57, "\">").
    template <class... Pieces>
    static std::string line(const Pieces&... pieces) {
        std::string line;
        (append(line, pieces), ...);
        return line;
    }
    // Adds such a line; an empty one without any piece.
    template <class... Pieces>
    void add(const Pieces&... pieces) {
        lines_.push_back(line(pieces...));
    }
    // Adds every line of a longer text; a line feed ends each.
    void addText(std::string_view text) {
        while (!text.empty()) {
            const std::size_t end = text.find('\n');
            add(text.substr(0, end));
            text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
        }
    }

    int count() const { return static_cast<int>(lines_.size()); }
    std::string& last() {
        if (lines_.empty()) throw RuntimeError(errors::kOutsideList);
        return lines_.back();
    }
    const_iterator begin() const { return lines_.begin(); }
    const_iterator end() const { return lines_.end(); }

  private:
    template <class Piece>
    static void append(std::string& line, const Piece& piece) {
        if constexpr (std::is_convertible_v<const Piece&, std::string_view>) {
            line += std::string_view(piece);
        } else {
            static_assert(std::is_arithmetic_v<Piece> && !std::is_same_v<Piece, bool> && !std::is_same_v<Piece, char>);
            line += number::toText(static_cast<double>(piece));
        }
    }
    std::vector<std::string> lines_;
};

namespace modWrite {

// The other way to add a line: it takes the place of a last line that is empty.
template <class... Pieces>
void gArray_AddLine(Lines& lines, const Pieces&... pieces) {
    const std::string line = Lines::line(pieces...);
    if (lines.count() > 0 && lines.last().empty()) {
        lines.last() = line;
    } else {
        lines.add(line);
    }
}
// The same with every line of a longer text that has no empty line itself.
inline void gArray_AddText(Lines& lines, std::string_view text) {
    const std::size_t end = std::min(text.find('\n'), text.size());
    gArray_AddLine(lines, text.substr(0, end));
    lines.addText(text.substr(std::min(end + 1, text.size())));
}

}  // namespace modWrite

namespace modJS {

// Writes the lines as one file, Windows-1252 with CR LF after each. False after a failure, which was reported; what
// stood there before then still does.
[[nodiscard]] bool DoFiles_FileWrite(const Lines& lines, const std::string& path);

}  // namespace modJS
