// Reads the character sets that RTF of other countries names.
#pragma once

#include <iconv.h>

#include <map>
#include <string>

class CodePages {
  public:
    static constexpr int kWestern = 1252;
    // The code page of a font's character set; 0 for one that leaves the choice to its document.
    static int ofCharacterSet(int set);

    CodePages() = default;
    ~CodePages();
    CodePages(const CodePages&) = delete;

    // The character of the next byte; nothing after the first byte of two. A code page that the machine does not know
    // counts as the Western one.
    std::u16string decode(int codePage, char byte);

  private:
    std::map<int, iconv_t> opened_;
    std::string begun_;  // the first bytes of a character
};
