// The picture, video and Flash files that the panels show: where they are, and how they fit the page.
#pragma once

#include <optional>
#include <string>

#include "catalogue/DesignSizes.h"
#include "editor/project/OpenProject.h"
#include "media/MediaSelection.h"
#include "media/pictures/PictureSizes.h"

// What a Browse button asks for.
struct FileKind {
    std::string text;  // "Please select …"
    std::string filter;
};
inline const FileKind kPictureFiles{"a picture", kImageFilter};
inline const FileKind kVideoFiles{"a video", kVideoFilter};
inline const FileKind kFlashFiles{"a flash file", "Flash Files (*.swf)|*.swf;*.SWF"};

// What the dialogs for media, and that for a page's sound, know of the project.
MediaPlace mediaPlace(OpenProject& open);
MediaPlace audioPlace(OpenProject& open);

// If it is one of the user images, the previews copy it again, and the next build writes the pages again, which name
// the sizes of their pictures. Hot spots on it follow its size, and the user is told so; nothing else changes the
// project.
// False for a picture that does not lie in the project's user images; then nothing happens.
bool pictureWasReplaced(OpenProject& open, const ReplacedPicture& picture);
// After the selected page got a picture of another size: its hot spots stay where they were drawn.
void askToCheckHotSpots(const OpenProject& open);

// A long path without its middle.
std::string fileShrink(const std::string& path);

// The path in the user images that a stored name stands for; "" when it names nothing there. Only its last part counts.
std::string userFile(const std::string& stored, const MediaFolders& folders);
// The path of the stored file in the project, "" when it is not there. Old projects store full paths: such a file is
// copied in, if it is of that kind and the user agrees.
std::string imgFileCheck(const std::string& stored, const FileKind& kind, const ProjectFolders& project);

struct Dimensions {
    int width = 0, height = 0;
    bool isTooWide = false;

    std::string caption() const;
    bool operator==(const Dimensions&) const = default;
};
Dimensions pictureDimensions(const std::string& path, int recommendedWidth);
// The width of the design's page; nothing without its background picture.
std::optional<int> bannerWidth(const MediaFolders& folders);
// Against that width.
Dimensions flashDimensions(const std::string& path, int banner);
// What a page keeps free beside a Flash movie.
inline constexpr int kPageMargins = 80;

// The caption of a frame that asks for a picture.
std::string pictureCaption(int recommendedWidth);
