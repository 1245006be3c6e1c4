#include "platform/docx/Document.h"

#include <algorithm>

#include "platform/Text.h"
#include "platform/docx/FixedParts.h"
#include "platform/zip/ZipArchive.h"

namespace docx {
namespace {

// In twips.
constexpr int kSheetWidth = 11'906, kSheetHeight = 16'838, kMargin = 1'134;
constexpr int kTextWidth = kSheetWidth - 2 * kMargin, kTextHeight = kSheetHeight - 2 * kMargin;
constexpr int kLabelWidth = 2'800, kContentWidth = kTextWidth - kLabelWidth;
constexpr int kRoomInCell = kContentWidth - 240;  // within its margins and lines

// A row that may not break is cut off when it outgrows the sheet, so only short ones are kept whole.
bool isShort(const RichText& text) {
    constexpr int kMostParagraphs = 6, kMostCharacters = 500;
    const auto isInTable = [](const richtext::Paragraph& paragraph) { return paragraph.cell > 0; };
    return std::ssize(text.paragraphs) <= kMostParagraphs && text.length() <= kMostCharacters &&
           std::ranges::none_of(text.paragraphs, isInTable);
}

std::string style(std::string_view name) {
    return markup(R"(<w:pStyle w:val=")", name, R"("/>)");
}

std::string relationship(std::string_view id, std::string_view kind, std::string_view target, bool isOutside = false) {
    return markup(R"(<Relationship Id=")", id,
                  R"(" Type="http://schemas.openxmlformats.org/officeDocument/2006/relationships/)", kind,
                  R"(" Target=")", escaped(target), isOutside ? R"(" TargetMode="External"/>)" : R"("/>)");
}

// With a paragraph first: a document cannot end in a table.
std::string documentEnd() {
    return markup(R"(<w:p><w:pPr><w:spacing w:before="0" w:after="0" w:line="20" w:lineRule="exact"/></w:pPr></w:p>)",
                  R"(<w:sectPr><w:pgSz w:w=")", kSheetWidth, R"(" w:h=")", kSheetHeight, R"("/><w:pgMar w:top=")",
                  kMargin, R"(" w:right=")", kMargin, R"(" w:bottom=")", kMargin, R"(" w:left=")", kMargin,
                  R"(" w:header="0" w:footer="0" w:gutter="0"/></w:sectPr></w:body></w:document>)");
}

}  // namespace

Document::Document() : body_(parts::kDocumentStart) {}

void Document::addTitle(std::string_view text) {
    body_ += plainParagraph(text, style("Title"));
}

void Document::addHeading(int level, std::string_view text) {
    body_ += plainParagraph(text, style(markup("Heading", level)));
}

void Document::addText(const RichText& text) {
    body_ += texts_.of(text, kTextWidth);
}

void Document::addTable(const std::vector<Row>& rows) {
    if (rows.empty()) return;
    body_ += tableStart({kLabelWidth, kContentWidth}, "LabelTable");
    for (const Row& row : rows) addRow(row, &row == &rows.front() && rows.size() > 1);
    body_ += "</w:tbl>";
}

void Document::addRow(const Row& row, bool staysWithNext) {
    body_ += isShort(row.text) ? "<w:tr><w:trPr><w:cantSplit/></w:trPr>" : "<w:tr>";
    body_ += cellStart(kLabelWidth, R"(<w:shd w:val="clear" w:color="auto" w:fill="EEF2F8"/>)");
    body_ += plainParagraph(row.label, style("Label") + (staysWithNext ? "<w:keepNext/>" : ""));
    body_ += markup("</w:tc>", cellStart(kContentWidth));
    if (row.picture) {
        body_ += markup("<w:p>", row.picture->run(++picturesShown_, row.description, kRoomInCell, kTextHeight / 2),
                        "</w:p>");
    }
    body_ += markup(texts_.of(row.text, kRoomInCell), "</w:tc></w:tr>");
}

const Picture* Document::picture(const std::string& path) {
    const auto [known, isNew] = pictures_.try_emplace(files::toMachine(path));
    std::optional<Picture>& picture = known->second;
    if (isNew && (picture = Picture::read(path))) picture->number = static_cast<int>(pictures_.size());
    return picture ? &*picture : nullptr;
}

std::string Document::relationships() const {
    std::string xml = markup(parts::kRelationshipsStart, relationship("styles", "styles", "styles.xml"),
                             relationship("numbering", "numbering", "numbering.xml"));
    for (const auto& [path, picture] : pictures_) {
        if (picture) xml += relationship(picture->relationship(), "image", picture->part());
    }
    std::size_t number = 0;
    for (const std::string& address : texts_.addresses()) {
        xml += relationship(TextMarkup::relationship(++number), "hyperlink", address, true);
    }
    return xml + "</Relationships>";
}

files::Outcome Document::save(const std::string& path, const std::function<void(int percent)>& progress) const {
    const std::string root =
        markup(parts::kRelationshipsStart, relationship("document", "officeDocument", "word/document.xml"),
               "</Relationships>");
    const std::string document = body_ + documentEnd(), related = relationships();
    std::string pictureTypes;
    for (const PictureKind& kind : kPictureKinds) {
        pictureTypes += markup(R"(<Default Extension=")", kind.name, R"(" ContentType="image/)", kind.name, R"("/>)");
    }
    const std::string types = text::replaceAll(parts::kContentTypes, "@pictures@", pictureTypes);
    std::vector<archives::Member> members{
        {"[Content_Types].xml", types},      {"_rels/.rels", root},
        {"word/document.xml", document},     {"word/_rels/document.xml.rels", related},
        {"word/styles.xml", parts::kStyles}, {"word/numbering.xml", parts::kNumbering}};
    for (const auto& [file, picture] : pictures_) {
        if (!picture) continue;
        members.push_back({"word/" + picture->part(), picture->bytes, picture->kind().isPacked});
    }
    return archives::packMembers(members, path, progress);
}

}  // namespace docx
