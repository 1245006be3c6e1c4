#include "output/converter/RichTextHtml.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "common/Reporter.h"
#include "output/Escapes.h"
#include "output/converter/FontTags.h"
#include "output/converter/HtmlCharacters.h"
#include "output/converter/HtmlText.h"
#include "output/converter/TextFont.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/rtf/CodePages.h"
#include "platform/rtf/LinkTargets.h"
#include "platform/rtf/RichText.h"
#include "platform/rtf/RtfTokens.h"

namespace {

using Level = TagStack::Level;
using Tag = TagStack::Tag;
using Number = std::optional<int>;

constexpr Tag kBold{Level::Character, "<b>", "</b>"};
constexpr Tag kItalic{Level::Character, "<i>", "</i>"};
constexpr Tag kUnderline{Level::Character, "<u>", "</u>"};
constexpr Tag kStrike{Level::Character, "<s>", "</s>"};
constexpr Tag kSuper{Level::Character, "<sup>", "</sup>"};
constexpr Tag kSub{Level::Character, "<sub>", "</sub>"};
// These two end alike, so the one takes the place of the other.
constexpr Tag kCentre{Level::Alignment, "<table width=100%><tr><td align=\"center\">", "</td></tr></table>"};
constexpr Tag kRight{Level::Alignment, "<table width=100%><tr><td align=\"right\">", "</td></tr></table>"};
constexpr Tag kList{Level::List, "<ul>", "</ul>"};
constexpr Tag kItem{Level::Item, "<li>", "</li>"};
constexpr std::string_view kFontEnd = "</font>";
constexpr std::string_view kTradeMark = "<sup>TM</sup>";

// A link is read in parts: caption and target are complete only at its end.
struct Link {
    enum Part { None, Caption, Target } part = None;
    bool isOld = false;  // in the form of earlier versions, where the target comes first
    std::string caption;
    std::string target;
    std::string path;  // the target without character references, as a program path holds it

    std::string address() const;
    std::string html() const;
};

// A drive or network path, a web or mail address, or the bare name of a file that the course carries along.
std::string Link::address() const {
    const std::string name = text::trim(target);
    if (richtext::isFilePath(name)) {
        const std::string file = text::trim(path);
        return richtext::isHere(file) ? richtext::fileUrl(file) : richtext::foreignFileUrl(file);
    }
    if (richtext::isIncludedFile(name)) return "../../included_files/" + escapes::fileAddress(path);
    return text::startsWithIgnoringCase(name, "www.") ? "http://" + name : name;  // as earlier versions pasted it
}

std::string Link::html() const {
    const std::string shown = escapes::elementText(caption);
    if (text::isBlank(target)) return isOld ? shown + " [Lost Link] " : shown;
    return "<span style=\"\"><a target=\"external\" href=\"" + modPage::gWriteOutTagText(address()) + "\">" +
           (isOld && text::isBlank(shown) ? "Damage Link ~ Recovered URL" : shown) + "</a></span>";
}

constexpr std::string_view kBetweenLines = " \r\n";

std::string_view trimmed(std::string_view rtf) {
    rtf.remove_prefix(std::min(rtf.find_first_not_of(kBetweenLines), rtf.size()));
    return rtf.substr(0, rtf.find_last_not_of(kBetweenLines) + 1);
}

// Goes through the tokens once: control words say how the coming text looks, and text is what writes.
class Converter {
  public:
    Converter(std::string_view rtf, int defaultFontSize, std::string_view defaultColour)
        : tokens_(trimmed(rtf), kBetweenLines), font_(defaultFontSize, defaultColour) {}

    std::string convert(FinalBreaks finalBreaks);
    // Whether the text held what only other programs write, and only the reader of rich text understands.
    bool isForeign() const { return foreign_ || font_.hasOtherCharacterSets(); }

  private:
    struct Word {
        std::string_view name;
        void (*act)(Converter&, Number);
    };
    static const Word kWords[];
    static void foreign(Converter& converter, Number number) { converter.foreign_ |= number != 0; }

    void handle(const RtfToken& token);

    void write(std::string_view text);
    void writeText(std::string_view text);
    void writeCode(int code);
    void writeUnicode(int number);
    void writeTarget(char32_t character);
    void skipSubstitute(Number character);
    void writeTradeMark();

    void turn(const Tag& tag, Number on);
    void endFormats();
    void updateFontTag();
    void updateTags();

    void breakLine();
    void endParagraph();
    void startItem();

    void startLink();
    void finishLink();

    RtfTokens tokens_;
    TextFont font_;
    HtmlText html_;
    TagStack& tags_ = html_.tags;
    Link link_;
    int items_ = 0;
    int highSurrogate_ = 0;
    bool foreign_ = false;
};

// In alphabetical order. A control word that is missing here says nothing to a page.
constexpr Converter::Word Converter::kWords[] = {
    {"'", [](Converter& c, Number code) { c.writeCode(code.value_or(-1)); }},
    {"*", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"_", [](Converter& c, Number) { c.writeUnicode(0x2011); }},
    {"ansicpg", [](Converter& c, Number page) { c.foreign_ |= page != CodePages::kWestern; }},
    {"b", [](Converter& c, Number on) { c.turn(kBold, on); }},
    {"bullet", [](Converter& c, Number) { c.startItem(); }},
    {"cell", [](Converter& c, Number) { c.endParagraph(); }},
    {"cf", [](Converter& c, Number colour) { c.font_.setColour(colour.value_or(0)), c.updateFontTag(); }},
    {"chftn", foreign},
    {"colortbl", [](Converter& c, Number) { c.font_.readColourTable(c.tokens_); }},
    {"deleted", foreign},
    {"dn", foreign},
    {"emdash", [](Converter& c, Number) { c.writeCode(0x97); }},
    {"endash", [](Converter& c, Number) { c.writeCode(0x96); }},
    {"f", [](Converter& c, Number face) { c.font_.setFace(face.value_or(-1)); }},
    {"field", foreign},
    {"fonttbl", [](Converter& c, Number) { c.font_.readFontTable(c.tokens_); }},
    {"footnote", foreign},
    {"fs", [](Converter& c, Number size) { c.font_.setSize(size.value_or(0)); }},
    {"i", [](Converter& c, Number on) { c.turn(kItalic, on); }},
    {"info", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"ldblquote", [](Converter& c, Number) { c.writeCode(0x93); }},
    {"line", [](Converter& c, Number) { c.breakLine(); }},
    {"listoverridetable", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"listtable", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"lquote", [](Converter& c, Number) { c.writeCode(0x91); }},
    {"mvf", foreign},
    {"nosupersub", [](Converter& c, Number) { c.turn(kSuper, 0), c.turn(kSub, 0); }},
    {"par", [](Converter& c, Number) { c.endParagraph(); }},
    {"pard", [](Converter& c, Number) { c.turn(kCentre, 0); }},
    {"pict", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"plain", [](Converter& c, Number) { c.endFormats(); }},
    {"pnlvlblt", [](Converter& c, Number) { c.startItem(); }},
    {"pntext", [](Converter& c, Number) { c.startItem(), c.tokens_.skipGroup(); }},
    {"pntxta", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"pntxtb", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"protect", [](Converter& c, Number on) { on == 0 ? c.finishLink() : c.startLink(); }},
    {"qc", [](Converter& c, Number) { c.turn(kCentre, 1); }},
    {"qj", [](Converter& c, Number) { c.turn(kCentre, 0); }},
    {"ql", [](Converter& c, Number) { c.turn(kCentre, 0); }},
    {"qr", [](Converter& c, Number) { c.turn(kRight, 1); }},
    {"rdblquote", [](Converter& c, Number) { c.writeCode(0x94); }},
    {"rquote", [](Converter& c, Number) { c.writeCode(0x92); }},
    {"shp", foreign},
    {"strike", [](Converter& c, Number on) { c.turn(kStrike, on); }},
    {"stylesheet", [](Converter& c, Number) { c.tokens_.skipGroup(); }},
    {"sub", [](Converter& c, Number) { c.turn(kSuper, 0), c.turn(kSub, 1); }},
    {"super", [](Converter& c, Number) { c.turn(kSub, 0), c.turn(kSuper, 1); }},
    {"tab", [](Converter& c, Number) { c.write("\t"); }},
    {"u", [](Converter& c, Number character) { c.writeUnicode(character.value_or(0)), c.skipSubstitute(character); }},
    {"ul", [](Converter& c, Number on) { c.turn(kUnderline, on); }},
    {"ulnone", [](Converter& c, Number) { c.turn(kUnderline, 0); }},
    {"up", foreign},
    {"v", [](Converter& c, Number hidden) { if (hidden == 0 && c.link_.part == Link::Target) c.finishLink(); }},
    {"~", [](Converter& c, Number) { c.writeCode(0xA0); }},
};

std::string Converter::convert(FinalBreaks finalBreaks) {
    for (RtfToken token; tokens_.next(token);) handle(token);
    // A link without its end: a target alone is shown as text.
    if (text::isBlank(link_.caption)) std::swap(link_.caption, link_.target);
    finishLink();

    if (finalBreaks == FinalBreaks::Drop) html_.dropBreaks();
    std::string html = html_.finish();
    if (text::isBlank(html)) return "";
    return std::move(html.insert(0, "<font class=\"mainText\">").append(kFontEnd));
}

void Converter::handle(const RtfToken& token) {
    static_assert(std::ranges::is_sorted(kWords, {}, &Word::name));
    if (token.kind == RtfToken::Kind::Text) {
        writeText(token.text);
    } else if (token.kind == RtfToken::Kind::Word || token.kind == RtfToken::Kind::Sign) {
        const auto* word = std::ranges::lower_bound(kWords, token.text, {}, &Word::name);
        if (word != std::end(kWords) && word->name == token.text) word->act(*this, token.number);
    } else if (token.kind == RtfToken::Kind::GroupEnd) {
        if (link_.part == Link::Target) finishLink();
        endFormats();
    }
}

// --- Text ------------------------------------------------------------------------------------------------------------

void Converter::write(std::string_view text) {
    if (link_.part == Link::Caption) {
        link_.caption += text;
    } else if (link_.part == Link::Target) {
        link_.target += text;
    } else {
        updateTags();
        html_.write(text);
    }
}

void Converter::writeText(std::string_view text) {
    if (link_.part != Link::Target) return write(text);
    link_.path += text;
    // Browsers read "&reg_id=5" as a character reference. Some designers typed "&amp;".
    write(text::replaceAll(text::replaceAll(text, "&amp;", "&"), "&", "&amp;"));
}

// Four codes are marks of links. A link: \protect, caption, 16, target, \protect0.
// One of earlier versions: 10, 16, target, 17, \protect, caption, \protect0, 11.
void Converter::writeCode(int code) {
    if (link_.part == Link::Target && code >= ' ') {
        return writeTarget(text::toUnicode(static_cast<unsigned char>(code)));
    }
    switch (code) {
        case 0x10:
            if (tokens_.follows("\\'16")) startLink(), link_.isOld = true;
            break;
        case 0x11:
            if (link_.isOld) finishLink();
            break;
        case 0x16:
            if (link_.part == Link::Caption) link_.part = Link::Target;
            break;
        case 0x17:
            if (link_.part == Link::Target) link_.part = Link::Caption;
            break;
        case 0x85:
            write("...");
            break;
        case 0x99:
            writeTradeMark();
            break;
        default:
            write(HexCharToEntity(code));
    }
}

// Characters beyond 65,535 come in two halves, and those from 32,768 on as negative numbers.
void Converter::writeUnicode(int number) {
    if (number < 0) number += 0x10000;
    if (number >= 0xD800 && number < 0xDC00) {
        highSurrogate_ = number;
        return;
    }
    const int high = std::exchange(highSurrogate_, 0);
    if (high && number >= 0xDC00 && number < 0xE000) number = 0x10000 + (high - 0xD800) * 0x400 + (number - 0xDC00);
    if (link_.part == Link::Target && number >= ' ' && number <= 0x10FFFF) return writeTarget(number);
    write(UnicodeToEntity(number));
}

// Browsers read the letters behind the "?" of an address in the encoding of its page, which may lack them.
void Converter::writeTarget(char32_t character) {
    if (character < 0x80) return writeText(std::string(1, static_cast<char>(character)));
    std::string utf8;
    text::appendUtf8(utf8, character);
    link_.path += files::nameFromMachine(utf8);
    write(escapes::percentCodes(utf8));
}

// For readers that do not know the number.
void Converter::skipSubstitute(Number character) {
    if (character && !tokens_.endedInBlank() && tokens_.follows("?")) tokens_.skip(1);
}

void Converter::writeTradeMark() {
    if (link_.part == Link::None) {
        updateTags();
        html_.writeHtml(kTradeMark);
    } else {
        write(kTradeMark);
    }
}

// --- Looks -----------------------------------------------------------------------------------------------------------

void Converter::turn(const Tag& tag, Number on) {
    if (on == 0) {
        tags_.end(tag.close);
    } else {
        tags_.start(tag);
    }
}

void Converter::endFormats() {
    tags_.endCharacterTags();
    font_.reset();
}

void Converter::updateFontTag() {
    const std::string_view open = font_.MakeFontTag();
    turn({Level::Character, open, kFontEnd}, !open.empty());
}

void Converter::updateTags() {
    if (!tags_.has(kItem.close)) tags_.end(kList.close);
    updateFontTag();
}

// --- Paragraphs ------------------------------------------------------------------------------------------------------

void Converter::breakLine() {
    if (link_.part == Link::Caption) {
        link_.caption += "<br>";
    } else {
        html_.breakLine();
    }
}

void Converter::endParagraph() {
    if (link_.part == Link::Caption) return breakLine();
    if (link_.part == Link::Target) finishLink();
    if (!tags_.isWritten(kItem.close)) breakLine();
    tags_.end(kItem.close);
    html_.startParagraph();
}

void Converter::startItem() {
    if (tags_.has(kItem.close) && !tags_.isWritten(kItem.close)) return;
    const auto startNew = [this](Tag tag) {
        tag.number = ++items_;
        tags_.start(tag);
    };
    if (!tags_.has(kList.close) || html_.hasBreaks()) startNew(kList);
    startNew(kItem);
}

// --- Links -----------------------------------------------------------------------------------------------------------

void Converter::startLink() {
    if (link_.part == Link::Target && !link_.isOld) finishLink();
    link_.part = Link::Caption;
}

void Converter::finishLink() {
    const Link link = std::exchange(link_, {});
    if (link.part == Link::None) return;
    updateTags();
    html_.writeHtml(link.html());
    font_.keepColour();
}

}  // namespace

namespace modRTF2HTML3 {

std::string ConvertRtfToHtml(std::string_view rtf, int defaultFontSize, FinalBreaks finalBreaks,
                             std::string_view defaultColour) {
    Converter converter(rtf, defaultFontSize, defaultColour);
    std::string html = converter.convert(finalBreaks);
    if (!converter.isForeign() || !trimmed(rtf).starts_with("{\\rtf")) return html;
    const std::string ours = RichText::fromRtf(rtf).toRtf();
    return Converter(ours, defaultFontSize, defaultColour).convert(finalBreaks);
}

}  // namespace modRTF2HTML3

namespace modPage {
namespace {

// The words of a text without their looks.
std::string plainHtml(std::string_view rtf) {
    std::string html;
    for (const richtext::Paragraph& paragraph : RichText::fromRtf(rtf).paragraphs) {
        if (!html.empty()) html += "<br>";
        for (const richtext::Run& run : paragraph.runs) html += escapes::elementText(text::fromUtf16(run.text));
    }
    return html;
}

}  // namespace

std::string gWriteHTML_DoRTFtoHTML(std::string_view rtf, std::string_view defaultColour, FinalBreaks finalBreaks,
                                   FontTags fontTags) {
    const auto converted = reported("modPage", "gWriteHTML_DoRTFtoHTML", std::optional<std::string>(), [&] {
        std::string html = modRTF2HTML3::ConvertRtfToHtml(rtf, giDefaultFontSize, finalBreaks, defaultColour);
        if (fontTags == FontTags::Clean) html = modHTMLParse::clean_fonttags(html, garrColourClasses);
        return std::optional(std::move(html));
    });
    return converted ? *converted : plainHtml(rtf);
}

}  // namespace modPage
