#include "platform/docx/Markup.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <numeric>

#include "platform/Text.h"
#include "platform/Unicode.h"
#include "platform/files/Files.h"
#include "platform/rtf/LinkTargets.h"

using richtext::Format;
using richtext::Paragraph;
using richtext::Run;

namespace docx {
namespace {

constexpr int kMostColumns = 63;  // of a table, in this format
constexpr int kNarrowestColumn = 400;
constexpr double kLeastContrast = 2;  // to white paper: grey has 4, silver 1.8, yellow 1.1
constexpr std::string_view kEmptyParagraph = "<w:p/>";
// Parts two tables, or ends a cell behind one, and takes next to no room.
constexpr std::string_view kThinParagraph =
    R"(<w:p><w:pPr><w:spacing w:before="0" w:after="0" w:line="60" w:lineRule="exact"/></w:pPr></w:p>)";

// As UTF-8, without the characters that XML refuses or that print nothing.
std::string printable(std::u16string_view text) {
    std::u16string kept;
    for (const char16_t c : text) {
        const bool isControl = c < 0x20 || (c >= 0x7F && c < 0xA0) || c >= 0xFFFE;
        if (c == '\t' || c == '\n') kept += ' ';
        if (!isControl) kept += c;
    }
    return unicode::toUtf8(kept);
}

// The address that a click opens; "" for a target that is no web or mail address.
std::string addressOf(std::u16string_view target) {
    const std::string given = text::trim(printable(target));
    const auto startsWith = [&](std::string_view scheme) { return text::startsWithIgnoringCase(given, scheme); };
    if (!startsWith("http://") && !startsWith("https://") && !startsWith("mailto:")) return {};
    std::string address;
    for (const char byte : given) {
        const bool isAllowed =
            byte > ' ' && byte < 0x7F && std::string_view("\"<>\\^`{|}").find(byte) == std::string::npos;
        char code[4];
        std::snprintf(code, sizeof code, "%%%02X", static_cast<unsigned char>(byte));
        address += isAllowed ? std::string(1, byte) : code;
    }
    return address;
}

// A file by the name or the path that the machine has for it; any other target as it stands.
std::u16string shownTarget(const std::u16string& target) {
    std::string file = richtext::includedFile(target);
    const std::string path = text::fromUtf16(target);
    if (richtext::isFilePath(path) && richtext::isHere(path)) file = files::shown(path);
    return file.empty() ? target : unicode::toUtf16(files::nameToMachine(file));
}

std::string printedColour(int colour) {
    const int red = colour & 0xFF, green = colour >> 8 & 0xFF, blue = colour >> 16 & 0xFF;
    const auto light = [](int part) { return std::pow(part / 255.0, 2.2); };
    const double luminance = 0.2126 * light(red) + 0.7152 * light(green) + 0.0722 * light(blue);
    if (1.05 / (luminance + 0.05) < kLeastContrast) return "000000";
    char digits[7];
    std::snprintf(digits, sizeof digits, "%02X%02X%02X", red, green, blue);
    return digits;
}

// In the order that the format demands.
std::string runProperties(const Format& format) {
    std::string xml;
    if (format.bold) xml += "<w:b/>";
    if (format.italic) xml += "<w:i/>";
    if (format.strike) xml += "<w:strike/>";
    if (format.colour != richtext::kAutomatic)
        xml += markup(R"(<w:color w:val=")", printedColour(format.colour), R"("/>)");
    if (format.underline) xml += R"(<w:u w:val="single"/>)";
    if (format.script == richtext::Script::kSuper) xml += R"(<w:vertAlign w:val="superscript"/>)";
    if (format.script == richtext::Script::kSub) xml += R"(<w:vertAlign w:val="subscript"/>)";
    return xml.empty() ? xml : markup("<w:rPr>", xml, "</w:rPr>");
}

std::string run(std::u16string_view text, const Format& format = {}) {
    constexpr std::string_view kTextStart = R"(<w:t xml:space="preserve">)";
    std::string xml = markup("<w:r>", runProperties(format));
    for (std::size_t tab; (tab = text.find(u'\t')) != text.npos; text.remove_prefix(tab + 1)) {
        xml += markup(kTextStart, escaped(text.substr(0, tab)), "</w:t><w:tab/>");
    }
    return markup(xml, kTextStart, escaped(text), "</w:t></w:r>");
}

// The columns keep their proportions when the table has to shrink.
std::vector<int> columnWidths(const std::vector<int>& edges, int room) {
    std::vector<double> wanted;
    for (std::size_t i = 1; i < edges.size() && i <= kMostColumns; ++i) {
        wanted.push_back(std::clamp<double>(1.0 * edges[i] - edges[i - 1], kNarrowestColumn, room));
    }
    if (wanted.empty()) return {room};
    const double scale = std::min(1.0, room / std::accumulate(wanted.begin(), wanted.end(), 0.0));
    std::vector<int> widths;
    for (const double width : wanted) widths.push_back(static_cast<int>(width * scale));
    return widths;
}

}  // namespace

std::string escaped(std::u16string_view text) {
    std::string xml;
    for (const char byte : printable(text)) {
        constexpr std::array kEntities{"&amp;", "&lt;", "&gt;", "&quot;"};
        if (const std::size_t special = std::string_view("&<>\"").find(byte); special != std::string::npos) {
            xml += kEntities[special];
        } else {
            xml += byte;
        }
    }
    return xml;
}

std::string escaped(std::string_view programText) {
    return escaped(text::toUtf16(programText));
}

std::string plainParagraph(std::string_view programText, std::string_view properties) {
    return markup("<w:p><w:pPr>", properties, "</w:pPr>", run(text::toUtf16(programText)), "</w:p>");
}

std::string tableStart(const std::vector<int>& widths, std::string_view style, bool centred) {
    std::string xml =
        markup(R"(<w:tbl><w:tblPr><w:tblStyle w:val=")", style, R"("/><w:tblW w:w=")",
               std::accumulate(widths.begin(), widths.end(), 0), R"(" w:type="dxa"/>)",
               centred ? R"(<w:jc w:val="center"/>)" : "", R"(<w:tblLayout w:type="fixed"/></w:tblPr><w:tblGrid>)");
    for (const int width : widths) xml += markup(R"(<w:gridCol w:w=")", width, R"("/>)");
    return xml + "</w:tblGrid>";
}

std::string cellStart(int width, std::string_view properties) {
    return markup(R"(<w:tc><w:tcPr><w:tcW w:w=")", width, R"(" w:type="dxa"/>)", properties, "</w:tcPr>");
}

std::string TextMarkup::of(const RichText& text, int width) {
    std::string xml;
    const Paragraphs end = text.paragraphs.end();
    for (Paragraphs next = text.paragraphs.begin(); next != end;) {
        if (next->cell == 0) {
            xml += paragraph(*next++);
        } else {
            xml += table(next, end, width);
            if (next == end || next->cell > 0) xml += kThinParagraph;
        }
    }
    return xml;
}

std::string TextMarkup::link(const Run& given) {
    std::string caption = run(given.text, given.format);
    std::string target = run(u"(" + shownTarget(*given.target) + u")");
    if (std::string address = addressOf(*given.target); !address.empty()) {
        addresses_.push_back(std::move(address));
        std::string& clicked = given.text.empty() ? target : caption;
        clicked = markup(R"(<w:hyperlink r:id=")", relationship(addresses_.size()), R"(">)", clicked, "</w:hyperlink>");
    }
    return given.text.empty() ? target : caption + run(u" ") + target;
}

std::string TextMarkup::paragraph(const Paragraph& given) {
    constexpr std::array kAlignments{"", R"(<w:jc w:val="center"/>)", R"(<w:jc w:val="right"/>)",
                                     R"(<w:jc w:val="both"/>)"};
    const std::string properties =
        markup(given.bullet ? R"(<w:numPr><w:ilvl w:val="0"/><w:numId w:val="1"/></w:numPr>)" : "",
               kAlignments[static_cast<int>(given.alignment)]);
    std::string xml = properties.empty() ? "<w:p>" : markup("<w:p><w:pPr>", properties, "</w:pPr>");
    for (const Run& each : given.runs) xml += each.target ? link(each) : run(each.text, each.format);
    return xml + "</w:p>";
}

// The last cell takes all that is left.
std::string TextMarkup::row(Paragraphs first, Paragraphs end, const std::vector<int>& widths) {
    std::string xml = "<w:tr>";
    for (int column = 1; column <= std::ssize(widths); ++column) {
        std::string content;
        while (first != end && (first->cell <= column || column == std::ssize(widths))) content += paragraph(*first++);
        xml += markup(cellStart(widths[column - 1]), content.empty() ? kEmptyParagraph : content, "</w:tc>");
    }
    return xml + "</w:tr>";
}

// Takes the rows that have the same columns.
std::string TextMarkup::table(Paragraphs& next, Paragraphs end, int width) {
    const richtext::Row& shape = next->row;
    const std::vector<int> widths = columnWidths(shape.edges, width);
    std::string xml = tableStart(widths, "TextTable", shape.centred);
    do {
        const Paragraphs first = next;
        next = std::find_if(first + 1, end,
                            [](const Paragraph& each) { return each.cell == 0 || !each.row.edges.empty(); });
        xml += row(first, next, widths);
    } while (next != end && next->cell > 0 && next->row == shape);
    return xml + "</w:tbl>";
}

}  // namespace docx
