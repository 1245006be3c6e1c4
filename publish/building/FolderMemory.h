// What the builds so far have left in a course folder. The marks of a project tell only which pages were edited; this
// tells which others no longer fit. It lasts as long as the program runs, and a folder without one is written whole.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "output/converter/FontTags.h"
#include "pagetypes/CoursePage.h"
#include "publish/building/CourseFolder.h"

struct FolderMemory {
    // What any page may depend on.
    struct Basis {
        Design design = Design::Current;
        PublishSettings settings;
        std::string projectFolder;
        std::string title;
        ProjectHeader header;
        ButtonTexts buttonTexts;
        files::KnownFolder::Entries systemPictures;

        bool operator==(const Basis&) const = default;
    };
    // What a page shows of its surroundings, and enough of itself to tell it from another one in its place.
    struct Place {
        int templateCode = 0;
        int pages = 0;
        int question = 0;
        std::string sectionTitle;
        std::string title;

        bool operator==(const Place&) const = default;
    };
    struct WrittenPage {
        Place place;
        std::vector<std::string> files;
    };
    // By the names that the pages give; a file that the project lacks has an empty stamp.
    using UserPictures = std::map<std::string, files::Stamp>;

    // Forgets every page unless it was written on this basis, and with the pictures as they are now: a page holds
    // their sizes.
    void rebase(Basis now, UserPictures picturesNow);
    void forgetPages();

    std::optional<Basis> basis;
    UserPictures pictures;
    std::map<std::pair<int, int>, WrittenPage> pages;  // by section and number
    ColourClasses colours;                             // pages that are not written again keep their classes
    KnownCopies copies;
    // The rules for sharp pictures, and how the course's pictures and the program's own buttons looked then.
    std::pair<files::KnownFolder::Entries, files::KnownFolder::Entries> measured;
    Lines sizes;
    std::map<std::string, std::string> webCopies;  // as the pages name them
};

FolderMemory& memoryOf(const PublishFolders& folders);
