#include "platform/ui/Text.h"

#include <QToolTip>
#include <QWidget>

#include "platform/Text.h"
#include "platform/files/Files.h"

namespace ui {

QString toQt(std::string_view text) {
    QString result(static_cast<qsizetype>(text.size()), Qt::Uninitialized);
    QChar* next = result.data();
    for (const char character : text) *next++ = QChar(text::toUnicode(static_cast<unsigned char>(character)));
    return result;
}

std::string fromQt(const QString& text) {
    std::string result;
    result.reserve(static_cast<std::size_t>(text.size()));
    for (const uint character : text.normalized(QString::NormalizationForm_C).toUcs4()) {
        result += text::fromUnicode(character).value_or('?');
    }
    return result;
}

QString shownLines(std::string_view text) {
    return toQt(text).replace("\r\n", "\n").replace('\r', '\n');
}

QString readable(std::string_view text) {
    return QString::fromStdString(files::nameToMachine(text)).replace("\r\n", "\n").replace('\r', '\n');
}

std::string typedPath(const QString& typed) {
    std::vector<std::string> names = text::split(text::trim(typed.toStdString()), "\\");
    for (std::string& name : names) name = files::nameFromMachine(name);
    return files::fromShown(text::join(names, "\\"));
}

QString asHint(const QString& text) {
    return text.isEmpty() ? QString() : "<span>" + text.toHtmlEscaped().replace('\n', "<br>") + "</span>";
}

QString admitted(const QString& typed, QWidget* box) {
    QString kept, refused;
    // Accents that come as characters of their own join their letter first.
    for (uint character : typed.normalized(QString::NormalizationForm_C).toUcs4()) {
        // Line ends of other programs.
        if (character == '\v' || character == QChar::LineSeparator || character == QChar::ParagraphSeparator) {
            character = '\n';
        }
        // Spaces of other widths. From U+2007 on most are narrow, as in the French "Oui !", where no line may end.
        if (character > 0xFF && QChar::isSpace(character)) character = character < 0x2007 ? ' ' : 0xA0;
        const bool isControl = character < ' ' || character == 0x7F;
        if (isControl && character != '\t' && character != '\r' && character != '\n') continue;
        const QString one = QString::fromUcs4(reinterpret_cast<const char32_t*>(&character), 1);
        const bool isHeld = text::fromUnicode(character).has_value();
        kept += isHeld ? one : "?";
        if (!isHeld) refused += one;
    }
    if (!refused.isEmpty()) {
        const QString tip =
            QString("This box holds Western European characters only. Left out: %1").arg(refused.left(20));
        QToolTip::showText(box->mapToGlobal(QPoint(0, box->height())), asHint(tip), box);
    }
    return kept;
}

}  // namespace ui
