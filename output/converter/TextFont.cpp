#include "output/converter/TextFont.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "catalogue/Colours.h"
#include "platform/rtf/CodePages.h"

namespace {

constexpr Long kAutomatic = -1;
constexpr Long kBlack = modColour::rgb(0, 0, 0);
constexpr std::size_t kMostColours = 0x8000;

// Sizes are compared in steps, from 1 to 8.
int sizeStep(int halfPoints) {
    return std::clamp(halfPoints / 7, 1, 8);
}

std::string fontTag(std::string_view colour) {
    return "<font color=\"" + std::string(colour) + "\">";
}

int shiftOf(std::string_view word) {
    return word == "red" ? 0 : word == "green" ? 8 : word == "blue" ? 16 : -1;
}

std::vector<Long> colours(RtfTokens& tokens) {
    std::vector<Long> table = {kAutomatic};
    tokens.restOfGroup([&](const RtfToken& token) {
        if (token.kind == RtfToken::Kind::Text) {
            table.resize(table.size() + std::ranges::count(token.text, ';'), kAutomatic);
        } else if (const int shift = shiftOf(token.text); shift >= 0) {
            table.back() = std::max<Long>(table.back(), 0) | std::clamp(token.number.value_or(0), 0, 255) << shift;
        }
    });
    table.pop_back();  // each colour ends in ";"
    return table;
}

}  // namespace

TextFont::TextFont(int defaultSize, std::string_view defaultColour)
    : tags_{fontTag(defaultColour.empty() ? "#000000" : defaultColour)}, defaultSize_(sizeStep(2 * defaultSize)) {}

void TextFont::readFontTable(RtfTokens& tokens) {
    tokens.restOfGroup([this](const RtfToken& token) {
        if (token.text == "f" && token.number) faces_.insert(*token.number);
        if (token.text == "fcharset" && token.number)
            hasOtherSets_ |= CodePages::ofCharacterSet(*token.number) != CodePages::kWestern;
    });
}

void TextFont::readColourTable(RtfTokens& tokens) {
    const std::vector<Long> table = colours(tokens);
    bool hasBlack = false;
    for (std::size_t i = 1; i < table.size() && tags_.size() < kMostColours; ++i) {
        // The first black stands for the text colour of the course.
        const bool isDefault = table[i] == kAutomatic || (table[i] == kBlack && !std::exchange(hasBlack, true));
        tags_.push_back(isDefault ? tags_[0] : fontTag(modColour::gConvertColourSpecVB_HTML(table[i])));
    }
}

void TextFont::setFace(int number) {
    hasFace_ |= faces_.contains(number);
}

void TextFont::setColour(int number) {
    if (number == 0) {
        colour_.reset();
    } else if (number > 0 && number < static_cast<int>(tags_.size())) {
        colour_ = number;
    }
}

void TextFont::setSize(int halfPoints) {
    hasSize_ = sizeStep(halfPoints) != defaultSize_;
}

void TextFont::reset() {
    colour_.reset();
    hasFace_ = hasSize_ = false;
}

void TextFont::keepColour() {
    if (!colour_) colour_ = 0;
}

std::string_view TextFont::MakeFontTag() const {
    return colour_ || hasFace_ || hasSize_ ? std::string_view(tags_[colour_.value_or(0)]) : std::string_view();
}
