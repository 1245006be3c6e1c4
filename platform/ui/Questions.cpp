#include "platform/ui/Questions.h"

#include <QAbstractItemView>
#include <QComboBox>
#include <QCompleter>
#include <QFileDialog>
#include <QFontDialog>
#include <QFontInfo>
#include <QIntValidator>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMessageBox>
#include <QMimeDatabase>

#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/ui/Application.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"

namespace ui {
namespace {

using questions::Answer;
using questions::Buttons;
using questions::Icon;

constexpr int kLinesShown = 25;

// Runs a dialog with the usual pointer; true when the user confirmed it.
bool run(QDialog& dialog) {
    const bool busy = hasBusyPointer();
    setBusyPointer(false);
    const int result = dialog.exec();
    setBusyPointer(busy);
    return result == QDialog::Accepted;
}

// Where a dialog starts; the user's own folder when the wanted one is gone.
QString startFolder(const std::string& folder) {
    return QString::fromStdString(files::toMachine(files::folderExists(folder) ? folder : "C:\\"));
}

// "Pictures|*.png;*.gif|All|*.*" in Qt's form. The Qt dialog matches patterns in any letter case.
QStringList nameFilters(const std::string& filter) {
    const std::vector<std::string> pieces = text::split(filter, "|");
    QStringList filters;
    for (std::size_t i = 0; i + 1 < pieces.size(); i += 2) {
        QStringList patterns = toQt(pieces[i + 1]).split(';', Qt::SkipEmptyParts);
        for (QString& pattern : patterns) pattern = pattern.trimmed() == "*.*" ? "*" : pattern.trimmed();
        filters += toQt(pieces[i]) + " (" + patterns.join(' ') + ")";
    }
    return filters;
}

// Qt gives its ending only to a name without any point, but "Safety v1.2" has none either, and to that of a folder.
class FileDialog : public QFileDialog {
  public:
    using QFileDialog::QFileDialog;

  protected:
    void accept() override {
        auto* const name = findChild<QLineEdit*>("fileNameEdit");
        const QString typed = name->text();
        QFileInfo folder(directory(), typed);
        const bool isNamed = !typed.isEmpty() && folder.isDir();
        if (!isNamed) folder.setFile(selectedFiles().value(0));  // which knows "~" and the folder that was clicked
        if (folder.isDir()) {
            setDirectory(folder.absoluteFilePath());
            name->completer()->popup()->hide();  // the suggestions would take the next click
            name->setFocus();                    // not on to Cancel, which a blank would press
            if (isNamed || typed.startsWith('~') || acceptMode() == AcceptOpen) name->clear();
            return;
        }
        if (!defaultSuffix().isEmpty() && QMimeDatabase().suffixForFileName(typed).isEmpty()) {
            name->setText(typed + "." + defaultSuffix());
        }
        QFileDialog::accept();
    }
};

std::string pickFile(questions::FileDialog& request, QFileDialog::AcceptMode mode) {
    FileDialog dialog(windowInUse(), toQt(request.title));
    // One dialog on every desktop: those of some desktops tell upper from lower case in patterns.
    dialog.setOption(QFileDialog::DontUseNativeDialog);
    dialog.setOption(QFileDialog::HideNameFilterDetails);
    dialog.setAcceptMode(mode);
    dialog.setFileMode(mode == QFileDialog::AcceptOpen ? QFileDialog::ExistingFile : QFileDialog::AnyFile);
    dialog.setDefaultSuffix(toQt(request.defaultExtension));
    const QStringList filters = nameFilters(request.filter);
    if (!filters.isEmpty()) {
        dialog.setNameFilters(filters);
        dialog.selectNameFilter(filters.value(request.filterIndex - 1, filters.front()));
    }
    dialog.setDirectory(startFolder(request.folder));
    if (!request.fileTitle.empty()) dialog.selectFile(toQt(request.fileTitle));
    if (!run(dialog)) return {};

    request.filterIndex = dialog.findChild<QComboBox*>("fileTypeCombo")->currentIndex() + 1;
    request.fileName = files::fromMachine(dialog.selectedFiles().front().toStdString());
    request.fileTitle = request.fileName.substr(request.fileName.rfind('\\') + 1);
    return request.fileName;
}

}  // namespace

// Qt lets a plain "y" press Yes, and a blank the button that has the keyboard.
bool isTypedAnswer(const QObject* receiver, const QEvent* event) {
    constexpr quint64 kHaste = 1000;  // milliseconds in which nobody goes from typing to reading a question
    constexpr char kChosen[] = "isChosen";
    static quint64 typedAt = 0;
    const auto* const widget = qobject_cast<const QWidget*>(receiver);
    auto* const box = widget ? qobject_cast<QMessageBox*>(widget->window()) : nullptr;
    if (event->type() != QEvent::KeyPress || !box) return false;
    const auto& key = static_cast<const QKeyEvent&>(*event);
    if (key.modifiers() & Qt::AltModifier) return false;
    switch (key.key()) {
        case Qt::Key_Tab:
        case Qt::Key_Backtab:
            box->setProperty(kChosen, true);
            return false;
        case Qt::Key_Space:  // after an arrow key it may belong to a text, too
            return !box->property(kChosen).toBool();
        case Qt::Key_Return:
        case Qt::Key_Enter:
            return typedAt && key.timestamp() - typedAt < kHaste;
        default:
            break;
    }
    if (key.text().isEmpty() || !key.text().front().isPrint()) return false;
    typedAt = key.timestamp();
    box->setProperty(kChosen, false);
    return true;
}

Answer Asker::ask(const questions::Box& box) {
    static const QMap<Buttons, QMessageBox::StandardButtons> buttons = {
        {Buttons::Ok, QMessageBox::Ok},
        {Buttons::OkCancel, QMessageBox::Ok | QMessageBox::Cancel},
        {Buttons::YesNo, QMessageBox::Yes | QMessageBox::No},
        {Buttons::YesNoCancel, QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel}};
    static const QMap<Icon, QMessageBox::Icon> icons = {{Icon::None, QMessageBox::NoIcon},
                                                        {Icon::Information, QMessageBox::Information},
                                                        {Icon::Warning, QMessageBox::Warning},
                                                        {Icon::Error, QMessageBox::Critical}};
    static const QMap<int, Answer> answers = {{QMessageBox::Ok, Answer::Ok},
                                              {QMessageBox::Yes, Answer::Yes},
                                              {QMessageBox::No, Answer::No},
                                              {QMessageBox::Cancel, Answer::Cancel}};
    QMessageBox window(icons[box.icon], box.title.empty() ? QApplication::applicationDisplayName() : toQt(box.title),
                       readable(box.text), buttons[box.buttons], windowInUse());
    window.setTextFormat(Qt::PlainText);
    if (box.noIsDefault) window.setDefaultButton(QMessageBox::No);
    // A long list would push the buttons off the screen.
    const QStringList lines = window.text().split('\n');
    if (lines.size() > kLinesShown) {
        window.setDetailedText(window.text());
        window.setText(lines.mid(0, kLinesShown).join('\n') + "\n...");
    }
    run(window);
    return answers[window.standardButton(window.clickedButton())];
}

std::string Asker::openFile(questions::FileDialog& dialog) {
    return pickFile(dialog, QFileDialog::AcceptOpen);
}

std::string Asker::saveFile(questions::FileDialog& dialog) {
    return pickFile(dialog, QFileDialog::AcceptSave);
}

std::string Asker::pickFolder(const std::string& title, const std::string& start) {
    QFileDialog dialog(windowInUse(), toQt(title), startFolder(start));
    dialog.setOption(QFileDialog::DontUseNativeDialog);
    dialog.setFileMode(QFileDialog::Directory);
    dialog.setOption(QFileDialog::ShowDirsOnly);
    if (!run(dialog)) return {};
    std::string folder = files::fromMachine(dialog.selectedFiles().front().toStdString());
    const bool root = folder.size() <= 3;
    if (!root && folder.ends_with('\\')) folder.pop_back();
    return folder;
}

bool Asker::pickFont(const std::string& title, FontSettings& settings) {
    // In the place of a font that this machine lacks, the list shows another. That is no choice of the user.
    QFont font(QFontInfo(QFont(toQt(settings.stName))).family(), settings.iSize);
    font.setBold(settings.bBold != kFalse);
    font.setItalic(settings.bItalic != kFalse);
    font.setStrikeOut(settings.bStrikethrough != kFalse);
    font.setUnderline(settings.bUnderline != kFalse);
    QFontDialog dialog(font, windowInUse());
    dialog.setOption(QFontDialog::DontUseNativeDialog);
    dialog.setWindowTitle(toQt(title));
    for (QLineEdit* box : dialog.findChildren<QLineEdit*>()) {
        if (qobject_cast<const QIntValidator*>(box->validator())) firstClickSelects(box);  // the size
    }
    const QString shown = dialog.currentFont().family();
    if (!run(dialog)) return false;
    font = dialog.selectedFont();
    if (font.family() != shown) settings.stName = fromQt(font.family());
    settings = {settings.stName,        number::toInteger(font.pointSizeF()),
                flag(font.bold()),      flag(font.italic()),
                flag(font.strikeOut()), flag(font.underline())};
    return true;
}

}  // namespace ui
