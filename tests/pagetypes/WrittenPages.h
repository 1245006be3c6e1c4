// The sample course for tests of the page writers: change its project, then ask for a page.
#pragma once

#include <gmock/gmock.h>

#include "pagetypes/PageWriters.h"
#include "platform/Text.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class WrittenPages : public InPlaces {
  protected:
    WrittenPages() {
        places.useRealInstallation();
        source = sample.makeFolder();
        folders = publishFolders(source.Root);  // the pictures lie where a build would have copied them
    }

    CourseBuild build(Design design) const {
        return {sample.project, settings, source, folders, {.iTopWidth = 800}, {}, design};
    }
    // Of the template's first page.
    PageFiles filesOf(TemplateCode code, Design design = Design::Current) const {
        const CourseBuild course = build(design);
        const std::vector<CoursePage> pages = coursePages(course);
        return pageFiles(*std::ranges::find(pages, sample.entryOf(code), &CoursePage::entry));
    }
    std::string pageOf(TemplateCode code, Design design = Design::Current) const {
        return textOf(filesOf(code, design).page);
    }
    static std::string textOf(const Lines& lines) { return text::join({lines.begin(), lines.end()}, "\n"); }

    ScriptedQuestions nobody;
    SampleCourse sample;
    Project& project = sample.project;
    PublishSettings settings{.FullCourse = true};
    ProjectFolders source;
    PublishFolders folders;
};
