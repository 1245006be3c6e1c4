// Builds the course of an open project in its working folder, and remembers what the designer chose for a publish.
#pragma once

#include "editor/project/OpenProject.h"
#include "publish/Builder.h"

// For the pages that the editor shows. Other builds change its settings.
BuildOrder buildOrder(const OpenProject& open);
// The same with what the publish dialog offers first.
BuildOrder publishOrder(const OpenProject& open);

// After the publish dialog. The title is kept with the project's next save, but does not ask for one.
void keepPublishChoices(OpenProject& open, const std::string& manifestTitle, const PublishSettings& chosen);

// What the Preview tab shows: only the pages that have changed are written, and no web copy is waited for.
BuildResult buildEditorPreview(OpenProject& open, Progress& progress);
// What the full-window preview shows: the whole course, as a learner gets it.
BuildResult buildFullPreview(OpenProject& open, Progress& progress);
// The same for the accessible text version, in the second working folder.
BuildResult buildAccessiblePreview(OpenProject& open, Progress& progress);
// Where a build puts the page of an entry, from the root of the course; the home page for the project, "" for a
// section.
std::string previewPageOf(const Project& project, int entry);
// The pixels that the built course needs to be laid out as its design is meant, and not as for a phone.
int fullPageWidth(const OpenProject& open);

// After a whole course was built there: the working folder holds the editor's pages again, and no files of a package.
BuildResult restoreWorkFolder(OpenProject& open, Progress& progress);
