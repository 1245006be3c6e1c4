#include "editor/windows/StudioMenus.h"

#include <QMdiSubWindow>

#include "common/FileWarnings.h"
#include "common/LinkedFolders.h"
#include "common/windows/OnlineImages.h"
#include "editor/panels/PageFiles.h"
#include "editor/windows/Frame.h"
#include "editor/windows/MenuCommands.h"
#include "media/pictures/windows/ImageView.h"
#include "media/sound/recording/windows/RecordingDialog.h"
#include "media/video/windows/MovieView.h"

namespace {

void addThisProject(QMenu& studio, const char* caption, ProjectView* window, void (*view)(const std::string& folder)) {
    addCommand(studio, caption, [window, view] {
        const ProjectFolders& folders = window->open().ProjectFolder;
        if (checkNoLinkedFolders(folders, "The files of this project cannot be shown.")) view(folders.ImagesUser);
    })->setEnabled(window != nullptr);
}

// Whichever way the folder was reached, a picture in it may be one of any open project.
void tellOpenProjects(const std::vector<ReplacedPicture>& saved) {
    for (const QMdiSubWindow* around : editor::frame().window()->findChildren<QMdiSubWindow*>()) {
        auto* const window = dynamic_cast<ProjectView*>(around->widget());
        if (!window) continue;
        bool isConcerned = false;
        for (const ReplacedPicture& picture : saved) isConcerned |= pictureWasReplaced(window->open(), picture);
        if (isConcerned) window->showPanel();
    }
}

void addImageStudio(QMenu& mnuTool, ProjectView* window) {
    QMenu& mnuT1 = *mnuTool.addMenu("Image Studio");
    addThisProject(mnuT1, "Image Resize - This Project", window,
                   [](const std::string& folder) { modImageManip::gImageManip_View(folder, tellOpenProjects); });
    addCommand(mnuT1, "Image Resize - Any Image", [] { modImageManip::gImageManip_GetPath(tellOpenProjects); });
    mnuT1.addSeparator();
    addCommand(mnuT1, "Corvane On-line Image Resources", modImageManip::gImageManip_GetResources);
}

void addVideoStudio(QMenu& mnuTool, ProjectView* window) {
    QMenu& mnuT2 = *mnuTool.addMenu("Video Studio");
    addThisProject(mnuT2, "Video Convert to Flash - This Project", window,
                   [](const std::string& folder) { modImageManip::gMovieManip_View(folder); });
    addCommand(mnuT2, "Video Convert to Flash - Any Movie", modImageManip::gMovieManip_GetPath);
    mnuT2.menuAction()->setVisible(false);
}

void addAudioStudio(QMenu& mnuTool, ProjectView* window) {
    QMenu& mnuT3 = *mnuTool.addMenu("Audio Studio");
    addThisProject(mnuT3, "Audio Record/Convert - This Project", window, [](const std::string& folder) {
        if (FileWarnings::succeeded(files::createFolders(folder), "Could not open")) {
            modImageManip::gaudioManip_View(folder);
        }
    });
    addCommand(mnuT3, "Audio Record/Convert - Any Sound", modImageManip::gAudioManip_GetPath);
}

}  // namespace

void addStudios(QMenu& mnuTool, ProjectView* window) {
    addImageStudio(mnuTool, window);
    addVideoStudio(mnuTool, window);
    addAudioStudio(mnuTool, window);
}
