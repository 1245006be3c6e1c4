#include "tests/support/VisibleText.h"

#include <cctype>
#include <set>
#include <stdexcept>
#include <utility>

namespace {

constexpr char32_t kWindows80[] = {0x20AC, 0,      0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021,
                                   0x02C6, 0x2030, 0x0160, 0x2039, 0x0152, 0,      0x017D, 0,
                                   0,      0x2018, 0x2019, 0x201C, 0x201D, 0x2022, 0x2013, 0x2014,
                                   0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0,      0x017E, 0x0178};

char32_t fromWindows(unsigned char c) {
    return c >= 0x80 && c < 0xA0 ? kWindows80[c - 0x80] : c;
}

bool isSpace(char32_t c) {
    return c == ' ' || c == '\t' || c == '\r' || c == '\n' || c == 0xA0;
}

// Gathers the characters and numbers the items as they get text.
class Collector {
  public:
    void add(char32_t c, VisibleCharacter look, int item) {
        if (isSpace(c)) return gap();
        if (item != 0 && item != lastItem_) ++items_;
        if (item != 0) lastItem_ = item;
        look.character = c;
        look.item = item == 0 ? 0 : items_;
        look.startsWord = std::exchange(gap_, false);
        if (!look.link.empty()) {
            look.underline = false;
            look.colour.clear();
        }
        text.push_back(look);
    }
    void gap() { gap_ = true; }
    VisibleText text;

  private:
    bool gap_ = true;
    int items_ = 0;
    int lastItem_ = 0;
};

// --- RTF -------------------------------------------------------------------------------------------------------------

class RtfReader {
  public:
    RtfReader(std::string_view rtf, const std::string& defaultColour) : rtf_(rtf), default_(defaultColour) {
        look_.colour = defaultColour;
    }

    VisibleText read() {
        while (at_ < rtf_.size()) step();
        return out_.text;
    }

  private:
    void step() {
        const char c = rtf_[at_++];
        if (c == '{') {
            groups_.push_back(look_);
        } else if (c == '}') {
            look_ = groups_.back();
            groups_.pop_back();
        } else if (c == '\\') {
            word();
        } else if (c != '\r' && c != '\n') {
            add(fromWindows(c));
        }
    }

    void word() {
        const char first = rtf_[at_];
        if (first == '\'') {
            code(std::stoi(std::string(rtf_.substr(at_ + 1, 2)), nullptr, 16));
            at_ += 3;
            return;
        }
        if (!std::isalpha(static_cast<unsigned char>(first))) {
            ++at_;
            if (first == '*') return skip();
            return add(first == '~' ? 0xA0 : first);
        }
        std::string name;
        while (std::isalpha(static_cast<unsigned char>(rtf_[at_]))) name += rtf_[at_++];
        std::string digits;
        while (rtf_[at_] == '-' || std::isdigit(static_cast<unsigned char>(rtf_[at_]))) digits += rtf_[at_++];
        const int number = digits.empty() ? 1 : std::stoi(digits);
        if (rtf_[at_] == ' ' || (name == "u" && rtf_[at_] == '?')) ++at_;
        apply(name, number);
    }

    void apply(const std::string& name, int number) {
        if (name == "b") look_.bold = number;
        if (name == "i") look_.italic = number;
        if (name == "ul") look_.underline = number;
        if (name == "ulnone") look_.underline = false;
        if (name == "strike") look_.strike = number;
        if (name == "super") look_.script = '^';
        if (name == "sub") look_.script = '_';
        if (name == "nosupersub") look_.script = ' ';
        if (name == "cf") look_.colour = number == 0 ? default_ : colours_.at(number);
        if (name == "qc") look_.alignment = "center";
        if (name == "qr") look_.alignment = "right";
        if (name == "pard") look_.alignment = "left";
        if (name == "u") unicode(number);
        if (name == "tab" || name == "line" || name == "par") out_.gap();
        if (name == "par") item_ = 0;
        if (name == "pntext") item_ = ++items_, skip();
        if (name == "fonttbl") skip();
        if (name == "colortbl") colours();
        if (name == "protect" && number == 1) captionStart_ = out_.text.size();
        if (name == "protect" && number == 0) endLink();
    }

    void code(int code) {
        if (code == 0x16) {
            inTarget_ = true;
        } else if (code == 0x85 && !inTarget_) {
            for (int i = 0; i < 3; ++i) add('.');
        } else if (code == 0x99 && !inTarget_) {
            const char script = std::exchange(look_.script, '^');
            add('T'), add('M');
            look_.script = script;
        } else {
            add(fromWindows(static_cast<unsigned char>(code)));
        }
    }

    void unicode(int number) {
        if (number < 0) number += 65536;
        if (number >= 0xD800 && number < 0xDC00) {
            high_ = number;
        } else if (number >= 0xDC00 && number < 0xE000) {
            add(0x10000 + ((high_ - 0xD800) << 10) + (number - 0xDC00));
        } else {
            add(number);
        }
    }

    void add(char32_t c) {
        if (inTarget_) {
            target_ += static_cast<char>(c);
        } else {
            out_.add(c, look_, item_);
        }
    }

    void endLink() {
        for (std::size_t i = captionStart_; i < out_.text.size(); ++i) {
            VisibleCharacter& c = out_.text[i];
            c.link = target_;
            c.colour.clear();
            c.underline = false;
        }
        target_.clear();
        inTarget_ = false;
    }

    // Past the end of this group, whose brace counts too.
    void skip() {
        for (int depth = 1; depth > 0; ++at_) depth += rtf_[at_] == '{' ? 1 : rtf_[at_] == '}' ? -1 : 0;
        look_ = groups_.back();
        groups_.pop_back();
    }

    void colours() {
        bool black = false;
        colours_ = {default_};
        for (++at_; rtf_[at_] != '}';) {
            int parts[3];
            int length = 0;
            std::sscanf(rtf_.data() + at_, "\\red%d\\green%d\\blue%d;%n", &parts[0], &parts[1], &parts[2], &length);
            char colour[16];
            std::snprintf(colour, sizeof colour, "#%02X%02X%02X", parts[0], parts[1], parts[2]);
            const bool isBlack = std::string(colour) == "#000000";
            colours_.push_back(isBlack && !black ? default_ : colour);
            black |= isBlack;
            at_ += length;
        }
    }

    std::string_view rtf_;
    std::string default_;
    std::size_t at_ = 0;
    Collector out_;
    VisibleCharacter look_;
    std::vector<VisibleCharacter> groups_;
    std::vector<std::string> colours_;
    int item_ = 0;
    int items_ = 0;
    int high_ = 0;
    std::size_t captionStart_ = 0;
    bool inTarget_ = false;
    std::string target_;
};

// --- HTML ------------------------------------------------------------------------------------------------------------

const std::map<std::string, char32_t> kReferences = {
    {"nbsp", 0xA0},    {"eacute", 0xE9},   {"Uuml", 0xDC},    {"pound", 0xA3},   {"reg", 0xAE},     {"euro", 0x20AC},
    {"lsquo", 0x2018}, {"rsquo", 0x2019},  {"ldquo", 0x201C}, {"rdquo", 0x201D}, {"ndash", 0x2013}, {"mdash", 0x2014},
    {"OElig", 0x0152}, {"hellip", 0x2026}, {"trade", 0x2122}, {"lt", '<'},       {"quot", '"'}};

class HtmlReader {
  public:
    HtmlReader(std::string_view html, const std::string& defaultColour,
               const std::map<std::string, std::string>& classes)
        : html_(html), classes_(classes) {
        look_.colour = defaultColour;
    }

    VisibleText read() {
        while (at_ < html_.size()) {
            if (html_[at_] == '<') {
                const std::size_t end = html_.find('>', at_);
                if (end == std::string_view::npos) throw std::runtime_error("a tag without its end");
                const std::string_view tag = html_.substr(at_ + 1, end - at_ - 1);
                at_ = end + 1;
                tag.starts_with('/') ? close(tag.substr(1)) : open(tag);
            } else {
                out_.add(character(html_, at_), look_, item_);
            }
        }
        if (!open_.empty()) throw std::runtime_error("never closed: " + open_.back().name);
        return out_.text;
    }

  private:
    struct Open {
        std::string name;
        VisibleCharacter look;
        int item;
    };

    void open(std::string_view tag) {
        const std::string name(tag.substr(0, tag.find(' ')));
        const bool inList = !open_.empty() && open_.back().name == "ul";
        if (inList != (name == "li")) throw std::runtime_error("a list holds items and nothing else");
        if (isBlock(name)) out_.gap();
        if (name == "br") return;
        open_.push_back({name, look_, item_});
        if (name == "b") look_.bold = true;
        if (name == "i") look_.italic = true;
        if (name == "u") look_.underline = true;
        if (name == "s") look_.strike = true;
        if (name == "sup") look_.script = '^';
        if (name == "sub") look_.script = '_';
        if (name == "li") item_ = ++items_;
        if (name == "td") look_.alignment = attribute(tag, "align");
        if (name == "a") look_.link = attribute(tag, "href");
        if (name == "font" && !attribute(tag, "color").empty()) look_.colour = attribute(tag, "color");
        if (name == "span") readClasses(attribute(tag, "class") + " ");
        static const std::set<std::string> known = {"b",  "i", "u",     "s",  "sup", "sub",  "ul",
                                                    "li", "a", "table", "tr", "td",  "font", "span"};
        if (!known.contains(name)) throw std::runtime_error("unknown: " + name);
    }

    void close(std::string_view name) {
        if (open_.empty() || open_.back().name != name)
            throw std::runtime_error("closed in the wrong place: " + std::string(name));
        if (isBlock(name)) out_.gap();
        look_ = open_.back().look;
        item_ = open_.back().item;
        open_.pop_back();
    }

    void readClasses(std::string classes) {
        for (std::size_t end; (end = classes.find(' ')) != std::string::npos; classes.erase(0, end + 1)) {
            const std::string name = classes.substr(0, end);
            if (name == "css_bold")
                look_.bold = true;
            else if (name == "css_italic")
                look_.italic = true;
            else if (name == "css_underline")
                look_.underline = true;
            else if (!name.empty())
                look_.colour = classes_.at(name);
        }
    }

    static bool isBlock(std::string_view name) {
        return name == "br" || name == "ul" || name == "li" || name == "table" || name == "td";
    }

    static char32_t character(std::string_view text, std::size_t& at) {
        const std::size_t end = text.find(';', at);
        if (text[at] != '&' || end == std::string_view::npos || end - at > 9) return fromWindows(text[at++]);
        const std::string name(text.substr(at + 1, end - at - 1));
        if (name.starts_with('#')) {
            at = end + 1;
            return std::stoi(name.substr(1));
        }
        const auto known = kReferences.find(name);
        if (known == kReferences.end()) return text[at++];
        at = end + 1;
        return known->second;
    }

    static std::string attribute(std::string_view tag, const std::string& name) {
        const std::size_t start = tag.find(" " + name + "=\"");
        if (start == std::string_view::npos) return "";
        const std::size_t from = start + name.size() + 3;
        const std::string_view raw = tag.substr(from, tag.find('"', from) - from);
        std::string value;
        for (std::size_t at = 0; at < raw.size();) value += static_cast<char>(character(raw, at));
        return value;
    }

    std::string_view html_;
    std::map<std::string, std::string> classes_;
    std::size_t at_ = 0;
    Collector out_;
    VisibleCharacter look_;
    int item_ = 0;
    int items_ = 0;
    std::vector<Open> open_;
};

}  // namespace

std::ostream& operator<<(std::ostream& out, const VisibleCharacter& c) {
    out << (c.character < 0x80 ? std::string(1, static_cast<char>(c.character)) : std::to_string(c.character));
    out << " [" << (c.startsWord ? "word " : "") << (c.bold ? "bold " : "") << (c.italic ? "italic " : "")
        << (c.strike ? "strike " : "") << (c.underline ? "underline " : "") << c.script << ' ' << c.colour << ' '
        << c.alignment;
    if (c.item) out << " item " << c.item;
    if (!c.link.empty()) out << " link " << c.link;
    return out << ']';
}

VisibleText readRtf(std::string_view rtf, const std::string& defaultColour) {
    return RtfReader(rtf, defaultColour).read();
}

VisibleText readHtml(std::string_view html, const std::string& defaultColour,
                     const std::map<std::string, std::string>& colourClasses) {
    return HtmlReader(html, defaultColour, colourClasses).read();
}
