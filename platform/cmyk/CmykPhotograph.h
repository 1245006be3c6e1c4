// A photograph in the colours of printers: cyan, magenta, yellow and black. Only the profile in its file tells how they
// look on a screen.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class CmykPhotograph {
  public:
    // A path of the machine.
    explicit CmykPhotograph(const std::string& path);
    ~CmykPhotograph();

    // 0 by 0 unless the file is a JPEG in such colours that has a profile and no more pixels than the program shows.
    int width() const;
    int height() const;
    // The next row as sRGB, 0xRRGGBB, from the top. False where the file is damaged. The highest byte stays.
    [[nodiscard]] bool read(std::uint32_t* row);
    // All of it, if no row was read yet, as an ordinary JPEG file in sRGB; "" when that fails. It pauses between the
    // rows.
    std::string asOrdinaryJpeg(const std::function<void()>& pause);

  private:
    struct Decoder;
    std::unique_ptr<Decoder> decoder_;
};
