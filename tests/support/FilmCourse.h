// A course in the design of the sample, with one section that gets a page for each file that is to be played.
#pragma once

#include <string>

#include "document/PageLists.h"
#include "tests/support/SampleCourse.h"

class FilmCourse {
  public:
    FilmCourse() {
        project.recProject = sample_.project.recProject;
        project.recButtonTexts = sample_.project.recButtonTexts;
        project.arrPageIndex.append({.Title = "Cinema", .Expanded = kTrue});
        project.arrPageIndex.append({.Title = "Films", .Kind = SECTION_ENTRY, .Expanded = kTrue});
    }
    // Needs the real installation.
    ProjectFolders makeFolder(const std::string& root = "C:\\Cinema\\") const { return sample_.makeFolder(root); }

    // Each page has its file's name for a title.
    void movie(const std::string& file) { page<MOVIE>(file).stVideoFile = file; }
    void flash(const std::string& file) { page<FLASH_TEXT>(file).stFlashFile = file; }
    void sound(const std::string& file) { page<INTRO>(file).stAudio = file; }
    // With the caption "First" from the start, and "Second" from two seconds on.
    void jukebox(const std::string& file, JukeboxMediaType kind = JUKEBOX_VIDEO) {
        page<JUKEBOX>(file);
        project.arrJUKEBOXItems.append({.iOwner = number::toInteger(project.arrJUKEBOX.count()),
                                        .iOrder = 1,
                                        .iMediaType = kind,
                                        .stPath = file,
                                        .stSubtitles = "[ 00:00:00.000 ] First\r\n[ 00:00:02.000 ] Second"});
    }
    void timeline(const std::string& file) {
        page<TIMELINE>(file);
        project.arrTIMELINEItems.append({.iOwner = number::toInteger(project.arrTIMELINE.count()),
                                         .iOrder = 1,
                                         .iMediaType = TIMELINE_VIDEO,
                                         .stMediaSource = file});
    }

    Project project;

  private:
    template <TemplateCode code>
    auto page(const std::string& title) -> decltype((project.*PageLists<code>::pages)[1]) {
        const int entry = project.arrPageIndex.append({.Title = title, .Kind = PAGE_ENTRY, .TemplateType = code});
        auto& pages = project.*PageLists<code>::pages;
        auto& record = pages[pages.append()];
        record.iPageIndex = number::toInteger(entry);
        return record;
    }

    SampleCourse sample_;
};
