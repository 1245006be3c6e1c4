#include "richtext/Clipboard.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QRegularExpression>
#include <QTextDocumentFragment>
#include <QTextList>
#include <algorithm>

#include "richtext/Document.h"

namespace clipboard {
namespace {

constexpr const char* kOwn = "application/x-velpane";
constexpr const char* kRtf = "text/rtf";

std::string rtfOf(const QMimeData& data) {
    for (const char* name : {kOwn, kRtf, "application/rtf", "text/richtext"}) {
        if (data.hasFormat(name)) return data.data(name).toStdString();
    }
    return {};
}

// Reads nothing that a page refers to: no picture, no style sheet.
class Page : public QTextDocument {
  protected:
    QVariant loadResource(int, const QUrl&) override { return QByteArray(); }
};

// A line break ends a paragraph, without a space behind it; at the end of one it means nothing.
void breakLines(QTextDocument& page) {
    QTextCursor at(&page);
    while (!(at = page.find(QString(QChar::LineSeparator), at)).isNull()) {
        at.removeSelectedText();
        if (at.atBlockEnd()) continue;
        QTextBlockFormat format = at.blockFormat();
        QTextBlockFormat before = format;
        before.setBottomMargin(0);
        format.setTopMargin(0);
        at.setBlockFormat(before);
        at.insertBlock(format);
    }
}

// There are no numbered paragraphs, so numbers become text.
void writeNumbers(QTextDocument& page) {
    std::vector<std::pair<QTextBlock, QString>> numbers;
    for (QTextBlock block = page.begin(); block.isValid(); block = block.next()) {
        const QTextList* list = block.textList();
        if (list && list->format().style() <= QTextListFormat::ListDecimal) {
            numbers.emplace_back(block, list->itemText(block) + '\t');
        }
    }
    for (const auto& [block, number] : numbers) {
        richtext::setBullet(block, false);
        QTextCursor(block).insertText(number);
    }
}

RichText fromHtml(QString html, const QTextDocument& document) {
    // Browsers protect the blanks between pieces of text.
    static const QRegularExpression kBlank("<span[^<>]*>(\\x{A0}|&nbsp;)</span>");
    html.replace(kBlank, " ");
    Page page;
    page.setDefaultFont(document.defaultFont());
    page.setHtml(html);
    breakLines(page);
    writeNumbers(page);
    richtext::adoptLinks(page);

    // The space between paragraphs becomes an empty one.
    RichText text = richtext::read(page);
    const std::vector<QTextBlock> blocks = richtext::paragraphs(page);
    std::vector<richtext::Paragraph> spaced;
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        const bool apart =
            i > 0 && (blocks[i].blockFormat().topMargin() > 0 || blocks[i - 1].blockFormat().bottomMargin() > 0);
        if (apart && !spaced.back().bullet && !spaced.back().runs.empty() && !text.paragraphs[i].runs.empty()) {
            spaced.emplace_back();
        }
        spaced.push_back(std::move(text.paragraphs[i]));
    }
    text.paragraphs = std::move(spaced);
    return text;
}

}  // namespace

std::unique_ptr<QMimeData> write(const RichText& text, const QTextCursor& selection) {
    auto data = std::make_unique<QMimeData>();
    const QByteArray rtf = QByteArray::fromStdString(text.toRtf());
    data->setData(kOwn, rtf);
    data->setData(kRtf, rtf);
    data->setHtml(QTextDocumentFragment(selection).toHtml());
    data->setText(QString::fromStdU16String(text.visibleText()).replace("\r\n", "\n"));
    return data;
}

std::optional<RichText> read(const QMimeData& data, const QTextDocument& document) {
    const std::string rtf = rtfOf(data);
    if (rtf.empty() && !data.hasHtml()) return {};
    return rtf.empty() ? richtext::inFontOf(fromHtml(data.html(), document), document)
                       : richtext::fromRtf(rtf, document);
}

bool holdsPicture(const QMimeData& data) {
    return data.hasImage() || data.html().contains("<img", Qt::CaseInsensitive) ||
           rtfOf(data).find("{\\pict") != std::string::npos;
}

std::vector<richtext::Link> links() {
    const QMimeData* data = QGuiApplication::clipboard()->mimeData();
    return data && data->hasFormat(kOwn) ? RichText::fromRtf(data->data(kOwn).toStdString()).links()
                                         : std::vector<richtext::Link>();
}

}  // namespace clipboard
