// A small real course with a filled page of every template, for the tests of writers, builder, panels and scripts.
//
// Its questions have a blank item in between. In course order they are: multiple choice (right: "Raise the alarm"),
// select list, drag and drop, single column, missing words; all five count to the score.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "common/ProjectFolders.h"
#include "document/Project.h"

struct SampleCourse {
    // `addition` ends every text that a designer types, to try what special characters do.
    explicit SampleCourse(const std::string& addition = "");

    // Makes the project's folder with its design, menu and media, but no project file. Needs the real installation.
    ProjectFolders makeFolder(const std::string& root = "C:\\Sample\\") const;
    // The position of the template's first page in the page index.
    int entryOf(TemplateCode code) const;

    Project project;
    // By entry, what was typed into a page that a learner is to read, without the addition; its main text comes first.
    std::map<int, std::vector<std::string>> typed;
};

// Plain text as the rich-text box stores it.
std::string asRichText(std::string_view text);
