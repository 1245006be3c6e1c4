// The lines of an output file, in order: every page, script and style sheet is built as one such list.
#pragma once

#include <algorithm>
#include <iterator>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/Errors.h"
#include "platform/Numbers.h"
#include "platform/files/Files.h"

struct Hole;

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
    void addAll(const Lines& others) { lines_.insert(lines_.end(), others.begin(), others.end()); }
    void addAll(Lines&& others) {
        lines_.insert(lines_.end(), std::move_iterator(others.lines_.begin()), std::move_iterator(others.lines_.end()));
    }
    // Adds the lines of a text with holes, so that a page reads in the source as it reads in the browser:
    //   lines.fill(R"(<td width="@width@">@text@</td>)", {{"width", 25}, {"text", html}});
    // A hole is a name of letters and digits between two "@"; one without a value raises error 5. What goes into a hole
    // is never taken for one itself. A line feed at the very start of the text is passed over.
    void fill(std::string_view text, std::initializer_list<Hole> holes = {});
    void fill(std::string_view text, const std::vector<Hole>& holes);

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

// The value of a hole: a text, a number, or lines, whose hole stands alone on its line.
struct Hole {
    template <class Piece>
    Hole(std::string_view holeName, const Piece& piece) : name(holeName), text(Lines::line(piece)) {}
    Hole(std::string_view holeName, const Lines& all) : name(holeName), lines(&all) {}

    std::string_view name;
    std::string text;
    const Lines* lines = nullptr;
};

// The same as Lines::fill for a part of one line, and for lines of their own.
std::string filled(std::string_view text, std::initializer_list<Hole> holes);
Lines filledLines(std::string_view text, std::initializer_list<Hole> holes = {});
// The same text once for each item of a list that counts from 1. The hole "n" is the item's number, and
// `holesOf(item, n)` gives the others.
using Holes = std::vector<Hole>;
template <class Items, class HolesOf>
Lines filledForEach(std::string_view text, const Items& items, HolesOf holesOf) {
    Lines lines;
    for (int n = 1; n <= items.count(); ++n) {
        Holes holes = holesOf(items[n], n);
        holes.emplace_back("n", n);
        lines.fill(text, holes);
    }
    return lines;
}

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

// The bytes of a file of this name, with CR LF after each line. Pages, scripts and style sheets hold ASCII only, since
// a server may declare another encoding than theirs; XML is UTF-8, anything else Windows-1252.
std::string contentOf(const Lines& lines, std::string_view fileName);
// Writes the lines as one file, without a flush: it can be built again. After a failure what stood there still does.
files::Outcome DoFiles_FileWrite(const Lines& lines, const std::string& path);
// An XML list as the script that stands beside it.
Lines listScript(const Lines& lines, std::string_view name);

}  // namespace modJS
