#include "editor/panels/PageFiles.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/MediaFiles.h"
#include "document/PageIndex.h"
#include "media/hotspots/HotSpot.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/files/Links.h"
#include "platform/media/ImageDetails.h"
#include "platform/media/SwfHeader.h"

namespace {

std::string lastPart(const std::string& path) {
    return path.substr(path.find_last_of("\\/") + 1);
}

bool isOfKind(const std::string& path, const FileKind& kind) {
    const std::vector<std::string> patterns = text::split(text::split(kind.filter, "|").back(), ";");
    return std::ranges::any_of(
        patterns, [&](const std::string& pattern) { return text::endsWithIgnoringCase(path, pattern.substr(1)); });
}

// A stranger's project may name any file of the user's, and what lies in its folders gets published and passed on.
bool mayBringIn(const std::string& path) {
    const std::string target = files::linkTarget(path);
    const std::string text = "This page names a file outside the project:\r\r" +
                             files::shown(target.empty() ? path : target) +
                             "\r\rDo you want to copy it into the project?";
    const questions::Box box{
        .text = text, .title = "File Outside the Project", .buttons = questions::Buttons::YesNo, .noIsDefault = true};
    return questions::ask(box) == questions::Answer::Yes;
}

MediaPlace placeWith(OpenProject& open, std::string& lastFolder) {
    if (lastFolder.empty()) lastFolder = open.ProjectFolder.ImagesUser;
    return {open.ProjectFolder, open.WorkFolder, lastFolder};
}

bool namesFile(const std::string& stored, const std::string& path, const ProjectFolders& project) {
    const std::string named = userFile(stored, project);
    return files::toMachine(named) == files::toMachine(path) || files::isSameFile(named, path);
}

// False for an area that holds no shape; it stays as it is.
bool scaleArea(std::string& area, const ReplacedPicture& picture) {
    HotSpot spot;
    try {
        spot.getString2Co(area);
    } catch (const RuntimeError&) {
        return false;
    }
    if (!spot.outline()) return false;
    spot.scale(picture.before, picture.after);
    area = spot.getCo2String();
    return true;
}

// On every page that shows the picture. False when there are none.
bool scaleHotSpots(OpenProject& open, const ReplacedPicture& picture) {
    Project& project = open.project;
    bool moved = false;
    for (CLICKGRAPHItemRecord& item : project.arrCLICKGRAPHItems) {
        if (!project.arrCLICKGRAPH.has(item.iOwner)) continue;
        const CLICKGRAPHRecord& page = project.arrCLICKGRAPH[item.iOwner];
        if (namesFile(page.recImage.stFile, picture.path, open.ProjectFolder) && scaleArea(item.stArea, picture)) {
            MarkChanged(project, page.iPageIndex);
            moved = true;
        }
    }
    return moved;
}

}  // namespace

MediaPlace mediaPlace(OpenProject& open) {
    return placeWith(open, open.stLastMediaFolder);
}

MediaPlace audioPlace(OpenProject& open) {
    return placeWith(open, open.stLastAudioFolder);
}

bool pictureWasReplaced(OpenProject& open, const ReplacedPicture& picture) {
    if (!namesFile(picture.path, picture.path, open.ProjectFolder)) return false;
    keepWorkFolders();
    for (const PublishFolders* working : {&open.WorkFolder, &open.AccessWorkFolder}) {
        if (!working->ImagesUser.empty()) modSetup::delFile(userFile(picture.path, *working));
    }
    for (PageEntry& entry : open.project.arrPageIndex) entry.Changed = true;
    if (picture.before.width > 0 && picture.before != picture.after && scaleHotSpots(open, picture)) {
        questions::tell("The hot spots on " + files::nameOnDisk(picture.path) +
                            " were resized with the picture.\r\rSave the project, so that they keep their new places.",
                        "Image Resizing");
    }
    return true;
}

void askToCheckHotSpots(const OpenProject& open) {
    const auto& pages = open.project.arrCLICKGRAPH;
    const auto isDrawnHere = [&](const CLICKGRAPHItemRecord& item) {
        return !item.stArea.empty() && pages.has(item.iOwner) && pages[item.iOwner].iPageIndex == open.selected;
    };
    if (std::ranges::any_of(open.project.arrCLICKGRAPHItems, isDrawnHere)) {
        questions::tell("The hot spots may not fit this picture. Press Set to check each of them.");
    }
}

std::string fileShrink(const std::string& path) {
    constexpr std::size_t kStart = 10, kEnd = 35;
    return path.size() <= kStart + kEnd ? path : path.substr(0, kStart) + "..." + path.substr(path.size() - kEnd);
}

std::string userFile(const std::string& stored, const MediaFolders& folders) {
    return files::inside(folders.ImagesUser, lastPart(stored));
}

std::string imgFileCheck(const std::string& stored, const FileKind& kind, const ProjectFolders& project) {
    if (const std::string path = userFile(stored, project); files::exists(path)) return path;
    if (!isOfKind(stored, kind) || !files::exists(stored)) return {};
    if (const std::string name = nameInProject(stored, project); !name.empty()) return userFile(name, project);
    return mayBringIn(stored) ? userFile(bringIntoProject(stored, project, {}), project) : std::string();
}

std::string Dimensions::caption() const {
    return "Dims: " + std::to_string(width) + "w x" + std::to_string(height) + "h";
}

Dimensions pictureDimensions(const std::string& path, int recommendedWidth) {
    ImageDetails picture;
    picture.ReadImageInfo(path);
    return {picture.Width, picture.Height, picture.Width > recommendedWidth};
}

std::optional<int> bannerWidth(const MediaFolders& folders) {
    for (const char* name : {"backgroundbottom.jpg", "backgroundbottom.gif"}) {
        if (!files::exists(folders.ImagesSystem + name)) continue;
        ImageDetails picture;
        picture.ReadImageInfo(folders.ImagesSystem + name);
        return picture.Width;
    }
    return std::nullopt;
}

Dimensions flashDimensions(const std::string& path, int banner) {
    const SwfFrameSize movie = swfFrameSize(path);
    return {movie.width, movie.height, banner < movie.width + kPageMargins};
}

std::string pictureCaption(int recommendedWidth) {
    return "Select a Picture File (recommended to aim for " + std::to_string(recommendedWidth) + " pixels wide)";
}
