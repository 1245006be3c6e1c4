#include "editor/panels/FlashSizes.h"

#include "editor/panels/PageFiles.h"
#include "platform/Numbers.h"

namespace {

int scaled(int value, int times, int over) {
    return number::toLong(static_cast<double>(value) * times / over);
}

}  // namespace

FlashSizes::FlashSizes(int banner, FlashSize movie)
    : movie_(movie), iPageWidth(banner - kPageMargins), iHalfPageWidth(scaled(banner, 1, 2)) {}

std::vector<FlashSizes::Row> FlashSizes::snap() const {
    if (movie_.width <= 0) return {};
    const auto row = [this](const char* change, int width) {
        return Row{change,
                   {width, scaled(movie_.height, width, movie_.width)},
                   std::to_string(scaled(100, width, movie_.width)) + "% of True Size (approx.)"};
    };
    return {row("Full Page", iPageWidth), row("Half Page", iHalfPageWidth)};
}

std::vector<FlashSizes::Row> FlashSizes::percentRows(int step) const {
    std::vector<Row> rows;
    for (int percent = 100 + step; percent > 0 && percent <= 200; percent += step) {
        const FlashSize size{scaled(movie_.width, percent, 100), scaled(movie_.height, percent, 100)};
        const Fit fit = fitOf(size.width);
        rows.push_back({std::to_string(percent) + " Percent", size,
                        fit == Fit::TooBig     ? "Bigger than Page Width"
                        : fit == Fit::TooSmall ? "Less than Half Page Width"
                                               : ""});
    }
    return rows;
}

FlashSizes::Fit FlashSizes::fitOf(int width) const {
    return width > iPageWidth ? Fit::TooBig : width < iHalfPageWidth ? Fit::TooSmall : Fit::Good;
}
