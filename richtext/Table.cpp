#include "richtext/Table.h"

#include "richtext/FernBox.h"

clsRTFtable::clsRTFtable(int columns, int rows)
    : widths(static_cast<std::size_t>(columns), 1600), cells_(static_cast<std::size_t>(columns) * rows) {}

std::string clsRTFtable::toRtf() const {
    std::string rtf = "\\par \\trowd";
    if (isCentered) rtf += "\\trqc";
    int edge = xLeft;
    rtf += "\\trgaph108\\trleft" + std::to_string(edge);
    for (const int width : widths) rtf += "\\cellx" + std::to_string(edge += width);
    rtf += "\\pard";
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        if (i % widths.size() == 0) rtf += "\\intbl";
        rtf += ' ' + cells_[i] + "\\cell";
        if ((i + 1) % widths.size() == 0) rtf += "\\row\r\n";
    }
    return rtf + "\\pard\r\n\\par\r\n";
}

void fernBox::startTable(int cols, int rws) {
    if (cols > 0 && rws > 0) currentTable_.emplace(cols, rws);
}

void fernBox::addcell(int x, int Y, const std::string& str) {
    const bool exists =
        currentTable_ && x >= 1 && x <= currentTable_->Columns() && Y >= 1 && Y <= currentTable_->Rows();
    if (exists && !str.empty()) currentTable_->Cell(Y, x) = str;
}

void fernBox::finishTable() {
    const QTextCursor selection = rtf->textCursor();
    for (const richtext::Piece& link : richtext::links(*rtf->document())) {
        if (link.position < selection.selectionEnd() && link.end() > selection.selectionStart()) return;
    }
    if (currentTable_) setSelRTF("{\\rtf1\\ansi " + currentTable_->toRtf() + "}");
}
