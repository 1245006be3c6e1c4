#include "richtext/Links.h"

#include <QDesktopServices>
#include <QUrl>
#include <algorithm>
#include <array>

#include "platform/Files.h"
#include "platform/ui/Text.h"

namespace Declares {
namespace {

bool containsAny(const QString& text, std::initializer_list<const char*> parts) {
    return std::any_of(parts.begin(), parts.end(), [&](const char* part) { return text.contains(part); });
}

}  // namespace

int LinkKind(const QString& target) {
    if (containsAny(target, {"www.", "://", "ftp."})) return kWebsite;
    if (containsAny(target, {":\\", "\\\\\\"})) return kFile;
    return target.contains("mailto:") ? kEmail : kIncludedFile;
}

int kindOf(const QString& target) {
    return LinkKind(QString(target).replace("\\", "\\\\"));
}

QString LinkDescription(const QString& target) {
    constexpr std::array kTexts = {
        "Link an Included File: ", "Link a Remote File: ", "Link to webpage: ", "Link to an Email address: "};
    return target.isEmpty() ? QString() : kTexts[kindOf(target)] + target;
}

bool ValidateWebAddress(const QString& text) {
    const QString address = text.trimmed();
    return address.size() >= 3 && !address.contains(' ');
}

bool ValidateEmail(const QString& text) {
    const QString address = text.trimmed();
    const qsizetype at = address.indexOf('@');
    return address.size() >= 3 && at > 0 && at < address.size() - 1;
}

void followLink(const QString& target, const std::string& includedFolder) {
    const int kind = kindOf(target);
    const bool isFile = kind == kFile || kind == kIncludedFile;
    const std::string path =
        files::toMachine(kind == kFile ? ui::fromQt(target) : files::inside(includedFolder, ui::fromQt(target)));
    QDesktopServices::openUrl(isFile ? QUrl::fromLocalFile(QString::fromStdString(path)) : QUrl::fromUserInput(target));
}

}  // namespace Declares
