// One run of a builder: the steps that the courses of all designs share. A design's builder calls them in its order and
// writes its own files in between.
#pragma once

#include <functional>
#include <vector>

#include "document/UserFiles.h"
#include "pagetypes/CoursePage.h"
#include "publish/Builder.h"
#include "publish/building/BuildLog.h"
#include "publish/building/CourseFolder.h"
#include "publish/building/FolderMemory.h"

class Build {
  public:
    // Runs the steps unless another build does; whatever goes wrong in them ends in the result. `parts` is how often
    // they call log.begin.
    static BuildResult run(Project& project, const BuildOrder& order, Design design, Progress& progress, int parts,
                           const std::function<void(Build&)>& steps);

    // A folder that no course can do without: the build ends when it cannot be made.
    CourseFolder& folder(std::initializer_list<const char*> names);

    // The design's pictures and the user's files (Copying.cpp). Pages look at them, so they come first. Backgrounds
    // and logo are measured here, in the course: one that cannot be read fails once, when it is copied.
    void new_Publish_UpdateDesignFiles();
    void updateUserFiles();
    // The rules of the course's system pictures, which are measured again when one of them has changed.
    const Lines& sizesOfSharpPictures();
    // What the installation brings to every course: scripts, players, boards, help.
    void copyResources();
    void gFlashMenu_CopyToPublish();

    // Null when the folder cannot be made.
    CourseFolder* sectionFolder(int section);
    // `lines` is asked only when the page is due.
    void writeHomePage(const std::function<Lines()>& lines);
    void forgetHomePage();
    // Those that are due, each through the writer of its template (PagePass.cpp).
    void writePages();

    // For the start of a sentence: `Page 2.3 "Ladders"`, `Section "Quiz"` or `The course`.
    std::string nameOf(int entry) const;

    Project& project;
    const BuildOrder& order;
    BuildLog& log;
    CourseBuild course;
    const std::vector<CoursePage> pages;

  private:
    Build(Project& project, const BuildOrder& order, Design design, BuildLog& log);

    void planPages(int parts);
    void forgetOutdatedPages();
    void markDuePages();
    void markPagesOfOtherCopies();
    bool writePage(const CoursePage& page, CourseFolder& target);

    void updateFolder_UserImages(const std::vector<UserFileEntry>& list, const SourceFolder& source,
                                 CourseFolder& target);
    void addWebCopies(CourseFolder& target);
    files::Existing resourcesInCourse() const;
    void warnOfMistakes();  // Mistakes.cpp
    void warnOfUnfinishedWork();
    void warnOfUnheardSounds();

    FolderMemory& memory_;
    CourseFolder root_;
    const SourceFolder systemPictures_, userPictures_;
    UserFiles named_;
    int due_ = 0;  // pages
};
