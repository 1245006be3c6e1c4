#include "richtext/Links.h"

#include <QDesktopServices>
#include <QUrl>
#include <algorithm>
#include <array>

#include "platform/files/Files.h"
#include "platform/rtf/LinkTargets.h"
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
    if (target.left(3).contains('\\')) return kFile;  // also below a folder named like a website
    return LinkKind(QString(target).replace("\\", "\\\\"));
}

QString LinkDescription(const QString& target) {
    constexpr std::array kTexts = {
        "Link an Included File: ", "Link a Remote File: ", "Link to webpage: ", "Link to an Email address: "};
    return target.isEmpty() ? QString() : kTexts[kindOf(target)] + shownTarget(target);
}

QString shownTarget(const QString& target) {
    const std::string path = ui::fromQt(target);
    const bool isPath = kindOf(target) <= kFile && ui::toQt(path) == target;
    return isPath ? ui::readable(files::shown(path)) : target;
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
    if (kind != kFile && kind != kIncludedFile) {
        QDesktopServices::openUrl(QUrl::fromUserInput(target));
        return;
    }
    const std::string path = kind == kFile ? ui::fromQt(target) : files::inside(includedFolder, ui::fromQt(target));
    if (!path.empty()) QDesktopServices::openUrl(QUrl(ui::toQt(richtext::fileUrl(path))));
}

}  // namespace Declares
