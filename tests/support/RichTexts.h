// Rich texts to test with: drawn at random, and shown as a line that can be read at a glance.
#pragma once

#include <array>
#include <random>
#include <string>
#include <utility>

#include "platform/Text.h"
#include "platform/rtf/RichText.h"

namespace richtext {

// Values as the program makes them, drawn from a fixed seed.
class Draw {
  public:
    explicit Draw(unsigned seed) : numbers_(seed) {}

    int below(int limit) { return std::uniform_int_distribution<>(0, limit - 1)(numbers_); }

    RichText richText() {
        RichText text;
        text.paragraphs.clear();
        for (int count = 1 + below(5); count > 0; --count) {
            if (below(8) == 0) addRow(text);
            text.paragraphs.push_back(paragraph());
        }
        return text;
    }

    std::u16string characters(int most) {
        constexpr std::u16string_view kAll =
            u"ab Z09\\\\{}'?;-\u00E9\u2019\u20AC\u00A0\u0081\u0080\u4E2D\uFB01\U0001F600";
        std::u16string text;
        for (int count = 1 + below(most); count > 0; --count) text += kAll[below(kAll.size())];
        return text;
    }

  private:
    Paragraph paragraph() {
        Paragraph paragraph;
        paragraph.alignment = static_cast<Alignment>(below(4));
        paragraph.bullet = below(3) == 0;
        for (int count = below(5); count > 0; --count) {
            Run run{characters(8), format(), {}};
            if (below(4) == 0) run = link(below(6) ? run.text : u"", characters(9), run.format);
            const bool likeBefore = !run.target && !paragraph.runs.empty() && !paragraph.runs.back().target &&
                                    paragraph.runs.back().format == run.format;
            if (!likeBefore) paragraph.runs.push_back(run);
        }
        return paragraph;
    }

    void addRow(RichText& text) {
        const int cells = 1 + below(3);
        Row row{{below(100)}, below(2) == 0};
        for (int cell = 1; cell <= cells; ++cell) row.edges.push_back(1000 * cell);
        for (int cell = 1; cell <= cells; ++cell) {
            for (int count = 1 + below(2); count > 0; --count) {
                text.paragraphs.push_back(paragraph());
                text.paragraphs.back().cell = cell;
                text.paragraphs.back().row = std::exchange(row, {});
            }
        }
    }

    Format format() {
        constexpr const char* kFonts[] = {"Arial", "Times New Roman", "Symbol", "Sch\xF6n"};
        constexpr int kColours[] = {kAutomatic, 0, 0xFF, kLinkColour};
        const auto flag = [&] { return below(4) == 0; };
        return {kFonts[below(4)], 16 + below(3), kColours[below(4)],           flag(), flag(),
                flag(),           flag(),        static_cast<Script>(below(3))};
    }

    std::mt19937 numbers_;
};

// The text with its formats in square brackets, to be read at a glance.
inline std::string shown(const RichText& text) {
    std::string result;
    for (const Paragraph& paragraph : text.paragraphs) {
        if (&paragraph != &text.paragraphs.front()) result += " / ";
        if (paragraph.cell > 0) result += "[cell " + std::to_string(paragraph.cell) + "]";
        if (paragraph.bullet) result += "[bullet]";
        result += std::array{"", "[centre]", "[right]", "[justified]"}[static_cast<int>(paragraph.alignment)];
        for (const Run& run : paragraph.runs) {
            const Format& format = run.format;
            std::string look;
            if (format.bold) look += 'b';
            if (format.italic) look += 'i';
            if (format.underline && !run.target) look += 'u';
            if (format.strike) look += 's';
            if (format.script != Script::kNone) look += format.script == Script::kSuper ? '^' : '_';
            if (format.colour != kAutomatic && !run.target) look += " colour " + std::to_string(format.colour);
            if (format.size != 24) look += " size " + std::to_string(format.size);
            if (!look.empty()) result += '[' + look + ']';
            const std::string characters = text::fromUtf16(run.text);
            result += run.target ? '<' + characters + '|' + text::fromUtf16(*run.target) + '>' : characters;
            if (!look.empty()) result += "[]";
        }
    }
    return result;
}

}  // namespace richtext
