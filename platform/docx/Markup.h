// Texts and tables in the markup of a Word document. Widths are twips.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/rtf/RichText.h"

namespace docx {

// Texts and numbers, joined as they are.
template <class... Pieces>
std::string markup(const Pieces&... pieces) {
    std::string joined;
    const auto add = [&]<class Piece>(const Piece& piece) {
        if constexpr (std::is_arithmetic_v<Piece>) {
            joined += std::to_string(piece);
        } else {
            joined += piece;
        }
    };
    (add(pieces), ...);
    return joined;
}

// UTF-8 for an element or an attribute. What XML cannot hold falls away; half a surrogate pair reads U+FFFD.
std::string escaped(std::u16string_view text);
std::string escaped(std::string_view programText);

// One paragraph of program text; `properties` is markup.
std::string plainParagraph(std::string_view programText, std::string_view properties);

std::string tableStart(const std::vector<int>& widths, std::string_view style, bool centred = false);
std::string cellStart(int width, std::string_view properties = "");

// Turns the rich texts of one document into markup, and keeps the addresses that their links lead to.
class TextMarkup {
  public:
    // Always ends in a paragraph, as a cell must. Tables are made to fit the width.
    std::string of(const RichText& text, int width);

    // In the order of their numbers, which count from 1.
    const std::vector<std::string>& addresses() const { return addresses_; }
    static std::string relationship(std::size_t number) { return markup("link", number); }

  private:
    using Paragraphs = std::vector<richtext::Paragraph>::const_iterator;

    std::string link(const richtext::Run& run);
    std::string paragraph(const richtext::Paragraph& paragraph);
    std::string row(Paragraphs first, Paragraphs end, const std::vector<int>& widths);
    std::string table(Paragraphs& next, Paragraphs end, int width);

    std::vector<std::string> addresses_;
};

}  // namespace docx
