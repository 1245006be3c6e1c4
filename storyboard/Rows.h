// The rows of one table of the storyboard. Each kind of field has a way in, and an empty field gets no row.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "document/pages/PageImage.h"
#include "platform/docx/Document.h"

namespace storyboard {

inline constexpr std::string_view kUnknown = "<Unknown>";

// Whether a reader would see nothing of it.
bool isBlank(const RichText& text);
bool isBlankText(std::string_view richText);

class Rows {
  public:
    // Pictures come from the folder and go into the document.
    Rows(docx::Document& document, std::string pictureFolder);

    void plain(std::string label, std::string_view text);
    void rich(std::string label, std::string_view richText);
    void rich(std::string label, RichText text);
    // A text with its part of the solution behind it, in bold: "Raise the alarm (correct)".
    void answer(std::string label, std::string_view text, std::string_view solution);
    void file(std::string label, std::string_view name);
    void yesOrNo(std::string label, Integer flag);
    // The words for a stored number.
    template <class Words>
    void choice(std::string label, const Words& words, int stored) {
        plain(std::move(label), wordsFor(words, stored, [](std::string_view each) { return each; }));
    }
    template <class Table, class Row>
    void choice(std::string label, const Table& table, std::string_view Row::*words, int stored) {
        plain(std::move(label), wordsFor(table, stored, [words](const Row& row) { return row.*words; }));
    }

    // A picture above its file's name.
    void picture(std::string label, const std::string& file, const std::string& description = "");
    // The same, followed by its alternative text and effect.
    void picture(std::string label, const PageImage& image);

    const std::vector<docx::Row>& all() const { return rows_; }

  private:
    template <class Table, class Words>
    static std::string_view wordsFor(const Table& table, int stored, Words words) {
        return stored >= 0 && stored < std::ssize(table) ? words(table[stored]) : kUnknown;
    }

    docx::Document& document_;
    std::string pictureFolder_;
    std::vector<docx::Row> rows_;
};

}  // namespace storyboard
