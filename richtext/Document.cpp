#include "richtext/Document.h"

#include <QAbstractTextDocumentLayout>
#include <QTextList>
#include <QTextTable>
#include <algorithm>
#include <array>
#include <cmath>

#include "platform/rtf/LinkTargets.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Form.h"
#include "platform/ui/Text.h"

namespace richtext {
namespace {

constexpr int kLinkNumber = QTextFormat::UserProperty + 1;  // of characters
constexpr int kRowEdges = QTextFormat::UserProperty + 2;    // of tables
constexpr int kGoing = QTextFormat::UserProperty + 3;       // of paragraphs
constexpr int kEmptyLink = QTextFormat::UserObject + 1;
constexpr QChar kBeginningOfCell(0xFDD0);

int newLinkNumber() {
    static int last = 0;
    return ++last;
}

constexpr std::array kAlignments = {Qt::AlignLeft, Qt::AlignHCenter, Qt::AlignRight, Qt::AlignJustify};

class EmptyLink : public QObject, public QTextObjectInterface {
    Q_OBJECT
    Q_INTERFACES(QTextObjectInterface)
  public:
    using QObject::QObject;
    QSizeF intrinsicSize(QTextDocument*, int, const QTextFormat&) override { return {0, 0}; }
    void drawObject(QPainter*, const QRectF&, QTextDocument*, int, const QTextFormat&) override {}
};

QTextTable* tableOf(const QTextBlock& paragraph) {
    return QTextCursor(paragraph).currentTable();
}

// --- Reading -------------------------------------------------------------------------------------------------------

void readCell(Paragraph& paragraph, const QTextBlock& block) {
    const QTextTable* table = tableOf(block);
    if (!table) return;
    const QTextTableCell cell = table->cellAt(block.position());
    paragraph.cell = cell.column() + 1;
    if (cell.column() > 0 || cell.firstPosition() != block.position()) return;
    for (const QVariant& edge : table->format().property(kRowEdges).toList()) {
        paragraph.row.edges.push_back(edge.toInt());
    }
    paragraph.row.centred = table->format().alignment() == Qt::AlignHCenter;
}

Paragraph readParagraph(const QTextBlock& block, const QTextDocument& document) {
    Paragraph paragraph;
    const Qt::Alignment alignment = block.blockFormat().alignment() & Qt::AlignHorizontal_Mask;
    const auto known = std::find(kAlignments.begin(), kAlignments.end(), alignment);
    if (known != kAlignments.end()) paragraph.alignment = static_cast<Alignment>(known - kAlignments.begin());
    paragraph.bullet = block.textList() != nullptr;
    for (const Piece& piece : pieces(block)) {
        const Format format = formatOf(piece.format, document);
        std::vector<Run>& runs = paragraph.runs;
        if (piece.link > 0) {
            runs.push_back(link(piece.text.toStdU16String(), piece.target().toStdU16String(), format));
        } else if (!runs.empty() && !runs.back().target && runs.back().format == format) {
            runs.back().text += piece.text.toStdU16String();
        } else if (!piece.text.isEmpty()) {
            runs.push_back({piece.text.toStdU16String(), format, {}});
        }
    }
    return paragraph;
}

int sizeOf(const QTextCharFormat& format, const QFont& standard) {
    const double points =
        format.hasProperty(QTextFormat::FontPointSize) ? format.fontPointSize() : standard.pointSizeF();
    return std::clamp(static_cast<int>(std::lround(2 * points)), 1, kLargestSize);
}

// --- Writing -------------------------------------------------------------------------------------------------------

void insertRun(QTextCursor& cursor, const Run& run) {
    QTextCharFormat format = characterFormat(run.format);
    if (run.target) {
        format.setAnchor(true);
        format.setAnchorHref(QString::fromStdU16String(*run.target));
        format.setProperty(kLinkNumber, newLinkNumber());
    }
    if (run.target && run.text.empty()) {
        format.setObjectType(kEmptyLink);
        cursor.insertText(QString(QChar::ObjectReplacementCharacter), format);
    } else {
        cursor.insertText(QString::fromStdU16String(run.text), format);
    }
}

void insertRuns(QTextCursor& cursor, const Paragraph& paragraph) {
    for (const Run& run : paragraph.runs) insertRun(cursor, run);
}

void setLayout(QTextCursor& cursor, const Paragraph& paragraph) {
    QTextBlockFormat format;
    if (paragraph.alignment != Alignment::kLeft)
        format.setAlignment(kAlignments[static_cast<int>(paragraph.alignment)]);
    cursor.setBlockFormat(format);
    if (paragraph.bullet) setBullet(cursor.block(), true);
}

QTextTableFormat tableFormat(const Row& row) {
    QTextTableFormat format;
    QVariantList edges;
    QList<QTextLength> widths;
    for (std::size_t i = 0; i < row.edges.size(); ++i) {
        edges.append(row.edges[i]);
        const int width = i == 0 ? 0 : (row.edges[i] - row.edges[i - 1]) / ui::kTwipsPerPixel;
        if (i > 0) widths.append(QTextLength(QTextLength::FixedLength, std::max(width, 1)));
    }
    format.setProperty(kRowEdges, edges);
    format.setColumnWidthConstraints(widths);
    format.setCellSpacing(0);
    format.setCellPadding(4);
    format.setBorder(1);
    format.setBorderCollapse(true);
    if (row.centred) format.setAlignment(Qt::AlignHCenter);
    return format;
}

// Rows of the same measures make one table. Returns the place behind it.
std::size_t insertTable(QTextCursor& cursor, const std::vector<Paragraph>& all, std::size_t first) {
    const auto beginsRow = [&](std::size_t i) {
        return i == first || !all[i].row.edges.empty() || all[i].cell < all[i - 1].cell;
    };
    int rows = 0;
    int columns = 0;
    std::size_t end = first;
    for (; end < all.size() && all[end].cell > 0; ++end) {
        if (!all[end].row.edges.empty() && all[end].row != all[first].row) break;
        rows += beginsRow(end);
        columns = std::max(columns, all[end].cell);
    }
    const QTextTable* table = cursor.insertTable(rows, columns, tableFormat(all[first].row));
    int row = -1;
    for (std::size_t i = first; i < end; ++i) {
        const bool another = !beginsRow(i) && all[i].cell == all[i - 1].cell;
        row += beginsRow(i);
        QTextCursor cell = table->cellAt(row, all[i].cell - 1).lastCursorPosition();
        if (another) cell.insertBlock();
        setLayout(cell, all[i]);
        insertRuns(cell, all[i]);
    }
    cursor.setPosition(table->lastPosition() + 1);
    return end;
}

}  // namespace

std::vector<Piece> pieces(const QTextBlock& paragraph) {
    std::vector<Piece> pieces;
    for (auto each = paragraph.begin(); !each.atEnd(); ++each) {
        const QTextFragment fragment = each.fragment();
        const QTextCharFormat format = fragment.charFormat();
        const int link = format.intProperty(kLinkNumber);
        const QString text = format.objectType() == QTextFormat::NoObject ? fragment.text() : QString();
        if (link > 0 && !pieces.empty() && pieces.back().link == link) {
            pieces.back().text += text;
            pieces.back().length += fragment.length();
        } else {
            pieces.push_back({fragment.position(), fragment.length(), text, format, link});
        }
    }
    return pieces;
}

QTextCursor cursorOver(const Piece& piece, QTextDocument& document) {
    QTextCursor cursor(&document);
    cursor.setPosition(piece.position);
    cursor.setPosition(piece.end(), QTextCursor::KeepAnchor);
    return cursor;
}

bool isOfLink(const QTextCharFormat& format) {
    return format.hasProperty(kLinkNumber);
}

std::vector<Piece> links(const QTextDocument& document) {
    std::vector<Piece> links;
    for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
        for (Piece& piece : pieces(block)) {
            if (piece.link > 0) links.push_back(std::move(piece));
        }
    }
    return links;
}

std::vector<QTextBlock> paragraphs(const QTextDocument& document) {
    std::vector<QTextBlock> paragraphs;
    for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
        const bool standsBeforeTable =
            block.length() == 1 && document.characterAt(block.position()) == kBeginningOfCell && !tableOf(block);
        if (!standsBeforeTable) paragraphs.push_back(block);
    }
    return paragraphs;
}

RichText read(const QTextDocument& document) {
    RichText text;
    text.paragraphs.clear();
    const bool hasTables = !document.rootFrame()->childFrames().isEmpty();
    for (const QTextBlock& block : paragraphs(document)) {
        text.paragraphs.push_back(readParagraph(block, document));
        if (hasTables) readCell(text.paragraphs.back(), block);
    }
    return text;
}

RichText fromRtf(const std::string& rtf, const QTextDocument& document) {
    return inFontOf(RichText::fromRtf(rtf), document);
}

RichText inFontOf(RichText text, const QTextDocument& document) {
    const Format standard = formatOf({}, document);
    text.changeFormat(0, text.length(), [&](Format& format) {
        format.font = standard.font;
        format.size = standard.size;
    });
    return text;
}

// Qt joins typed text to the step before it, unless the document counts as saved in between.
void endUndoStep(QTextDocument& document) {
    document.setModified(false);
}

// Where Undo brings back several lists, Qt would keep lines of the text that goes, and read past its end. But it lays
// out anew what had another format.
void removeSelection(QTextCursor& cursor) {
    const QTextDocument& document = *cursor.document();
    const bool isLong = document.findBlock(cursor.selectionStart()) != document.findBlock(cursor.selectionEnd());
    QTextBlockFormat going;
    going.setProperty(kGoing, true);
    if (isLong) cursor.mergeBlockFormat(going);
    cursor.removeSelectedText();
    if (!isLong) return;
    QTextBlockFormat rest = cursor.blockFormat();
    rest.clearProperty(kGoing);
    cursor.setBlockFormat(rest);
}

void insert(QTextCursor& cursor, const RichText& text) {
    cursor.beginEditBlock();
    removeSelection(cursor);
    // A paragraph that is not empty keeps its layout, and so does what stands behind the cursor.
    const bool keepsFirst = !cursor.atBlockStart();
    const bool keepsLast = !cursor.atBlockEnd();
    const QTextBlockFormat former = cursor.blockFormat();
    const std::vector<Paragraph>& all = text.paragraphs;
    bool inUse = false;  // the paragraph at the cursor holds one of the text already
    for (std::size_t i = 0; i < all.size();) {
        if (all[i].cell > 0) {
            if (inUse && cursor.block().length() == 1) cursor.insertBlock();
            i = insertTable(cursor, all, i);
            inUse = false;
            continue;
        }
        if (inUse) cursor.insertBlock({});  // in no list, which would be slow to leave again
        if (i > 0 || !keepsFirst) setLayout(cursor, all[i]);
        insertRuns(cursor, all[i]);
        inUse = true;
        ++i;
    }
    if (keepsLast) cursor.setBlockFormat(former);
    cursor.endEditBlock();
}

QTextCharFormat characterFormat(const Format& format) {
    QTextCharFormat characters;
    characters.setFontFamilies({ui::toQt(format.font)});
    characters.setFontPointSize(format.size / 2.0);
    if (format.colour != kAutomatic) characters.setForeground(ui::colour(format.colour));
    if (format.bold) characters.setFontWeight(QFont::Bold);
    if (format.italic) characters.setFontItalic(true);
    if (format.underline) characters.setFontUnderline(true);
    if (format.strike) characters.setFontStrikeOut(true);
    if (format.script == Script::kSuper) characters.setVerticalAlignment(QTextCharFormat::AlignSuperScript);
    if (format.script == Script::kSub) characters.setVerticalAlignment(QTextCharFormat::AlignSubScript);
    return characters;
}

Format formatOf(const QTextCharFormat& format, const QTextDocument& document) {
    const QFont standard = document.defaultFont();
    const QStringList families = format.fontFamilies().toStringList();
    Format result;
    result.font = ui::fromQt(families.isEmpty() ? standard.family() : families.front());
    result.size = sizeOf(format, standard);
    if (format.foreground().style() != Qt::NoBrush) result.colour = ui::numberOf(format.foreground().color());
    result.bold = format.fontWeight() >= QFont::DemiBold;
    result.italic = format.fontItalic();
    result.underline = format.fontUnderline();
    result.strike = format.fontStrikeOut();
    if (format.verticalAlignment() == QTextCharFormat::AlignSuperScript) result.script = Script::kSuper;
    if (format.verticalAlignment() == QTextCharFormat::AlignSubScript) result.script = Script::kSub;
    return result;
}

QTextCharFormat unlinked(QTextCharFormat format) {
    if (!isOfLink(format)) return format;
    constexpr int kOfLinks[] = {kLinkNumber,
                                QTextFormat::IsAnchor,
                                QTextFormat::AnchorHref,
                                QTextFormat::ObjectType,
                                QTextFormat::ForegroundBrush,
                                QTextFormat::FontUnderline,
                                QTextFormat::TextUnderlineStyle};
    for (const int property : kOfLinks) format.clearProperty(property);
    return format;
}

void adoptLinks(QTextDocument& page) {
    std::vector<Piece> anchors;
    for (QTextBlock block = page.begin(); block.isValid(); block = block.next()) {
        for (const Piece& piece : pieces(block)) {
            if (!piece.target().isEmpty()) anchors.push_back(piece);
        }
    }
    const Piece* before = nullptr;
    int number = 0;
    for (const Piece& piece : anchors) {
        const bool goesOn = before && before->end() == piece.position && before->target() == piece.target();
        if (!goesOn) number = newLinkNumber();
        QTextCharFormat format = piece.format;
        format.setProperty(kLinkNumber, number);
        const std::u16string target = wholeAddress(piece.target().toStdU16String());
        format.setAnchorHref(QString::fromStdU16String(target));
        // A picture does not come along, and would leave a link that nobody sees.
        const bool isKept =
            !format.isImageFormat() && (goesOn || !piece.text.trimmed().isEmpty()) && isUsableTarget(target);
        if (!format.isImageFormat()) cursorOver(piece, page).setCharFormat(isKept ? format : unlinked(format));
        before = isKept ? &piece : nullptr;
    }
}

void setBullet(const QTextBlock& paragraph, bool bullet) {
    if (bullet == (paragraph.textList() != nullptr)) return;
    QTextCursor cursor(paragraph);
    QTextList* list = paragraph.previous().textList();
    if (!list) list = paragraph.next().textList();
    if (!bullet) {
        QTextBlockFormat format = cursor.blockFormat();
        format.setObjectIndex(-1);
        format.setIndent(0);
        cursor.setBlockFormat(format);
    } else if (list) {
        list->add(paragraph);
    } else {
        cursor.createList(QTextListFormat::ListDisc);
    }
}

void prepare(QTextDocument& document) {
    document.documentLayout()->registerHandler(kEmptyLink, new EmptyLink(&document));
}

}  // namespace richtext

#include "Document.moc"
