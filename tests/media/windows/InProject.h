// A project's folders with media files beside them, and what the tests of the media dialogs do with a form.
#pragma once

#include <QImage>
#include <QLabel>

#include "media/MediaSelection.h"
#include "platform/files/Files.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class InProject : public InPlaces {
  protected:
    InProject() {
        EXPECT_TRUE(files::createFolders(project.ImagesUser));
        EXPECT_TRUE(files::createFolders(outside));
    }

    static QString onMachine(const std::string& path) { return QString::fromStdString(files::toMachine(path)); }
    // Both return the path.
    static std::string put(const std::string& path, std::string_view bytes = "ID3 and some bytes") {
        EXPECT_TRUE(files::write(path, bytes));
        return path;
    }
    static std::string put(const std::string& path, const QImage& picture) {
        EXPECT_TRUE(picture.save(onMachine(path)));
        return path;
    }
    static QImage plainPicture(int width, int height) {
        QImage picture(width, height, QImage::Format_RGB32);
        picture.fill(Qt::darkCyan);
        return picture;
    }

    // Whether a label that can be seen holds this text.
    static bool shows(const QWidget& form, const QString& text) {
        return std::ranges::any_of(form.findChildren<QLabel*>(), [&](const QLabel* label) {
            return label->isVisible() && label->text().contains(text);
        });
    }
    static bool isEnabled(const QWidget& form, const QString& caption) { return buttonOf(form, caption)->isEnabled(); }
    // Presses a button that opens another dialog, and works in that.
    static void through(const QWidget& form, const QString& caption, const std::function<void(QWidget&)>& work) {
        inDialog(work);
        press(form, caption);
    }

    ScriptedQuestions user;
    const ProjectFolders project = projectFolders("C:\\Course");
    const PublishFolders working;
    const std::string outside = "C:\\Media\\";
    std::string lastFolder = project.ImagesUser;
    const MediaPlace place{project, working, lastFolder};
};

inline const std::function<void(QWidget&)> kWaysToCancel[] = {
    [](QWidget& form) { press(form, "Cancel"); }, [](QWidget& form) { QTest::keyClick(&form, Qt::Key_Escape); },
    &QWidget::close};
