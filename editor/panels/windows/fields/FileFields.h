// The controls for a page's picture, video or Flash file.
#pragma once

#include "document/pages/PageImage.h"
#include "editor/panels/PageFiles.h"
#include "editor/panels/windows/PanelFrame.h"
#include "editor/panels/windows/fields/LinkLabel.h"

// The file's name, with Browse and Reset.
class FileField : public QWidget {
  public:
    // Which stored names show: those of files in the project, any name, or any with its folder.
    enum Shown { IfThere, AnyName, AnyPath };
    FileField(PanelFrame& frame, const Caption& caption, Field<std::string> field, const FileKind& kind,
              Shown shown = IfThere);

    // The file in the project, "" when it is not there.
    const std::string& path() const { return path_; }
    // A link beside the name with the size of that file, hidden while there is none.
    void showDimensions(std::function<std::optional<Dimensions>()> measure, std::function<void()> resize);

  private:
    void loadPictureLabel();
    void useNameInProject();
    void browse();

    Binding& panel_;
    Field<std::string> field_;
    const FileKind& kind_;
    Shown shown_;
    std::optional<std::string> checked_;  // the project's folder and the stored name that `path_` was found for
    std::string path_;
    QLineEdit lbl_picFrame_file;
    std::optional<Dimensions> dimensions_;  // that are shown
    LinkLabel lblDimensions;
    QPushButton browse_{"Browse"}, reset_{"Reset"};
};

struct PictureFrame {
    DesignSizeRow row;  // what the picture is resized for
    bool hasEffect = true;
    bool showsBoth = false;  // the resizer offers a half and a full page
    // A wider picture gets a warning. That of a drag item is made narrower when it is published, so it is judged like
    // that of a question.
    std::function<int()> recommendedWidth = [] { return garrDesignSizes[SIZE_QUESTION].iHalfWidth; };
};
// The file with its dimensions, its text alternative and its effect.
void pictureFields(PanelFrame& frame, const Caption& caption, const Field<PageImage>& image, const PictureFrame& look);
