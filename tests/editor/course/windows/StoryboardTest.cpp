// The command Storyboard Export.
#include <gmock/gmock.h>

#include <QDialog>
#include <QLineEdit>
#include <QMdiArea>
#include <QMdiSubWindow>

#include "document/ProjectFile.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "platform/ui/Questions.h"
#include "platform/zip/ZipArchive.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

class StoryboardCommand : public InFrame {
  protected:
    StoryboardCommand() {
        const SampleCourse sample;
        const std::string file = sample.makeFolder().Root + "Sample.qx6";
        files::write(file, writeProject(sample.project)).orThrow();
        modForms::OpenFile(file);
    }
    cvMain& window() { return dynamic_cast<cvMain&>(*frame->findChild<QMdiArea*>()->currentSubWindow()->widget()); }
    void choose() { itemOf(*window().menus().front(), "Storyboard Export").trigger(); }

    ScriptedQuestions user;
};

}  // namespace

TEST_F(StoryboardCommand, WritesUnsavedEditsUnderTheTypedNameAndChangesNothing) {
    Project& project = window().open().project;
    project.arrPageIndex[2].Title = "Not saved yet";
    const Project before = project;
    ui::Asker realDialogs;
    questions::answeredBy(&realDialogs);
    inDialog([](QWidget& dialog) {
        dialog.findChild<QLineEdit*>("fileNameEdit")
            ->setText(QString::fromStdString(files::toMachine("C:\\Courses\\Board")));
        static_cast<QDialog&>(dialog).accept();
    });
    choose();
    questions::answeredBy(&user);

    const std::string document = archives::read("C:\\Courses\\Board.docx", "word/document.xml").value_or("");
    EXPECT_THAT(document, testing::HasSubstr("1.1 Not saved yet"));
    EXPECT_THAT(document, testing::HasSubstr("<w:drawing>"));
    EXPECT_TRUE(project == before);
    EXPECT_EQ(editor::frame().CD().defaultExtension, "");
}

TEST_F(StoryboardCommand, LeavesOtherFilesAlone) {
    files::write("C:\\notes.mydoc", "mine").orThrow();
    user.pick("");
    choose();
    user.pick("C:\\notes.mydoc").expect("Selection not recognised as a valid Word document.");
    choose();
    EXPECT_EQ(files::read("C:\\notes.mydoc"), "mine");
}
