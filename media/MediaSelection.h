// Lets the user choose a media file for a page and brings it into the project.
#pragma once

#include <string>

#include "common/ProjectFolders.h"
#include "platform/Questions.h"

std::string pictureFilter();
inline const std::string kImageFilter = pictureFilter();
inline constexpr char kPodcastFilter[] = "Audio Files (*.mp3)|*.MP3;*.mp3";
inline constexpr char kVideoFilter[] =
    "Video Files (*.mpg;*.mov;*.avi;*.wmv)|*.mpg;*.MPG;*.mpeg;*.MPEG;*.mov;*.MOV;*.avi;*.AVI;*.wmv;*.WMV";

// Whether a chosen file is none of the pictures or sounds that the filter offers, after a warning.
bool isRefused(const std::string& file, const std::string& filter);

// What a media dialog knows of the project that it works for.
struct MediaPlace {
    const ProjectFolders& project;
    const PublishFolders& working;
    std::string& lastFolder;  // where Browse starts; becomes the folder of each chosen file

    // The path of a file that a record names; "" for a name that is blank or leads out of the user images.
    std::string pathOf(const std::string& name) const;
    // gDoImageFlashSelect for this project.
    bool DoFileSelect(const std::string& filter, const std::string& kind, std::string& field) const;
    // The same, but it starts in the user images and leaves `lastFolder` alone.
    bool selectFromUserImages(const std::string& filter, const std::string& kind, std::string& field) const;
};

// Copies a file into the project's user images, unless one of its name is there, and returns the name that it has
// there. One that lies there already is taken as it is, if a course can hold its name. When that fails the user is
// told, and the result is "".
std::string bringIntoProject(const std::string& file, const ProjectFolders& project, const PublishFolders& working);

namespace modVersion6 {

// `kind` completes the title "Please select …". `field` gets the name that the file has in the project's user images;
// `startFolder` is where the dialog opens, and becomes the folder of the chosen file. False after Cancel or a failure,
// and for a file that isRefused.
bool gDoImageFlashSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                         std::string& field, std::string& startFolder, const ProjectFolders& project,
                         const PublishFolders& working);

}  // namespace modVersion6
