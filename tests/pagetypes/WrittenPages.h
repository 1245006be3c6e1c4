// The sample course for tests of the page writers: change its project, then ask for a page.
#pragma once

#include <gmock/gmock.h>

#include <regex>

#include "pagetypes/PageWriters.h"
#include "platform/Text.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

// The first group of every match, in the order of the page.
inline std::vector<std::string> captured(const std::string& page, const std::string& pattern) {
    const std::regex expression(pattern);
    return {std::sregex_token_iterator(page.begin(), page.end(), expression, 1), std::sregex_token_iterator()};
}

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
