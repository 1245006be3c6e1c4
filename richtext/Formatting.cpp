// How the selected text looks, and how it is changed.
#include <QTextList>
#include <algorithm>

#include "platform/ui/Colours.h"
#include "richtext/TextView.h"

using richtext::Format;
using richtext::Piece;

std::vector<QTextBlock> TextView::selectedParagraphs() const {
    const QTextCursor cursor = textCursor();
    std::vector<QTextBlock> paragraphs;
    QTextBlock block = document()->findBlock(cursor.selectionStart());
    do {
        paragraphs.push_back(block);
        block = block.next();
    } while (block.isValid() && block.position() < cursor.selectionEnd());
    return paragraphs;
}

std::vector<Format> TextView::selectedFormats() const {
    const QTextCursor cursor = textCursor();
    if (!cursor.hasSelection()) return {richtext::formatOf(currentCharFormat(), *document())};
    std::vector<Format> formats;
    for (const QTextBlock& paragraph : selectedParagraphs()) {
        for (const Piece& piece : richtext::pieces(paragraph)) {
            if (piece.position < cursor.selectionEnd() && piece.end() > cursor.selectionStart()) {
                formats.push_back(richtext::formatOf(piece.format, *document()));
            }
        }
    }
    // Only the end of a paragraph is selected.
    if (formats.empty()) formats.push_back(richtext::formatOf(currentCharFormat(), *document()));
    return formats;
}

std::optional<bool> TextView::commonBullet() const {
    const std::vector<QTextBlock> paragraphs = selectedParagraphs();
    const auto bullets = std::count_if(paragraphs.begin(), paragraphs.end(),
                                       [](const QTextBlock& paragraph) { return paragraph.textList() != nullptr; });
    if (bullets > 0 && bullets < static_cast<int>(paragraphs.size())) return {};
    return bullets > 0;
}

void TextView::changeFormat(const QTextCharFormat& change, Links links) {
    QTextCursor selected = textCursor();
    if (!selected.hasSelection()) return mergeCurrentCharFormat(change);
    selected.beginEditBlock();
    for (const QTextBlock& paragraph : selectedParagraphs()) {
        for (const Piece& piece : richtext::pieces(paragraph)) {
            const bool isSelected = piece.position < selected.selectionEnd() && piece.end() > selected.selectionStart();
            if (!isSelected || (piece.link > 0 && links == Links::Keep)) continue;
            const bool isWhole = piece.link > 0;
            QTextCursor part(document());
            part.setPosition(isWhole ? piece.position : std::max(piece.position, selected.selectionStart()));
            part.setPosition(isWhole ? piece.end() : std::min(piece.end(), selected.selectionEnd()),
                             QTextCursor::KeepAnchor);
            part.mergeCharFormat(change);
        }
    }
    selected.endEditBlock();
}

void TextView::setBold(bool bold) {
    QTextCharFormat change;
    change.setFontWeight(bold ? QFont::Bold : QFont::Normal);
    changeFormat(change, Links::Change);
}

void TextView::setItalic(bool italic) {
    QTextCharFormat change;
    change.setFontItalic(italic);
    changeFormat(change, Links::Change);
}

void TextView::setUnderline(bool underline) {
    QTextCharFormat change;
    change.setFontUnderline(underline);
    changeFormat(change, Links::Keep);
}

void TextView::setColour(int colour) {
    QTextCharFormat change;
    change.setForeground(ui::colour(colour));
    changeFormat(change, Links::Keep);
}

void TextView::setFontName(const QString& name) {
    QTextCharFormat change;
    change.setFontFamilies({name});
    changeFormat(change, Links::Keep);
}

void TextView::setPointSize(double points) {
    QTextCharFormat change;
    change.setFontPointSize(points);
    changeFormat(change, Links::Keep);
}

void TextView::setStandardFont(const QFont& font) {
    const int formerSize = richtext::formatOf({}, *document()).size;
    setFont(font);
    if (document()->isEmpty()) return;
    const Format standard = richtext::formatOf({}, *document());
    RichText text = richtext::read(*document());
    text.changeFormat(0, text.length(), [&](Format& format) {
        format.font = standard.font;
        if (standard.size != formerSize) format.size = standard.size;
    });
    load(text);
    emit edited();
}

void TextView::setBullets(bool bullets) {
    QTextCursor cursor = textCursor();
    cursor.beginEditBlock();
    for (const QTextBlock& paragraph : selectedParagraphs()) richtext::setBullet(paragraph, bullets);
    cursor.endEditBlock();
}
