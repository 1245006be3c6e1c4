#include "output/RichTextHtml.h"

#include <algorithm>
#include <array>
#include <deque>
#include <optional>
#include <set>
#include <utility>

#include "output/Escapes.h"
#include "output/FontTags.h"
#include "output/HtmlCharacters.h"
#include "output/HtmlText.h"
#include "output/RtfTokens.h"
#include "platform/Text.h"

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
constexpr Tag kCentre{Level::Alignment, "<table width=100%><tr><td align=\"center\">", "</td></tr></table>"};
constexpr Tag kRight{Level::Alignment, "<table width=100%><tr><td align=\"right\">", "</td></tr></table>"};
constexpr Tag kList{Level::List, "<ul>", "</ul>"};
constexpr Tag kItem{Level::Item, "<li>", "</li>"};
constexpr std::string_view kFontEnd = "</font>";

constexpr std::size_t kMostColours = 0x8000;

// HTML counts font sizes from 1 to 8.
int htmlSize(int halfPoints) {
    return std::clamp(halfPoints / 7, 1, 8);
}

std::string fontTag(std::string_view colour) {
    return "<font color=\"" + std::string(colour) + "\">";
}

std::string hexColour(const std::array<int, 3>& parts) {
    constexpr std::string_view kDigits = "0123456789ABCDEF";
    std::string colour = "#";
    for (const int part : parts) {
        const int value = std::clamp(part, 0, 255);
        colour += kDigits[value / 16];
        colour += kDigits[value % 16];
    }
    return colour;
}

// A drive or network path, a web or mail address, or the bare name of a file that the course carries along.
std::string address(const std::string& target) {
    if (target.substr(0, 3).find('\\') != std::string::npos) return "file://" + target;
    if (target.find_first_of("/\\") != std::string::npos || target.find("mailto:") != std::string::npos) return target;
    return "../../included_files/" + target;
}

struct Link {
    enum Part { None, Caption, Target } part = None;
    bool isOld = false;  // in the form of earlier versions: the target comes first
    std::string caption;
    std::string target;

    std::string html() const;
};

std::string Link::html() const {
    const std::string shown = escapes::elementText(
        isOld && text::isBlank(caption) && !text::isBlank(target) ? "Damage Link ~ Recovered URL" : caption);
    if (text::isBlank(target)) return isOld ? shown + " [Lost Link] " : shown;
    return "<span style=\"\"><a target=\"external\" href=\"" + modPage::gWriteOutTagText(address(text::trim(target))) +
           "\">" + shown + "</a></span>";
}

// Walks through the tokens once. Control words change what the next text looks like; text is what writes.
class Converter {
  public:
    Converter(std::string_view rtf, int defaultFontSize, std::string_view defaultColour)
        : tokens_(rtf),
          fontTags_{fontTag(defaultColour.empty() ? "#000000" : defaultColour)},
          defaultSize_(htmlSize(2 * defaultFontSize)) {}

    std::string convert(FinalBreaks finalBreaks);

  private:
    struct Word {
        std::string_view name;
        void (*act)(Converter&, Number);
    };
    static const Word kWords[];

    void handle(const RtfToken& token);

    void write(std::string_view text);
    void writeCode(int code);
    void writeUnicode(int number);
    void writeTradeMark();

    void toggle(const Tag& tag, Number number);
    void endFormats();
    void setColour(int number);
    void updateFontTag();
    void updateTags();

    void breakLine();
    void endParagraph();
    void startItem();

    void startLink();
    void finishLink();

    template <class Use>
    void restOfGroup(Use use);
    void skipGroup();
    void readFonts();
    void readColours();

    RtfTokens tokens_;
    bool groupStarts_ = false;  // the last token began a group
    HtmlText html_;
    TagStack& tags_ = html_.tags;
    Link link_;

    std::set<int> fonts_;               // the numbers of the font table
    std::deque<std::string> fontTags_;  // by colour number; 0 is the default colour
    const int defaultSize_;
    std::optional<int> colour_;
    bool hasFace_ = false;
    bool hasSize_ = false;

    int items_ = 0;
    int highSurrogate_ = 0;
};

// In alphabetical order. A control word that is missing here says nothing to a page.
constexpr Converter::Word Converter::kWords[] = {
    {"'", [](Converter& c, Number code) { c.writeCode(code.value_or(-1)); }},
    {"*", [](Converter& c, Number) { c.skipGroup(); }},
    {"_", [](Converter& c, Number) { c.writeUnicode(0x2011); }},
    {"b", [](Converter& c, Number number) { c.toggle(kBold, number); }},
    {"bullet", [](Converter& c, Number) { c.startItem(); }},
    {"cell", [](Converter& c, Number) { c.endParagraph(); }},
    {"cf", [](Converter& c, Number number) { c.setColour(number.value_or(0)); }},
    {"colortbl", [](Converter& c, Number) { c.readColours(); }},
    {"emdash", [](Converter& c, Number) { c.writeCode(0x97); }},
    {"endash", [](Converter& c, Number) { c.writeCode(0x96); }},
    {"f", [](Converter& c, Number number) { c.hasFace_ |= number && c.fonts_.contains(*number); }},
    {"fonttbl", [](Converter& c, Number) { c.readFonts(); }},
    {"fs", [](Converter& c, Number number) { c.hasSize_ = number && htmlSize(*number) != c.defaultSize_; }},
    {"i", [](Converter& c, Number number) { c.toggle(kItalic, number); }},
    {"info", [](Converter& c, Number) { c.skipGroup(); }},
    {"ldblquote", [](Converter& c, Number) { c.writeCode(0x93); }},
    {"line", [](Converter& c, Number) { c.breakLine(); }},
    {"listoverridetable", [](Converter& c, Number) { c.skipGroup(); }},
    {"listtable", [](Converter& c, Number) { c.skipGroup(); }},
    {"lquote", [](Converter& c, Number) { c.writeCode(0x91); }},
    {"nosupersub", [](Converter& c, Number) { c.tags_.end(kSuper.close), c.tags_.end(kSub.close); }},
    {"par", [](Converter& c, Number) { c.endParagraph(); }},
    {"pard", [](Converter& c, Number) { c.tags_.end(kCentre.close); }},
    {"pict", [](Converter& c, Number) { c.skipGroup(); }},
    {"plain", [](Converter& c, Number) { c.endFormats(); }},
    {"pnlvlblt", [](Converter& c, Number) { c.startItem(); }},
    {"pntext", [](Converter& c, Number) { c.startItem(), c.skipGroup(); }},
    {"pntxta", [](Converter& c, Number) { c.skipGroup(); }},
    {"pntxtb", [](Converter& c, Number) { c.skipGroup(); }},
    {"protect", [](Converter& c, Number number) { number == 0 ? c.finishLink() : c.startLink(); }},
    {"qc", [](Converter& c, Number) { c.tags_.start(kCentre); }},
    {"qj", [](Converter& c, Number) { c.tags_.end(kCentre.close); }},
    {"ql", [](Converter& c, Number) { c.tags_.end(kCentre.close); }},
    {"qr", [](Converter& c, Number) { c.tags_.start(kRight); }},
    {"rdblquote", [](Converter& c, Number) { c.writeCode(0x94); }},
    {"rquote", [](Converter& c, Number) { c.writeCode(0x92); }},
    {"strike", [](Converter& c, Number number) { c.toggle(kStrike, number); }},
    {"stylesheet", [](Converter& c, Number) { c.skipGroup(); }},
    {"sub", [](Converter& c, Number) { c.tags_.end(kSuper.close), c.tags_.start(kSub); }},
    {"super", [](Converter& c, Number) { c.tags_.end(kSub.close), c.tags_.start(kSuper); }},
    {"tab", [](Converter& c, Number) { c.write("\t"); }},
    {"u", [](Converter& c, Number number) { if (number) c.writeUnicode(*number); }},
    {"ul", [](Converter& c, Number number) { c.toggle(kUnderline, number); }},
    {"ulnone", [](Converter& c, Number) { c.tags_.end(kUnderline.close); }},
    // Hidden text ends; all that a page hides is the target of a link.
    {"v", [](Converter& c, Number number) { if (number == 0 && c.link_.part == Link::Target) c.finishLink(); }},
    {"~", [](Converter& c, Number) { c.writeCode(0xA0); }},
};

std::string Converter::convert(FinalBreaks finalBreaks) {
    static_assert(std::ranges::is_sorted(kWords, {}, &Word::name));
    for (RtfToken token; tokens_.next(token);) {
        handle(token);
        groupStarts_ = token.kind == RtfToken::Kind::GroupStart;
    }
    // A link without its end: a target alone is shown as text.
    if (text::isBlank(link_.caption)) std::swap(link_.caption, link_.target);
    finishLink();

    if (finalBreaks == FinalBreaks::Drop) html_.dropBreaks();
    const std::string html = html_.finish();
    return text::isBlank(html) ? "" : "<font class=\"mainText\">" + html + "</font>";
}

void Converter::handle(const RtfToken& token) {
    switch (token.kind) {
        case RtfToken::Kind::Text:
            write(token.text);
            break;
        case RtfToken::Kind::Word: {
            const auto* word = std::ranges::lower_bound(kWords, token.text, {}, &Word::name);
            if (word != std::end(kWords) && word->name == token.text) word->act(*this, token.number);
            break;
        }
        case RtfToken::Kind::GroupStart:
            break;
        case RtfToken::Kind::GroupEnd:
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

void Converter::writeCode(int code) {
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
            write(link_.part == Link::Target ? "&hellip;" : "...");
            break;
        case 0x99:
            writeTradeMark();
            break;
        default:
            write(HexCharToEntity(code));
    }
}

void Converter::writeUnicode(int number) {
    if (number < 0) number += 0x10000;
    if (number >= 0xD800 && number < 0xDC00) {
        highSurrogate_ = number;
        return;
    }
    const int high = std::exchange(highSurrogate_, 0);
    if (high && number >= 0xDC00 && number < 0xE000) number = 0x10000 + (high - 0xD800) * 0x400 + (number - 0xDC00);
    write(UnicodeToEntity(number));
}

void Converter::writeTradeMark() {
    if (link_.part == Link::Target) {
        link_.target += "&trade;";
    } else if (link_.part == Link::Caption) {
        link_.caption += "<sup>TM</sup>";
    } else {
        updateTags();
        html_.writeHtml("<sup>TM</sup>");
    }
}

// --- Looks of characters ---------------------------------------------------------------------------------------------

void Converter::toggle(const Tag& tag, Number number) {
    if (number == 0) {
        tags_.end(tag.close);
    } else {
        tags_.start(tag);
    }
}

void Converter::endFormats() {
    tags_.endCharacterTags();
    colour_.reset();
    hasFace_ = hasSize_ = false;
}

void Converter::setColour(int number) {
    if (number == 0) {
        colour_.reset();
    } else if (number > 0 && number < static_cast<int>(fontTags_.size())) {
        colour_ = number;
        updateFontTag();
    }
}

// A page takes its face and size from the course; where a text has its own, it gets at least a colour.
void Converter::updateFontTag() {
    if (colour_ || hasFace_ || hasSize_) {
        tags_.start({Level::Character, fontTags_[colour_.value_or(0)], kFontEnd});
    } else {
        tags_.end(kFontEnd);
    }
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
    const auto numbered = [this](Tag tag) {
        tag.number = ++items_;
        return tag;
    };
    if (!tags_.has(kList.close) || html_.hasBreaks()) tags_.start(numbered(kList));
    tags_.start(numbered(kItem));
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
    if (!colour_) colour_ = 0;
}

// --- Groups that are no text -----------------------------------------------------------------------------------------

// Hands the words and texts up to the end of this group to `use`. Only the first word of a group says what it is for.
template <class Use>
void Converter::restOfGroup(Use use) {
    if (!groupStarts_) return;
    int depth = 1;
    for (RtfToken token; depth > 0 && tokens_.next(token);) {
        if (token.kind == RtfToken::Kind::GroupStart) {
            ++depth;
        } else if (token.kind == RtfToken::Kind::GroupEnd) {
            --depth;
        } else {
            use(token);
        }
    }
}

void Converter::skipGroup() {
    restOfGroup([](const RtfToken&) {});
}

void Converter::readFonts() {
    restOfGroup([this](const RtfToken& token) {
        if (token.text == "f" && token.number) fonts_.insert(*token.number);
    });
}

void Converter::readColours() {
    std::array<int, 3> colour{};
    bool isAutomatic = true;
    bool isFirst = true;
    bool hasBlack = false;
    const auto endColour = [&] {
        // The course's text colour stands for the first black.
        const bool isBlack = colour == std::array<int, 3>{};
        const bool isDefault = isAutomatic || (isBlack && !std::exchange(hasBlack, true));
        if (!std::exchange(isFirst, false) && fontTags_.size() < kMostColours) {
            fontTags_.push_back(isDefault ? fontTags_[0] : fontTag(hexColour(colour)));
        }
        colour = {};
        isAutomatic = true;
    };
    restOfGroup([&](const RtfToken& token) {
        constexpr std::array<std::string_view, 3> kParts = {"red", "green", "blue"};
        if (token.kind == RtfToken::Kind::Text) {
            for (const char c : token.text) c == ';' ? endColour() : void();
        } else if (const auto part = std::ranges::find(kParts, token.text); part != kParts.end() && token.number) {
            colour[part - kParts.begin()] = *token.number;
            isAutomatic = false;
        }
    });
}

}  // namespace

namespace modRTF2HTML3 {

std::string ConvertRtfToHtml(std::string_view rtf, int defaultFontSize, FinalBreaks finalBreaks,
                             std::string_view defaultColour) {
    return Converter(rtf, defaultFontSize, defaultColour).convert(finalBreaks);
}

}  // namespace modRTF2HTML3

namespace modPage {

std::string gWriteHTML_DoRTFtoHTML(std::string_view rtf, std::string_view defaultColour, FinalBreaks finalBreaks,
                                   FontTags fontTags) {
    const std::string html = modRTF2HTML3::ConvertRtfToHtml(rtf, giDefaultFontSize, finalBreaks, defaultColour);
    return fontTags == FontTags::Clean ? modHTMLParse::clean_fonttags(html, garrColourClasses) : html;
}

}  // namespace modPage
