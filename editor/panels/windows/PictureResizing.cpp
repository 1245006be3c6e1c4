#include "editor/panels/windows/PictureResizing.h"

#include "common/LinkedFolders.h"
#include "editor/panels/PageFiles.h"
#include "media/pictures/windows/ImageResize.h"

void resizePicture(OpenProject& open, const std::string& name, DesignSizeRow row, bool showsBoth) {
    if (!checkNoLinkedFolders(open.ProjectFolder, "The picture cannot be resized.")) return;
    const auto saved = modImageManip::gImageManip_View_Single(open.ProjectFolder.ImagesUser, name, row, showsBoth);
    for (const ReplacedPicture& picture : saved) pictureWasReplaced(open, picture);
}
