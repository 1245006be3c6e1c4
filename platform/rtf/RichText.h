// Formatted text with its links as a plain value: paragraphs of runs, read from RTF and written as RTF.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace richtext {

constexpr int kAutomatic = -1;
constexpr int kLinkColour = 0xFF0101;
constexpr int kLargestSize = 3276;
constexpr int kMostCells = 64;  // in a row of a table
constexpr std::size_t kLongestFontName = 64;

enum class Script : char { kNone, kSuper, kSub };
enum class Alignment : char { kLeft, kCentre, kRight, kJustified };

struct Format {
    std::string font = "Arial";
    int size = 24;            // in half points
    int colour = kAutomatic;  // red in the low byte, then green and blue
    bool bold = false;
    bool italic = false;
    bool underline = false;
    bool strike = false;
    Script script = Script::kNone;
    bool operator==(const Format&) const = default;
};

// Characters that look alike. A link is one run, so two neighbouring links stay two; its text is the caption, which may
// be empty, and it is always underlined and in the link colour.
struct Run {
    std::u16string text;
    Format format;
    std::optional<std::u16string> target;  // only in a link: where it leads, hidden behind the caption
    bool operator==(const Run&) const = default;
};

// What the text of a run may hold: no line break, and no control character but the tab.
constexpr bool isCharacter(char16_t c) {
    return c >= 0x20 ? c != 0x7F : c == '\t';
}

struct Row {
    std::vector<int> edges;  // in twips: the left edge of the row, then the right edge of each cell
    bool centred = false;
    bool operator==(const Row&) const = default;
};

struct Paragraph {
    std::vector<Run> runs;
    Alignment alignment = Alignment::kLeft;
    bool bullet = false;
    int cell = 0;  // in a table: the column, counted from 1; several paragraphs may share a cell
    Row row = {};  // has edges in the paragraph that begins a row
    bool operator==(const Paragraph&) const = default;
};

Run link(std::u16string caption, std::u16string target, Format format = {});

// A paragraph as plain text, in which a link reads caption, byte 22, target.
std::u16string text(const Paragraph& paragraph);
int length(const Paragraph& paragraph);

struct Link {
    int start = 0;
    int length = 0;
    std::u16string caption;
    std::u16string target;
    bool operator==(const Link&) const = default;
};

// Options of a search, to be added.
constexpr int kWholeWord = 2;
constexpr int kMatchCase = 4;
// Finds only what a reader sees, wholly inside one caption or wholly outside, so that replacing leaves every link.
constexpr int kSkipTargets = 16;

}  // namespace richtext

struct RichText {
    std::vector<richtext::Paragraph> paragraphs{1};  // never none

    bool operator==(const RichText&) const = default;

    // Reads any bytes; what is not RTF at all is plain text. What a value cannot hold falls away: pictures, scripts,
    // hidden text outside a link. The space between paragraphs becomes an empty one, and links of the older form
    // become links of today.
    static RichText fromRtf(std::string_view rtf);
    // `fromRtf` reads the result back to the same bytes. Its form is a contract with the converter to HTML and the
    // spell checker.
    std::string toRtf() const;

    // Line breaks of any kind end a paragraph.
    static RichText fromText(std::u16string_view text, const richtext::Format& format = {});
    // The plain text, with CR LF between two paragraphs. All positions below index it.
    std::u16string text() const;
    int length() const;
    // The text that a reader sees: of a link only its caption.
    std::u16string visibleText() const;
    std::vector<richtext::Link> links() const;

    // The position of the first match between `start` and `end` (below 0: the end of the text); -1 without one.
    // Hidden text counts unless the options skip it, and no match goes beyond a paragraph.
    int find(std::u16string_view wanted, int start = 0, int end = -1, int options = 0) const;
    // The positions of all matches, also of those that overlap.
    std::vector<int> findAll(std::u16string_view wanted, int options) const;

    // A link that the range cuts comes along with its whole target.
    RichText range(int start, int length) const;
    void replace(int start, int length, const RichText& with);
    // The new text looks like the one it replaces. Inside a caption or a target it changes the link, which stays one.
    void replace(int start, int length, std::u16string_view with);

    // A link changes as a whole, and keeps its colour and underline.
    void changeFormat(int start, int length, const std::function<void(richtext::Format&)>& change);
    void changeParagraphs(int start, int length, const std::function<void(richtext::Paragraph&)>& change);
};
