#include <algorithm>
#include <iterator>
#include <unordered_map>
#include <utility>

#include "platform/Text.h"
#include "platform/rtf/CodePages.h"
#include "platform/rtf/LinkTargets.h"
#include "platform/rtf/RichTextBuilder.h"
#include "platform/rtf/RtfTokens.h"

namespace richtext {
namespace {

constexpr std::size_t kDeepest = 500;  // groups inside one another that keep a state of their own
constexpr int kLargestNumber = 1'000'000;

char16_t decoded(char c) {
    return static_cast<char16_t>(text::toUnicode(static_cast<unsigned char>(c)));
}

class Reader {
  public:
    explicit Reader(std::string_view rtf) : tokens_(rtf) {}
    RichText read();

  private:
    // What the text of a group is for.
    enum class Use : char { kText, kDeleted, kNothing, kFonts, kColours, kListSign, kField };

    // Text that stands apart from the running one.
    enum class Aside : char { kNone, kBox, kNote };

    // What a group changes for itself only; the builder has more of it.
    struct State {
        Use use = Use::kText;
        bool isField = false;        // the group holds the text of a field
        Aside aside = Aside::kNone;  // or that of a text box or footnote
        int substitutes = 1;         // characters behind a \u for readers that don't know it
        int codePage = 0;            // of the font; 0 for that of the document
    };
    struct Group {
        State state;
        Builder::State text;
    };

    struct Word {
        int withoutNumber;
        void (*act)(Reader&, int number);
        bool holdsText = false;  // also behind the "*" that lets a reader ignore the group
    };
    static const std::unordered_map<std::string_view, Word>& words();
    template <auto Part>
    static void toggle(Reader& reader, int on) {
        reader.text_.now.format.*Part = on != 0;
    }
    template <Script Value>
    static void script(Reader& reader, int on) {
        reader.text_.now.format.script = on ? Value : Script::kNone;
    }
    template <Script Value>
    static void shift(Reader& reader, int distance) {
        if (distance != 0 || reader.text_.now.format.script == Value) script<Value>(reader, distance);
    }
    template <Alignment Value>
    static void align(Reader& reader, int) {
        reader.text_.now.alignment = Value;
    }
    template <Use Value>
    static void use(Reader& reader, int) {
        reader.now_.use = Value;
    }
    template <void (Builder::*Act)()>
    static void inText(Reader& reader, int) {
        if (reader.now_.use == Use::kText) (reader.text_.*Act)();
    }
    template <char16_t Character>
    static void sign(Reader& reader, int) {
        reader.put(Character);
    }

    void open();
    void close();
    void handle(const RtfToken& word);
    void plain(std::string_view characters);
    void putByte(char byte);
    void put(char16_t c);
    void putUnicode(int code);
    void putInTable(char16_t c);

    void setFont(int number);
    void setColour(int number);
    void setColourPart(int shift, int value);
    void setDeleted(bool deleted);
    void setPlain();
    void setOrdinaryParagraph();

    void endListSign();
    void beginField();
    void beginFieldText();
    void beginAside(Aside aside);
    void endAside(Aside aside);
    void putNoteNumber();

    int codePage() const { return now_.codePage != 0 ? now_.codePage : codePage_; }

    RtfTokens tokens_;
    State now_;
    std::vector<Group> outer_;
    std::size_t deeper_ = 0;
    int toSkip_ = 0;                 // substitutes still to come
    std::optional<Use> beforeStar_;  // right behind a "*"

    std::unordered_map<int, std::string> fonts_;
    std::unordered_map<int, int> fontPages_;
    int codePage_ = CodePages::kWestern;
    CodePages codePages_;
    int defaultFont_ = 0;
    int fontNumber_ = 0;
    std::string fontName_;
    std::vector<int> colours_;
    int colour_ = kAutomatic;
    std::u16string listSign_;
    std::u16string field_;  // what the field at hand is

    Builder text_;
    std::vector<Builder> around_;  // the texts that wait for the end of an aside
    std::vector<Paragraph> notes_;
    int noteNumber_ = 0;
};

const std::unordered_map<std::string_view, Reader::Word>& Reader::words() {
    constexpr Word kUnderline{1, toggle<&Format::underline>};
    constexpr Word kIgnored{0, use<Use::kNothing>};
    constexpr Word kParagraph{0, inText<&Builder::endParagraph>};
    constexpr Word kDeleted{1, [](Reader& r, int on) { r.setDeleted(on != 0); }};
    constexpr Word kAroundText{0, [](Reader&, int) {}, true};
    constexpr Word kBox{0, [](Reader& r, int) { r.beginAside(Aside::kBox); }, true};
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
        {"up", {6, shift<Script::kSuper>}},
        {"dn", {6, shift<Script::kSub>}},
        {"deleted", kDeleted},
        {"mvf", kDeleted},
        {"nosupersub", {0, script<Script::kNone>}},
        {"f", {0, [](Reader& r, int number) { r.setFont(number); }}},
        {"fs", {24, [](Reader& r, int size) { r.text_.now.format.size = std::clamp(size, 1, kLargestSize); }}},
        {"cf", {0, [](Reader& r, int number) { r.setColour(number); }}},
        {"plain", {0, [](Reader& r, int) { r.setPlain(); }}},
        {"v", {1, [](Reader& r, int on) { r.text_.setHidden(on != 0); }}},
        {"protect", {1, [](Reader& r, int on) { r.text_.setProtected(on != 0); }}},

        {"par", kParagraph},
        {"\r", kParagraph},
        {"\n", kParagraph},
        {"sect", kParagraph},
        {"nestcell", kParagraph},
        {"line", {0, inText<&Builder::endLine>}},
        {"pard", {0, [](Reader& r, int) { r.setOrdinaryParagraph(); }}},
        {"ql", {0, align<Alignment::kLeft>}},
        {"qc", {0, align<Alignment::kCentre>}},
        {"qr", {0, align<Alignment::kRight>}},
        {"qj", {0, align<Alignment::kJustified>}},
        {"sb", {0, [](Reader& r, int space) { r.text_.now.spaceBefore = std::max(space, 0); }}},
        {"sa", {0, [](Reader& r, int space) { r.text_.now.spaceBehind = std::max(space, 0); }}},

        {"trowd", {0, [](Reader& r, int) { r.text_.defineRow(); }}},
        {"trqc", {0, [](Reader& r, int) { r.text_.centreRow(); }}},
        {"trleft", {0, [](Reader& r, int edge) { r.text_.setRowEdge(edge); }}},
        {"cellx", {0, [](Reader& r, int edge) { r.text_.defineCell(edge); }}},
        {"intbl", {0, [](Reader& r, int) { r.text_.now.inTable = true; }}},
        {"cell", {0, inText<&Builder::endCell>}},
        {"row", {0, inText<&Builder::endRow>}},

        {"u", {0, [](Reader& r, int code) { r.putUnicode(code); }}},
        {"uc", {1, [](Reader& r, int count) { r.now_.substitutes = std::max(count, 0); }}},
        {"~", {0, sign<0xA0>}},
        {"_", {0, sign<0x2011>}},
        {"\t", {0, sign<u'\t'>}},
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

        {"ansicpg", {CodePages::kWestern, [](Reader& r, int page) { r.codePage_ = page; }}},
        {"fcharset", {0, [](Reader& r, int set) { r.fontPages_[r.fontNumber_] = CodePages::ofCharacterSet(set); }}},
        {"deff", {0, [](Reader& r, int number) { r.defaultFont_ = number; }}},
        {"fonttbl", {0, use<Use::kFonts>}},
        {"colortbl", {0, use<Use::kColours>}},
        {"red", {0, [](Reader& r, int value) { r.setColourPart(0, value); }}},
        {"green", {0, [](Reader& r, int value) { r.setColourPart(8, value); }}},
        {"blue", {0, [](Reader& r, int value) { r.setColourPart(16, value); }}},
        {"pntext", {0, use<Use::kListSign>}},
        {"listtext", {0, use<Use::kListSign>}},
        {"bin", {0, [](Reader& r, int count) { r.tokens_.skip(std::max(count, 0)); }}},

        {"fldinst", {0, [](Reader& r, int) { r.beginField(); }, true}},
        {"fldrslt", {0, [](Reader& r, int) { r.beginFieldText(); }, true}},
        {"footnote", {0, [](Reader& r, int) { r.beginAside(Aside::kNote); }, true}},
        {"chftn", {0, [](Reader& r, int) { r.putNoteNumber(); }}},
        {"shp", kAroundText},
        {"shpgrp", kAroundText},
        {"shpinst", kAroundText},
        {"do", kAroundText},
        {"shptxt", kBox},
        {"dptxbxtext", kBox},

        {"*", {0, [](Reader& r, int) { r.beforeStar_ = std::exchange(r.now_.use, Use::kNothing); }}},
        {"sp", kIgnored},
        {"shprslt", kIgnored},  // the shape once more, for older readers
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
    for (RtfToken token; tokens_.next(token);) {
        switch (token.kind) {
            case RtfToken::Kind::GroupStart:
                open();
                break;
            case RtfToken::Kind::GroupEnd:
                close();
                break;
            case RtfToken::Kind::Text:
                plain(token.text);
                break;
            default:
                handle(token);
        }
        if (outer_.empty()) break;
    }
    while (!around_.empty()) endAside(Aside::kBox);
    RichText text = text_.finish();
    std::ranges::move(notes_, std::back_inserter(text.paragraphs));
    return text;
}

void Reader::open() {
    toSkip_ = 0;
    beforeStar_.reset();
    if (outer_.size() < kDeepest) {
        outer_.push_back({now_, text_.now});
        now_.isField = false;
        now_.aside = Aside::kNone;
    } else {
        ++deeper_;
    }
}

void Reader::close() {
    toSkip_ = 0;
    beforeStar_.reset();
    if (deeper_ > 0) {
        --deeper_;
        return;
    }
    // The last brace leaves the state as it is, for a last paragraph without a mark.
    if (outer_.size() > 1) {
        const Use ended = now_.use;
        if (now_.isField && !field_.empty()) text_.linkCaption(std::exchange(field_, {}));
        if (now_.aside != Aside::kNone) endAside(now_.aside);
        now_ = outer_.back().state;
        text_.now = std::move(outer_.back().text);
        if (ended == Use::kFonts && now_.use == Use::kText) setFont(defaultFont_);
        if (ended == Use::kListSign && now_.use == Use::kText) endListSign();
    }
    outer_.pop_back();
}

void Reader::handle(const RtfToken& word) {
    if (word.text == "'") {
        if (word.number) putByte(static_cast<char>(*word.number));
        return;
    }
    if (word.kind == RtfToken::Kind::Word) toSkip_ = 0;
    const std::optional<Use> beforeStar = std::exchange(beforeStar_, {});
    if (now_.use == Use::kNothing && !beforeStar && word.text != "bin") return;
    const auto known = words().find(word.text);
    if (known == words().end() || (beforeStar && !known->second.holdsText)) return;
    if (beforeStar) now_.use = *beforeStar;
    const int number = word.number.value_or(known->second.withoutNumber);
    known->second.act(*this, std::clamp(number, -kLargestNumber, kLargestNumber));
}

void Reader::plain(std::string_view characters) {
    if (now_.use == Use::kNothing) return;
    if (now_.use != Use::kText || text_.now.hidden || toSkip_ > 0 || codePage() != CodePages::kWestern) {
        for (const char c : characters) putByte(c);
        return;
    }
    std::u16string& target = text_.text();
    for (const char c : characters) {
        const char16_t unit = static_cast<unsigned char>(c) < 0x80 ? c : decoded(c);
        if (isCharacter(unit)) target += unit;
    }
}

// A substitute counts by its bytes.
void Reader::putByte(char byte) {
    if (toSkip_ > 0 || codePage() == CodePages::kWestern) return put(decoded(byte));
    for (const char16_t c : codePages_.decode(codePage(), byte)) put(c);
}

void Reader::put(char16_t c) {
    if (toSkip_ > 0) {
        --toSkip_;
        return;
    }
    if (now_.use == Use::kText) return text_.put(c);
    if (!isCharacter(c)) return;
    switch (now_.use) {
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
        default:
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
        return;
    }
    if (const auto font = fonts_.find(number); font != fonts_.end()) text_.now.format.font = font->second;
    const auto page = fontPages_.find(number);
    now_.codePage = page == fontPages_.end() ? 0 : page->second;
}

void Reader::setColour(int number) {
    const bool known = number >= 0 && number < static_cast<int>(colours_.size());
    text_.now.format.colour = known ? colours_[number] : kAutomatic;
}

void Reader::setColourPart(int shift, int value) {
    colour_ = (std::max(colour_, 0) & ~(0xFF << shift)) | std::clamp(value, 0, 0xFF) << shift;
}

// What was deleted while changes were tracked is still in the file.
void Reader::setDeleted(bool deleted) {
    if (now_.use == Use::kText || now_.use == Use::kDeleted) now_.use = deleted ? Use::kDeleted : Use::kText;
}

void Reader::setPlain() {
    setDeleted(false);
    text_.setHidden(false);
    text_.setProtected(false);
    text_.now.format = {};
    setFont(defaultFont_);
}

void Reader::setOrdinaryParagraph() {
    text_.now.alignment = Alignment::kLeft;
    text_.now.inTable = false;
    text_.now.spaceBefore = text_.now.spaceBehind = 0;
}

// One sign that is no digit is a bullet. There are no numbered paragraphs, so a number becomes text.
void Reader::endListSign() {
    const std::u16string sign = std::exchange(listSign_, {});
    const std::size_t begin = std::min(sign.find_first_not_of(u" \t"), sign.size());
    const std::size_t end = std::min(sign.find_first_of(u" \t", begin), sign.size());
    if (end - begin > 1 || (end > begin && sign[begin] >= '0' && sign[begin] <= '9')) {
        text_.text().append(sign, begin);
    } else if (end > begin) {
        text_.setBullet();
    }
}

void Reader::beginField() {
    field_.clear();
    now_.use = now_.use == Use::kText ? Use::kField : Use::kNothing;
}

// The text of a hyperlink is a link's caption: HYPERLINK "target", with each backslash doubled.
void Reader::beginFieldText() {
    const std::size_t begin = field_.find(u'"');
    const std::size_t end = field_.find(u'"', begin + 1);
    const bool leadsElsewhere = field_.find(u'\\') > begin;  // a switch stands before a place in the same document
    const bool isLink =
        field_.find(u"HYPERLINK") < begin && leadsElsewhere && end != std::u16string::npos && end > begin + 1;
    if (!isLink || now_.use != Use::kText) return;
    std::u16string target;
    for (std::size_t at = begin + 1; at < end; ++at) {
        if (field_[at] == u'\\' && field_[at + 1] == u'\\') ++at;
        target += field_[at];
    }
    target = wholeAddress(std::move(target));
    if (!isUsableTarget(target)) return;
    field_ = std::move(target);
    text_.setProtected(true);
    now_.isField = true;
}

// An aside has paragraphs of its own, which must not cut the one at hand in two.
void Reader::beginAside(Aside aside) {
    if (now_.use != Use::kText || now_.aside != Aside::kNone || deeper_ > 0) return;
    now_.aside = aside;
    around_.push_back(std::exchange(text_, {}));
    setPlain();
}

// A box follows the paragraph that it hangs on, a footnote the whole text.
void Reader::endAside(Aside aside) {
    std::vector<Paragraph> paragraphs = text_.finish().paragraphs;
    text_ = std::move(around_.back());
    around_.pop_back();
    if (std::ranges::all_of(paragraphs, [](const Paragraph& each) { return each.runs.empty(); })) return;
    std::ranges::move(paragraphs, std::back_inserter(aside == Aside::kNote ? notes_ : text_.following));
}

// It stands in the text, and once more at the start of its footnote.
void Reader::putNoteNumber() {
    if (now_.use != Use::kText) return;
    if (around_.empty()) ++noteNumber_;
    for (const char digit : std::to_string(noteNumber_)) put(digit);
}

}  // namespace
}  // namespace richtext

RichText RichText::fromRtf(std::string_view rtf) {
    const std::size_t begin = std::min(rtf.find_first_not_of(" \t\r\n"), rtf.size());
    if (!rtf.substr(begin).starts_with("{\\rtf")) return fromText(text::toUtf16(rtf));
    return richtext::Reader(rtf.substr(begin)).read();
}
