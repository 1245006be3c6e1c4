#include <algorithm>
#include <cstdint>
#include <cstring>
#include <optional>
#include <unordered_map>
#include <utility>

#include "platform/Text.h"
#include "platform/rtf/RichText.h"

namespace richtext {
namespace {

constexpr int kCellWidth = 1600;
constexpr int kFarthestEdge = 31680;  // 22 inches
constexpr const char* kBulletFont = "Symbol";

// How characters look, in the numbers of the RTF tables. The start value is what holds where nothing was written yet.
struct Look {
    int font = -1;
    int size = -1;
    int colour = 0;
    bool bold = false;
    bool italic = false;
    bool underline = false;
    bool strike = false;
    Script script = Script::kNone;
};

struct Layout {
    Alignment alignment;
    bool bullet;
    bool inTable;
    bool operator==(const Layout&) const = default;
};

int column(const Paragraph& paragraph) {
    return std::min(paragraph.cell, kMostCells);
}

bool isWritten(const Run& run) {
    return run.target || std::any_of(run.text.begin(), run.text.end(), isCharacter);
}

void appendHex(std::string& rtf, char byte) {
    constexpr char kDigits[] = "0123456789abcdef";
    const auto code = static_cast<unsigned char>(byte);
    rtf += {'\\', '\'', kDigits[code >> 4], kDigits[code & 15]};
}

// The name as it may stand in a font table, where some signs have a meaning.
std::string fontName(const std::string& font) {
    std::string name;
    for (const char c : font.substr(0, kLongestFontName)) {
        if (isCharacter(static_cast<unsigned char>(c)) && !std::strchr("\t;{}\\", c)) name += c;
    }
    name = text::trim(name);
    return name.empty() ? Format{}.font : name;
}

class Writer {
  public:
    explicit Writer(const RichText& text) : text_(text) {}

    std::string write();

  private:
    std::size_t row(std::size_t first);
    void paragraph(const Paragraph& paragraph);
    void layout(const Paragraph& paragraph);
    void run(const Run& run);
    void link(const Run& run);
    void look(const Look& wanted);
    void endToggles();
    void toggle(bool& now, bool wanted, const char* on, const char* off);
    void word(const char* word, std::optional<int> number = {});
    void characters(std::u16string_view text);
    void escaped(char16_t c);
    Look lookOf(const Format& format);
    int fontNumber(const std::string& font);
    int colourNumber(int colour);
    std::string firstFont() const;
    std::string head() const;

    const RichText& text_;
    std::string out_;
    bool afterWord_ = false;  // text must be kept apart from the control word before it
    Look now_;
    std::optional<Layout> layout_;
    std::string fonts_;
    std::string colours_;
    std::unordered_map<std::string, int> fontNumbers_;
    std::unordered_map<int, int> colourNumbers_;
    std::string lastFont_;
    int lastFontNumber_ = -1;
};

std::string Writer::write() {
    const auto& paragraphs = text_.paragraphs;
    fontNumber(firstFont());
    for (std::size_t i = 0; i < paragraphs.size();) {
        if (paragraphs[i].cell > 0) {
            i = row(i);
            continue;
        }
        paragraph(paragraphs[i++]);
        out_ += "\\par\r\n";
    }
    if (paragraphs.empty() || paragraphs.back().cell > 0) {
        paragraph({});
        out_ += "\\par\r\n";
    }
    return head() + out_ + "}";
}

// Font 0 is the one of the text, never that of the bullets.
std::string Writer::firstFont() const {
    for (const Paragraph& paragraph : text_.paragraphs) {
        const auto run = std::find_if(paragraph.runs.begin(), paragraph.runs.end(), isWritten);
        if (run != paragraph.runs.end()) return run->format.font;
    }
    return Format{}.font;
}

std::string Writer::head() const {
    return "{\\rtf1\\ansi\\deff0{\\fonttbl" + fonts_ + "}\r\n{\\colortbl ;" + colours_ + "}\r\n\\viewkind4\\uc1";
}

// Writes the row that begins at a paragraph and returns the place behind it. Cells without a paragraph stay empty.
std::size_t Writer::row(std::size_t first) {
    Paragraph emptyCell;
    emptyCell.cell = 1;
    const auto& paragraphs = text_.paragraphs;
    std::size_t end = first + 1;
    while (end < paragraphs.size() && paragraphs[end].row.edges.empty() &&
           column(paragraphs[end]) >= column(paragraphs[end - 1])) {
        ++end;
    }
    const auto& [edges, centred] = paragraphs[first].row;
    const int cells = std::clamp(static_cast<int>(edges.size()) - 1, column(paragraphs[end - 1]), kMostCells);
    word("\\trowd");
    if (centred) word("\\trqc");
    word("\\trgaph", 108);
    const auto inReach = [](int edge) { return std::clamp(edge, -kFarthestEdge, kFarthestEdge); };
    int edge = inReach(edges.empty() ? 0 : edges.front());
    word("\\trleft", edge);
    for (int cell = 1; cell <= cells; ++cell) {
        edge = inReach(cell < static_cast<int>(edges.size()) ? edges[cell] : edge + kCellWidth);
        word("\\cellx", edge);
    }
    layout_.reset();
    for (int cell = 1; cell <= cells; ++cell) {
        if (first == end || column(paragraphs[first]) != cell) paragraph(emptyCell);
        for (bool another = false; first != end && column(paragraphs[first]) == cell; another = true) {
            if (another) out_ += "\\par\r\n";
            paragraph(paragraphs[first++]);
        }
        word("\\cell");
    }
    out_ += "\\row\r\n";
    afterWord_ = false;
    return end;
}

void Writer::paragraph(const Paragraph& paragraph) {
    layout(paragraph);
    for (const Run& each : paragraph.runs) run(each);
    endToggles();
    afterWord_ = false;
}

void Writer::layout(const Paragraph& paragraph) {
    constexpr const char* kWords[] = {nullptr, "\\qc", "\\qr", "\\qj"};
    const Layout wanted{paragraph.alignment, paragraph.bullet, paragraph.cell > 0};
    const bool changed = layout_ != wanted;
    layout_ = wanted;
    if (changed) word("\\pard");
    if (changed && wanted.inTable) word("\\intbl");
    if (wanted.bullet) {
        const std::string font = std::to_string(fontNumber(kBulletFont));
        out_ += "{\\pntext\\f" + font + "\\'b7\\tab}";
        afterWord_ = false;
        if (changed) {
            out_ += "{\\*\\pn\\pnlvlblt\\pnf" + font + "\\pnindent0{\\pntxtb\\'b7}}";
            word("\\fi", -200);
            word("\\li", 200);
        }
    }
    if (const char* alignment = kWords[static_cast<int>(wanted.alignment)]; changed && alignment) word(alignment);
}

void Writer::run(const Run& run) {
    if (!isWritten(run)) return;
    if (run.target) return link(run);
    look(lookOf(run.format));
    characters(run.text);
}

// Readers of links expect exactly these words around caption and target.
void Writer::link(const Run& run) {
    Format format = run.format;
    format.colour = kAutomatic;
    Look wanted = lookOf(format);
    wanted.colour = now_.colour;
    wanted.underline = now_.underline;
    look(wanted);
    word("\\cf", colourNumber(kLinkColour));
    out_ += "\\ul\\protect ";
    afterWord_ = false;
    characters(run.text);
    out_ += "\\v\\'16";
    afterWord_ = false;
    std::u16string target = *run.target;
    std::erase(target, u'\t');
    characters(target);
    out_ += "\\cf0\\ulnone\\protect0\\v0 ";
    now_.colour = 0;
    now_.underline = false;
}

Look Writer::lookOf(const Format& format) {
    return {fontNumber(format.font),
            std::clamp(format.size, 1, kLargestSize),
            colourNumber(format.colour),
            format.bold,
            format.italic,
            format.underline,
            format.strike,
            format.script};
}

void Writer::look(const Look& wanted) {
    if (now_.colour != wanted.colour) word("\\cf", now_.colour = wanted.colour);
    if (now_.font != wanted.font) word("\\f", now_.font = wanted.font);
    if (now_.size != wanted.size) word("\\fs", now_.size = wanted.size);
    toggle(now_.bold, wanted.bold, "\\b", "\\b0");
    toggle(now_.italic, wanted.italic, "\\i", "\\i0");
    toggle(now_.underline, wanted.underline, "\\ul", "\\ulnone");
    toggle(now_.strike, wanted.strike, "\\strike", "\\strike0");
    if (now_.script == wanted.script) return;
    if (now_.script != Script::kNone) word("\\nosupersub");
    if (wanted.script != Script::kNone) word(wanted.script == Script::kSuper ? "\\super" : "\\sub");
    now_.script = wanted.script;
}

// No paragraph mark is bold, underlined and so on, so each paragraph stands for itself.
void Writer::endToggles() {
    Look plain;
    plain.font = now_.font;
    plain.size = now_.size;
    plain.colour = now_.colour;
    look(plain);
}

void Writer::toggle(bool& now, bool wanted, const char* on, const char* off) {
    if (now != wanted) word(wanted ? on : off);
    now = wanted;
}

void Writer::word(const char* word, std::optional<int> number) {
    out_ += word;
    if (number) out_ += std::to_string(*number);
    afterWord_ = true;
}

void Writer::characters(std::u16string_view text) {
    for (const char16_t c : text) {
        if (c < 0x20 || c >= 0x7F || c == '\\' || c == '{' || c == '}') {
            escaped(c);
            continue;
        }
        if (afterWord_) out_ += ' ';
        afterWord_ = false;
        out_ += static_cast<char>(c);
    }
}

void Writer::escaped(char16_t c) {
    if (!isCharacter(c)) return;
    if (c == '\t') return word("\\tab");
    afterWord_ = false;
    if (c < 0x7F) {
        out_ += {'\\', static_cast<char>(c)};
    } else if (const auto byte = text::fromUnicode(c)) {
        appendHex(out_, *byte);
    } else {
        out_ += "\\u" + std::to_string(static_cast<std::int16_t>(c)) + '?';
    }
}

int Writer::fontNumber(const std::string& font) {
    if (lastFontNumber_ >= 0 && font == lastFont_) return lastFontNumber_;
    const std::string name = fontName(font);
    const auto [entry, isNew] = fontNumbers_.try_emplace(name, static_cast<int>(fontNumbers_.size()));
    if (isNew) {
        fonts_ += "{\\f" + std::to_string(entry->second) + "\\fnil\\fcharset" + (name == kBulletFont ? "2 " : "0 ");
        for (const char c : name) {
            if (static_cast<unsigned char>(c) < 0x80) {
                fonts_ += c;
            } else {
                appendHex(fonts_, c);
            }
        }
        fonts_ += ";}";
    }
    lastFont_ = font;
    return lastFontNumber_ = entry->second;
}

int Writer::colourNumber(int colour) {
    if (colour < 0) return 0;
    colour &= 0xFFFFFF;
    const auto [entry, isNew] = colourNumbers_.try_emplace(colour, static_cast<int>(colourNumbers_.size()) + 1);
    if (isNew) {
        const auto part = [&](int shift) { return std::to_string(colour >> shift & 0xFF); };
        colours_ += "\\red" + part(0) + "\\green" + part(8) + "\\blue" + part(16) + ';';
    }
    return entry->second;
}

}  // namespace
}  // namespace richtext

std::string RichText::toRtf() const {
    return richtext::Writer(*this).write();
}
