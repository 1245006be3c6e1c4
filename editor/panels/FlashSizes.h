// The display sizes that are offered for a Flash movie, and how each fits the page.
#pragma once

#include <string>
#include <vector>

struct FlashSize {
    int width = 0, height = 0;  // pixels

    bool operator==(const FlashSize&) const = default;
};

class FlashSizes {
  public:
    struct Row {
        std::string change;
        FlashSize size;
        std::string notes;
    };
    enum class Fit { Good, TooBig, TooSmall };

    // `banner` is the width of the design's page.
    FlashSizes(int banner, FlashSize movie);

    // To the whole page and to half of it; none for a movie without a width.
    std::vector<Row> snap() const;
    std::vector<Row> shrink() const { return percentRows(-10); }
    std::vector<Row> enlarge() const { return percentRows(10); }
    Fit fitOf(int width) const;

  private:
    std::vector<Row> percentRows(int step) const;

    FlashSize movie_;
    int iPageWidth, iHalfPageWidth;
};
