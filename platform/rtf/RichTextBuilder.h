// Puts rich text together from what the reader of RTF finds: runs, links, paragraphs and tables.
#pragma once

#include "platform/rtf/RichText.h"

namespace richtext {

class Builder {
  public:
    static constexpr std::size_t kNone = static_cast<std::size_t>(-1);

    // How the coming text looks. A group of RTF changes it for itself only.
    struct State {
        Format format;
        bool hidden = false;
        std::size_t caption = kNone;  // where text is protected: the run with which that began
        Alignment alignment = Alignment::kLeft;
        bool inTable = false;
        int spaceBefore = 0;
        int spaceBehind = 0;
    };
    State now;
    std::vector<Paragraph> following;  // they go behind the paragraph at hand, or behind its table

    Builder() { result_.paragraphs.clear(); }
    RichText finish();

    void put(char16_t c);
    // Where the next visible character goes.
    std::u16string& text();

    // --- Links: caption and hidden target, in the form of today or in the older one
    void setHidden(bool hidden);
    void setProtected(bool on);
    // Makes the protected text a link, unless it holds one already.
    void linkCaption(std::u16string target);

    // --- Paragraphs and tables
    void setBullet() { paragraph_.bullet = true; }
    void endParagraph() { finishParagraph(now.spaceBehind); }
    void endLine() { finishParagraph(kNoSpace); }
    void defineRow() { row_ = Row{{0}}; }
    void centreRow() { row_.centred = true; }
    void setRowEdge(int edge) { row_.edges.front() = edge; }
    void defineCell(int edge);
    void endCell();
    void endRow();

  private:
    static constexpr int kNoSpace = -1;  // not even that which the next paragraph wants before it

    void putHidden(char16_t c);
    Run takeCaption();
    void endLink();
    void finishParagraph(int spaceBehind);
    void addParagraph();
    void closeRow();
    void addFollowing();

    RichText result_;
    Paragraph paragraph_;
    int spaceBehind_ = 0;  // the paragraph before

    std::optional<Run> link_;  // whose end has not come yet
    enum class Form : char { kToday, kOld, kOldCaption } form_ = Form::kToday;

    Row row_{{0}};
    std::size_t rowBegin_ = kNone;
    int cells_ = 0;  // of the row at hand
};

}  // namespace richtext
