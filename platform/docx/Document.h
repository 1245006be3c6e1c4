// Writes a Word document (Office Open XML) on A4, in one font and size: headings, rich text, tables, pictures.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/docx/Markup.h"
#include "platform/docx/Picture.h"
#include "platform/files/Files.h"
#include "platform/rtf/RichText.h"

namespace docx {

// A row of a table of two columns: its label, and a text that may stand below a picture.
struct Row {
    std::string label;
    RichText text;
    const Picture* picture = nullptr;  // of the same document
    std::string description;           // of the picture, for those who cannot see it
};

// What is added comes behind all that is there. Plain texts and paths are the program's.
class Document {
  public:
    Document();

    void addTitle(std::string_view text);
    // Level 1 starts a new sheet; level 2 stays with what follows it.
    void addHeading(int level, std::string_view text);
    void addText(const RichText& text);
    void addTable(const std::vector<Row>& rows);

    // Takes a file in, once however often it is asked for. Null for one that cannot be shown.
    const Picture* picture(const std::string& path);

    // An older file stays until the new one is whole.
    files::Outcome save(const std::string& path, const std::function<void(int percent)>& progress) const;

  private:
    void addRow(const Row& row, bool staysWithNext);
    std::string relationships() const;

    std::string body_;
    TextMarkup texts_;
    std::map<std::string, std::optional<Picture>> pictures_;  // by their paths on the machine
    int picturesShown_ = 0;
};

}  // namespace docx
