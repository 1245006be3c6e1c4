#include "richtext/HostText.h"

#include <QRegularExpression>
#include <QTextDocument>
#include <algorithm>

#include "richtext/Document.h"

namespace {

constexpr QChar kTargetMark(0x16);
constexpr QChar kNumberMark(0x14);

}  // namespace

HostText::HostText(const QTextDocument& document, LinksAs links) {
    int number = 0;
    for (const QTextBlock& paragraph : richtext::paragraphs(document)) {
        if (!stretches_.empty()) text_ += "\r\n";
        stretches_.push_back({paragraph.position(), 0, length(), 0, 0, 0});
        for (const richtext::Piece& piece : richtext::pieces(paragraph)) {
            const int start = length();
            const auto caption = static_cast<int>(piece.text.size());
            if (piece.link == 0) {
                text_ += piece.text;
            } else if (links == LinksAs::Targets) {
                text_ += piece.text + kTargetMark + piece.target();
            } else {
                text_ += "< " + piece.text + kNumberMark + ' ' + QString::number(number++) + " >";
            }
            const int before = piece.link > 0 && links == LinksAs::Labels ? 2 : 0;
            stretches_.push_back({piece.position, piece.length, start, length() - start, before, caption});
        }
    }
}

int HostText::find(const QString& wanted, int start, int end, int options) const {
    RichText searched;
    searched.paragraphs.clear();
    for (const QString& line : text_.split("\r\n")) {
        searched.paragraphs.push_back({{{line.toStdU16String(), {}, {}}}});
    }
    const std::u16string sought = wanted.toStdU16String();
    for (int at = searched.find(sought, start, end, options); at >= 0;
         at = searched.find(sought, at + 1, end, options)) {
        const bool isHidden = std::any_of(stretches_.begin(), stretches_.end(), [&](const Stretch& stretch) {
            const int first = at - stretch.inText;
            const int last = first + static_cast<int>(sought.size());
            const bool touches = first < stretch.textLength && last > 0;
            if (stretch.caption == 0 && (options & richtext::kSkipTargets)) {
                return touches && stretch.textLength > stretch.captionLength && last > stretch.captionLength;
            }
            return touches && stretch.caption > 0 &&
                   (first < stretch.caption || last > stretch.caption + stretch.captionLength);
        });
        if (!isHidden) return at;
    }
    return -1;
}

const HostText::Stretch& HostText::stretchAt(int Stretch::*begin, int position) const {
    const auto behind = std::upper_bound(stretches_.begin(), stretches_.end(), position,
                                         [=](int at, const Stretch& stretch) { return at < stretch.*begin; });
    return behind == stretches_.begin() ? *behind : *std::prev(behind);
}

std::optional<HostText::InLink> HostText::inLink(int start, int length) const {
    const Stretch& stretch = stretchAt(&Stretch::inText, start);
    if (stretch.textLength == stretch.captionLength) return {};
    const int offset = start - stretch.inText - stretch.caption;
    const int end = offset + length;
    if (offset >= 0 && end > 0 && end <= stretch.captionLength) return {{stretch.inDocument, offset, false}};
    const int target = stretch.captionLength + 1;
    const bool isHidden = stretch.caption == 0 && offset >= target && offset < stretch.textLength;
    if (isHidden && end <= stretch.textLength) return {{stretch.inDocument, offset - target, true}};
    return {};
}

int HostText::toText(int position) const {
    const Stretch& stretch = stretchAt(&Stretch::inDocument, position);
    const int offset = position - stretch.inDocument;
    if (offset <= 0) return stretch.inText;
    return stretch.inText + (offset >= stretch.length ? stretch.textLength : stretch.caption + offset);
}

int HostText::toDocument(int position) const {
    const Stretch& stretch = stretchAt(&Stretch::inText, position);
    const int offset = position - stretch.inText;
    if (offset >= stretch.textLength) return stretch.inDocument + stretch.length;
    return stretch.inDocument + std::clamp(offset - stretch.caption, 0, stretch.captionLength);
}

RichText fromHost(const QString& text, const richtext::Format& format, const QTextDocument& document) {
    static const QRegularExpression kLabel("< ([^\\x14\\r\\n]*)\\x14 (\\d+) >");
    const std::vector<richtext::Piece> links = richtext::links(document);
    RichText result;
    const auto append = [&](const RichText& part) { result.replace(result.length(), 0, part); };
    qsizetype done = 0;
    for (auto each = kLabel.globalMatch(text); each.hasNext();) {
        const QRegularExpressionMatch label = each.next();
        const std::size_t number = label.captured(2).toULong();
        if (number >= links.size()) continue;
        append(RichText::fromText(text.mid(done, label.capturedStart() - done).toStdU16String(), format));
        const auto link =
            richtext::link(label.captured(1).toStdU16String(), links[number].target().toStdU16String(), format);
        append(RichText{{richtext::Paragraph{{link}}}});
        done = label.capturedEnd();
    }
    append(RichText::fromText(text.mid(done).toStdU16String(), format));
    return result;
}
