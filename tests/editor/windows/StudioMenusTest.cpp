#include <QMdiSubWindow>
#include <QMenuBar>

#include "document/ProjectFile.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "tests/document/SmallCourse.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

class StudioMenus : public InFrame {
  protected:
    // Its one page has a hot spot on the picture "plan.png".
    OpenProject& opened(const std::string& name) {
        const ProjectFolders folders = projectFolders("C:\\Courses\\" + name);
        EXPECT_TRUE(files::createFolders(folders.ImagesUser));
        QImage picture(800, 600, QImage::Format_RGB32);
        picture.fill(Qt::darkCyan);
        EXPECT_TRUE(picture.save(QString::fromStdString(files::toMachine(folders.ImagesUser + "plan.png"))));
        EXPECT_TRUE(files::write(folders.Root + name + ".qx6", writeProject(smallCourse("S1 P1"))));
        modForms::OpenFile(folders.Root + name + ".qx6");
        OpenProject& open = dynamic_cast<cvMain&>(*frame->findChild<QMdiArea*>()->currentSubWindow()->widget()).open();
        open.project.arrCLICKGRAPH = {{2, "", {"plan.png"}}};
        open.project.arrCLICKGRAPHItems = {{1, 1, "rect:8,8,40,40"}};
        return open;
    }
    // Of the Tools menu that the menu bar shows.
    QAction& tool(const QString& caption) const {
        for (const QAction* title : frame->menuBar()->actions()) {
            if (plain(title->text()) == "Tools") return itemOf(*title->menu(), caption);
        }
        throw std::runtime_error("no Tools menu");
    }
    void halveFirstPictureBy(const QString& command) {
        inDialog([](QWidget& view) {
            inDialog([](QWidget& resizer) {
                for (const char* item : {"Resize to 50%", "Save", "Close"}) itemOf(resizer, item).trigger();
            });
            QTest::keyClick(view.focusWidget(), Qt::Key_Return);
            view.close();
        });
        user.expect("The hot spots on plan.png");
        tool(command).trigger();
    }

    ScriptedQuestions user;
};

}  // namespace

TEST_F(StudioMenus, TheFrameHasNoProjectAndTheVideoStudioIsHidden) {
    EXPECT_FALSE(tool("Image Resize - This Project").isEnabled());
    EXPECT_FALSE(tool("Video Convert to Flash - This Project").isEnabled());
    EXPECT_FALSE(tool("Video Studio").isVisible());
    user.pick("C:\\Courses").expect("No Images found in folder.");
    tool("Image Resize - Any Image").trigger();

    const OpenProject& open = opened("A");
    EXPECT_FALSE(tool("Video Studio").isVisible());
    user.pick("C:\\Courses").expect("No Movie files found in folder.");
    tool("Video Convert to Flash - Any Movie").trigger();
    ASSERT_TRUE(files::write(open.ProjectFolder.ImagesUser + "a.avi", ""));
    inDialog([](QWidget& view) {
        EXPECT_EQ(view.windowTitle(), "Movie View");
        view.close();
    });
    tool("Video Convert to Flash - This Project").trigger();
}

TEST_F(StudioMenus, AResizedPictureIsResizedForItsProjectHoweverItWasReached) {
    const OpenProject &behind = opened("A"), &inFront = opened("B");
    const auto spots = [&] {
        return behind.project.arrCLICKGRAPHItems[1].stArea + " " + inFront.project.arrCLICKGRAPHItems[1].stArea;
    };
    halveFirstPictureBy("Image Resize - This Project");
    EXPECT_EQ(spots(), "rect:8,8,40,40 rect:4,4,20,20");

    std::filesystem::create_symlink(files::toMachine(behind.ProjectFolder.ImagesUser), files::toMachine("C:\\Short"));
    user.pick("C:\\Short");
    halveFirstPictureBy("Image Resize - Any Image");
    EXPECT_EQ(spots(), "rect:4,4,20,20 rect:4,4,20,20");
}

TEST_F(StudioMenus, ThisProjectFollowsNoLinkOutOfIt) {
    const std::string images = files::toMachine(opened("A").ProjectFolder.Images) + "/user";
    std::filesystem::rename(images, files::toMachine("C:\\Private"));
    std::filesystem::create_symlink(files::toMachine("C:\\Private"), images);
    user.expect("The files of this project cannot be shown.");
    tool("Image Resize - This Project").trigger();
}
