#include <algorithm>
#include <unordered_map>
#include <utility>

#include "platform/RichText.h"
#include "platform/Text.h"

namespace richtext {
namespace {

constexpr std::size_t kNone = static_cast<std::size_t>(-1);
constexpr std::size_t kDeepest = 500;  // groups inside one another that keep a state of their own
constexpr int kLargestNumber = 1'000'000;

// Marks in hidden text. Today's links are caption, mark, target; the older form began with a mark of its own and went
// on with the target, a mark, the caption and a last mark.
constexpr char16_t kTargetMark = 0x16;
constexpr char16_t kOldMark = 0x10;
constexpr char16_t kOldCaptionMark = 0x17;
constexpr char16_t kOldEndMark = 0x11;

bool isLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
bool isDigit(char c) {
    return c >= '0' && c <= '9';
}
char16_t decoded(char c) {
    return static_cast<char16_t>(text::toUnicode(static_cast<unsigned char>(c)));
}

int hexDigit(char c) {
    if (isDigit(c)) return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    return c >= 'A' && c <= 'F' ? c - 'A' + 10 : -1;
}

class Reader {
  public:
    explicit Reader(std::string_view rtf) : rtf_(rtf) { result_.paragraphs.clear(); }
    RichText read();

  private:
    // What the text of a group is for.
    enum class Use : char { kText, kNothing, kFonts, kColours, kListSign, kField };

    // What a group changes for itself only.
    struct State {
        Use use = Use::kText;
        Format format;
        bool hidden = false;
        std::size_t caption = kNone;  // where text is protected: the run with which that began
        bool isField = false;         // the group holds the text of a field
        Alignment alignment = Alignment::kLeft;
        bool inTable = false;
        int spaceBefore = 0;
        int spaceBehind = 0;
        int substitutes = 1;  // characters behind a \u for readers that don't know it
    };

    struct Word {
        int withoutNumber;
        void (*act)(Reader&, int number);
    };
    static const std::unordered_map<std::string_view, Word>& words();
    template <auto Part>
    static void toggle(Reader& reader, int on) {
        reader.now_.format.*Part = on != 0;
    }
    template <Script Value>
    static void script(Reader& reader, int on) {
        reader.now_.format.script = on ? Value : Script::kNone;
    }
    template <Alignment Value>
    static void align(Reader& reader, int) {
        reader.now_.alignment = Value;
    }
    template <Use Value>
    static void use(Reader& reader, int) {
        reader.now_.use = Value;
    }
    template <char16_t Character>
    static void sign(Reader& reader, int) {
        reader.put(Character);
    }

    void open();
    void close();
    void control();
    void word();
    void skipBytes(int count);
    void plain();
    void put(char16_t c);
    void putUnicode(int code);
    void putHidden(char16_t c);
    void putInTable(char16_t c);
    std::u16string& text();

    void setFont(int number);
    void setColour(int number);
    void setColourPart(int shift, int value);
    void setHidden(bool hidden);
    void setProtected(bool on);
    void setPlain();
    void setOrdinaryParagraph();

    Run takeCaption();
    void endLink();
    void endListSign();
    void beginField();
    void beginFieldText();
    void endFieldText();

    void endParagraph(int spaceBehind);
    void addParagraph();
    void defineCell(int edge);
    void endCell();
    void endRow();
    void closeRow();

    std::string_view rtf_;
    std::size_t at_ = 0;
    State now_;
    std::vector<State> outer_;
    std::size_t deeper_ = 0;
    int toSkip_ = 0;  // substitutes still to come

    std::unordered_map<int, std::string> fonts_;
    int defaultFont_ = 0;
    int fontNumber_ = 0;
    std::string fontName_;
    std::vector<int> colours_;
    int colour_ = kAutomatic;
    std::u16string listSign_;
    std::u16string field_;  // what the field at hand is

    std::optional<Run> link_;  // whose end has not come yet
    enum class Form : char { kToday, kOld, kOldCaption } form_ = Form::kToday;

    RichText result_;
    Paragraph paragraph_;
    int spaceBehind_ = 0;  // the paragraph before; below 0 when only a line ended there
    Row row_{{0}};
    std::size_t rowBegin_ = kNone;
    int cells_ = 0;  // of the row at hand
};

const std::unordered_map<std::string_view, Reader::Word>& Reader::words() {
    constexpr Word kUnderline{1, toggle<&Format::underline>};
    constexpr Word kIgnored{0, use<Use::kNothing>};
    constexpr Word kParagraph{0, [](Reader& r, int) { r.endParagraph(r.now_.spaceBehind); }};
    static const std::unordered_map<std::string_view, Word> kWords = {
        {"b", {1, toggle<&Format::bold>}},
        {"i", {1, toggle<&Format::italic>}},
        {"strike", {1, toggle<&Format::strike>}},
        {"striked", {1, toggle<&Format::strike>}},
        {"ul", kUnderline},
        {"uld", kUnderline},
        {"uldb", kUnderline},
        {"ulw", kUnderline},
        {"ulth", kUnderline},
        {"uldash", kUnderline},
        {"ulwave", kUnderline},
        {"ulnone", {0, toggle<&Format::underline>}},
        {"super", {1, script<Script::kSuper>}},
        {"sub", {1, script<Script::kSub>}},
        {"nosupersub", {0, script<Script::kNone>}},
        {"f", {0, [](Reader& r, int number) { r.setFont(number); }}},
        {"fs", {24, [](Reader& r, int size) { r.now_.format.size = std::clamp(size, 1, kLargestSize); }}},
        {"cf", {0, [](Reader& r, int number) { r.setColour(number); }}},
        {"plain", {0, [](Reader& r, int) { r.setPlain(); }}},
        {"v", {1, [](Reader& r, int on) { r.setHidden(on != 0); }}},
        {"protect", {1, [](Reader& r, int on) { r.setProtected(on != 0); }}},

        {"par", kParagraph},
        {"sect", kParagraph},
        {"nestcell", kParagraph},
        {"line", {0, [](Reader& r, int) { r.endParagraph(-1); }}},
        {"pard", {0, [](Reader& r, int) { r.setOrdinaryParagraph(); }}},
        {"ql", {0, align<Alignment::kLeft>}},
        {"qc", {0, align<Alignment::kCentre>}},
        {"qr", {0, align<Alignment::kRight>}},
        {"qj", {0, align<Alignment::kJustified>}},
        {"sb", {0, [](Reader& r, int space) { r.now_.spaceBefore = std::max(space, 0); }}},
        {"sa", {0, [](Reader& r, int space) { r.now_.spaceBehind = std::max(space, 0); }}},

        {"trowd", {0, [](Reader& r, int) { r.row_ = Row{{0}}; }}},
        {"trqc", {0, [](Reader& r, int) { r.row_.centred = true; }}},
        {"trleft", {0, [](Reader& r, int edge) { r.row_.edges.front() = edge; }}},
        {"cellx", {0, [](Reader& r, int edge) { r.defineCell(edge); }}},
        {"intbl", {0, [](Reader& r, int) { r.now_.inTable = true; }}},
        {"cell", {0, [](Reader& r, int) { r.endCell(); }}},
        {"row", {0, [](Reader& r, int) { r.endRow(); }}},

        {"u", {0, [](Reader& r, int code) { r.putUnicode(code); }}},
        {"uc", {1, [](Reader& r, int count) { r.now_.substitutes = std::max(count, 0); }}},
        {"tab", {0, sign<u'\t'>}},
        {"bullet", {0, sign<0x2022>}},
        {"endash", {0, sign<0x2013>}},
        {"emdash", {0, sign<0x2014>}},
        {"lquote", {0, sign<0x2018>}},
        {"rquote", {0, sign<0x2019>}},
        {"ldblquote", {0, sign<0x201C>}},
        {"rdblquote", {0, sign<0x201D>}},
        {"enspace", {0, sign<0x2002>}},
        {"emspace", {0, sign<0x2003>}},

        {"deff", {0, [](Reader& r, int number) { r.defaultFont_ = number; }}},
        {"fonttbl", {0, use<Use::kFonts>}},
        {"colortbl", {0, use<Use::kColours>}},
        {"red", {0, [](Reader& r, int value) { r.setColourPart(0, value); }}},
        {"green", {0, [](Reader& r, int value) { r.setColourPart(8, value); }}},
        {"blue", {0, [](Reader& r, int value) { r.setColourPart(16, value); }}},
        {"pntext", {0, use<Use::kListSign>}},
        {"listtext", {0, use<Use::kListSign>}},
        {"bin", {0, [](Reader& r, int count) { r.skipBytes(count); }}},

        {"fldinst", {0, [](Reader& r, int) { r.beginField(); }}},
        {"fldrslt", {0, [](Reader& r, int) { r.beginFieldText(); }}},

        {"stylesheet", kIgnored},
        {"info", kIgnored},
        {"pict", kIgnored},
        {"nonshppict", kIgnored},
        {"object", kIgnored},
        {"header", kIgnored},
        {"headerl", kIgnored},
        {"headerr", kIgnored},
        {"headerf", kIgnored},
        {"footer", kIgnored},
        {"footerl", kIgnored},
        {"footerr", kIgnored},
        {"footerf", kIgnored},
        {"footnote", kIgnored},
        {"listtable", kIgnored},
        {"listoverridetable", kIgnored},
        {"revtbl", kIgnored},
        {"filetbl", kIgnored},
        {"xe", kIgnored},
        {"tc", kIgnored},
    };
    return kWords;
}

RichText Reader::read() {
    do {
        if (at_ == rtf_.size()) break;
        switch (rtf_[at_]) {
            case '{':
                open();
                break;
            case '}':
                close();
                break;
            case '\\':
                control();
                break;
            case '\r':
            case '\n':
                ++at_;
                break;
            default:
                plain();
        }
    } while (!outer_.empty());
    // The last paragraph may lack its mark; behind a table there always is one.
    now_.use = Use::kText;
    if (link_ || paragraph_.bullet || !paragraph_.runs.empty()) endParagraph(0);
    closeRow();
    if (result_.paragraphs.empty() || result_.paragraphs.back().cell > 0) result_.paragraphs.emplace_back();
    return std::move(result_);
}

void Reader::open() {
    ++at_;
    toSkip_ = 0;
    if (outer_.size() < kDeepest) {
        outer_.push_back(now_);
        now_.isField = false;
    } else {
        ++deeper_;
    }
}

void Reader::close() {
    ++at_;
    toSkip_ = 0;
    if (deeper_ > 0) {
        --deeper_;
        return;
    }
    // The last brace leaves the state as it is, for a last paragraph without a mark.
    if (outer_.size() > 1) {
        const Use ended = now_.use;
        if (now_.isField) endFieldText();
        now_ = std::move(outer_.back());
        if (ended == Use::kFonts && now_.use == Use::kText) setFont(defaultFont_);
        if (ended == Use::kListSign && now_.use == Use::kText) endListSign();
    }
    outer_.pop_back();
}

void Reader::control() {
    ++at_;
    if (at_ == rtf_.size()) return;
    const char c = rtf_[at_];
    if (isLetter(c)) return word();
    ++at_;
    switch (c) {
        case '\'':
            if (at_ + 2 <= rtf_.size() && hexDigit(rtf_[at_]) >= 0 && hexDigit(rtf_[at_ + 1]) >= 0) {
                put(decoded(static_cast<char>(hexDigit(rtf_[at_]) * 16 + hexDigit(rtf_[at_ + 1]))));
                at_ += 2;
            }
            break;
        case '*':
            now_.use = Use::kNothing;
            break;
        case '~':
            put(0xA0);
            break;
        case '_':
            put(0x2011);
            break;
        case '\\':
        case '{':
        case '}':
        case '\t':
            put(c);
            break;
        case '\r':
        case '\n':
            endParagraph(now_.spaceBehind);
            break;
        default:
            break;
    }
}

void Reader::word() {
    const std::size_t begin = at_;
    while (at_ < rtf_.size() && isLetter(rtf_[at_])) ++at_;
    const std::string_view name = rtf_.substr(begin, at_ - begin);
    const bool negative = at_ + 1 < rtf_.size() && rtf_[at_] == '-' && isDigit(rtf_[at_ + 1]);
    at_ += negative;
    const std::size_t digits = at_;
    int number = 0;
    for (; at_ < rtf_.size() && isDigit(rtf_[at_]); ++at_)
        number = std::min(number * 10 + rtf_[at_] - '0', kLargestNumber);
    const bool hasNumber = at_ > digits;
    if (at_ < rtf_.size() && rtf_[at_] == ' ') ++at_;

    toSkip_ = 0;
    if (now_.use == Use::kNothing && name != "bin" && name != "fldinst") return;
    if (const auto known = words().find(name); known != words().end()) {
        known->second.act(*this, !hasNumber ? known->second.withoutNumber : negative ? -number : number);
    }
}

void Reader::skipBytes(int count) {
    if (count > 0) at_ = std::min(at_ + static_cast<std::size_t>(count), rtf_.size());
}

void Reader::plain() {
    const std::size_t begin = at_;
    const auto isPlain = [](char c) { return c != '\\' && c != '{' && c != '}' && c != '\r' && c != '\n'; };
    while (at_ < rtf_.size() && isPlain(rtf_[at_])) ++at_;
    const std::string_view characters = rtf_.substr(begin, at_ - begin);
    if (now_.use == Use::kNothing) return;
    if (now_.use != Use::kText || now_.hidden || toSkip_ > 0) {
        for (const char c : characters) put(decoded(c));
        return;
    }
    std::u16string& target = text();
    for (const char c : characters) {
        const char16_t unit = static_cast<unsigned char>(c) < 0x80 ? c : decoded(c);
        if (isCharacter(unit)) target += unit;
    }
}

void Reader::put(char16_t c) {
    if (toSkip_ > 0) {
        --toSkip_;
        return;
    }
    if (now_.use == Use::kText && now_.hidden) return putHidden(c);
    if (!isCharacter(c)) return;
    switch (now_.use) {
        case Use::kText:
            text() += c;
            break;
        case Use::kListSign:
            listSign_ += c;
            break;
        case Use::kField:
            field_ += c;
            break;
        case Use::kFonts:
        case Use::kColours:
            putInTable(c);
            break;
        case Use::kNothing:
            break;
    }
}

void Reader::putUnicode(int code) {
    if (code < 0) code += 0x10000;
    if (code > 0xFFFF) {
        put(static_cast<char16_t>(0xD7C0 + (code >> 10)));
        code = 0xDC00 | (code & 0x3FF);
    }
    put(static_cast<char16_t>(code));
    toSkip_ = now_.substitutes;
}

// Where the next visible character goes.
std::u16string& Reader::text() {
    if (form_ != Form::kOldCaption) endLink();
    auto& runs = paragraph_.runs;
    const bool goesOn =
        !runs.empty() && !runs.back().target && runs.size() != now_.caption && runs.back().format == now_.format;
    if (!goesOn) runs.push_back({{}, now_.format, {}});
    return runs.back().text;
}

void Reader::putInTable(char16_t c) {
    if (now_.use == Use::kColours) {
        if (c != ';') return;
        colours_.push_back(colour_);
        colour_ = kAutomatic;
    } else if (c != ';') {
        if (fontName_.size() < kLongestFontName) fontName_ += text::fromUnicode(c).value_or('?');
    } else {
        fontName_ = text::trim(fontName_);
        if (!fontName_.empty()) fonts_[fontNumber_] = fontName_;
        fontName_.clear();
    }
}

void Reader::setFont(int number) {
    if (now_.use == Use::kFonts) {
        fontNumber_ = number;
        fontName_.clear();
    } else if (const auto font = fonts_.find(number); font != fonts_.end()) {
        now_.format.font = font->second;
    }
}

void Reader::setColour(int number) {
    const bool known = number >= 0 && number < static_cast<int>(colours_.size());
    now_.format.colour = known ? colours_[number] : kAutomatic;
}

void Reader::setColourPart(int shift, int value) {
    colour_ = (std::max(colour_, 0) & ~(0xFF << shift)) | std::clamp(value, 0, 0xFF) << shift;
}

void Reader::setHidden(bool hidden) {
    if (form_ != Form::kOldCaption) endLink();
    now_.hidden = hidden;
}

void Reader::setProtected(bool on) {
    if (!on || form_ != Form::kOldCaption) endLink();
    now_.caption = on ? paragraph_.runs.size() : kNone;
}

void Reader::setPlain() {
    setHidden(false);
    setProtected(false);
    now_.format = {};
    setFont(defaultFont_);
}

void Reader::setOrdinaryParagraph() {
    now_.alignment = Alignment::kLeft;
    now_.inTable = false;
    now_.spaceBefore = now_.spaceBehind = 0;
}

void Reader::putHidden(char16_t c) {
    switch (c) {
        case kOldMark:
            endLink();
            link_.emplace();
            form_ = Form::kOld;
            break;
        case kTargetMark:
            if (form_ != Form::kOld) {
                endLink();
                link_ = takeCaption();
            }
            link_->target.emplace();
            break;
        case kOldCaptionMark:
            if (form_ != Form::kOld) break;
            form_ = Form::kOldCaption;
            now_.caption = paragraph_.runs.size();
            break;
        case kOldEndMark:
            endLink();
            break;
        default:
            if (c >= 0x20 && isCharacter(c) && link_ && link_->target && form_ != Form::kOldCaption)
                *link_->target += c;
    }
}

// The caption is the protected text; where protection is missing, what was written last.
Run Reader::takeCaption() {
    auto& runs = paragraph_.runs;
    const std::size_t least = std::min(now_.caption, runs.empty() ? 0 : runs.size() - (now_.caption == kNone));
    std::size_t first = runs.size();
    while (first > least && !runs[first - 1].target) --first;
    Run caption{{}, first < runs.size() ? runs[first].format : now_.format, {}};
    for (std::size_t i = first; i < runs.size(); ++i) caption.text += runs[i].text;
    runs.resize(first);
    return caption;
}

void Reader::endLink() {
    if (!link_) return;
    Run link = std::move(*link_);
    link_.reset();
    if (const Form form = std::exchange(form_, Form::kToday); form != Form::kToday) {
        if (!link.target || link.target->find_first_not_of(u' ') == std::u16string::npos) {
            text() += u" [Lost Link] ";
            return;
        }
        std::u16string target = std::move(*link.target);
        if (form == Form::kOldCaption) link = takeCaption();
        link.text.erase(0, link.text.find_first_not_of(u' '));
        if (link.text.empty()) link.text = u"Damage Link ~ Recovered URL";
        link.target = std::move(target);
    }
    paragraph_.runs.push_back(richtext::link(std::move(link.text), std::move(*link.target), std::move(link.format)));
    if (now_.caption != kNone) now_.caption = paragraph_.runs.size();
}

// One sign that is no digit is a bullet. There are no numbered paragraphs, so a number becomes text.
void Reader::endListSign() {
    const std::u16string sign = std::exchange(listSign_, {});
    const std::size_t begin = std::min(sign.find_first_not_of(u" \t"), sign.size());
    const std::size_t end = std::min(sign.find_first_of(u" \t", begin), sign.size());
    if (end - begin > 1 || (end > begin && sign[begin] >= '0' && sign[begin] <= '9')) {
        text().append(sign, begin);
    } else if (end > begin) {
        paragraph_.bullet = true;
    }
}

// What the field is stands in a group that readers may ignore.
void Reader::beginField() {
    field_.clear();
    if (outer_.back().use == Use::kText) now_.use = Use::kField;
}

// The text of a hyperlink is a link's caption: HYPERLINK "target", with each backslash doubled.
void Reader::beginFieldText() {
    const std::size_t begin = field_.find(u'"');
    const std::size_t end = field_.find(u'"', begin + 1);
    const bool leadsElsewhere = field_.find(u'\\') > begin;  // a switch stands before a place in the same document
    const bool isLink =
        field_.find(u"HYPERLINK") < begin && leadsElsewhere && end != std::u16string::npos && end > begin + 1;
    if (!isLink || now_.use != Use::kText) return;
    field_ = field_.substr(begin + 1, end - begin - 1);
    for (std::size_t at = field_.find(u"\\\\"); at != std::u16string::npos; at = field_.find(u"\\\\", at + 1)) {
        field_.erase(at, 1);
    }
    setProtected(true);
    now_.isField = true;
}

void Reader::endFieldText() {
    if (link_ || paragraph_.runs.size() <= now_.caption) return;
    link_ = takeCaption();
    link_->target = std::exchange(field_, {});
    endLink();
}

void Reader::endParagraph(int spaceBehind) {
    if (now_.use != Use::kText) return;
    endLink();
    if (!result_.paragraphs.empty() && !now_.inTable && !paragraph_.runs.empty() && spaceBehind_ >= 0 &&
        spaceBehind_ + now_.spaceBefore > 0) {
        const Paragraph& before = result_.paragraphs.back();
        if (before.cell == 0 && !before.bullet && !before.runs.empty()) result_.paragraphs.emplace_back();
    }
    addParagraph();
    spaceBehind_ = spaceBehind;
}

void Reader::addParagraph() {
    endLink();
    paragraph_.alignment = now_.alignment;
    if (now_.inTable) {
        paragraph_.cell = std::min(cells_ + 1, kMostCells);
        rowBegin_ = std::min(rowBegin_, result_.paragraphs.size());
    } else {
        closeRow();
    }
    result_.paragraphs.push_back(std::exchange(paragraph_, {}));
    if (now_.caption != kNone) now_.caption = 0;
}

void Reader::defineCell(int edge) {
    if (row_.edges.size() <= kMostCells) row_.edges.push_back(edge);
}

void Reader::endCell() {
    if (now_.use != Use::kText) return;
    now_.inTable = true;
    addParagraph();
    ++cells_;
}

void Reader::endRow() {
    if (now_.use != Use::kText) return;
    if (link_ || !paragraph_.runs.empty()) endCell();
    closeRow();
}

// Only now the row is known: some writers define it at its end, and it may have fewer cells than were defined.
void Reader::closeRow() {
    if (rowBegin_ != kNone) {
        const auto edges = std::min<std::size_t>(row_.edges.size(), result_.paragraphs.back().cell + 1);
        Row& row = result_.paragraphs[rowBegin_].row;
        row.edges.assign(row_.edges.begin(), row_.edges.begin() + edges);
        row.centred = row_.centred;
    }
    rowBegin_ = kNone;
    cells_ = 0;
}

}  // namespace
}  // namespace richtext

RichText RichText::fromRtf(std::string_view rtf) {
    const std::size_t begin = std::min(rtf.find_first_not_of(" \t\r\n"), rtf.size());
    if (!rtf.substr(begin).starts_with("{\\rtf")) return fromText(text::toUtf16(rtf));
    return richtext::Reader(rtf.substr(begin)).read();
}
