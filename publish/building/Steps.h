// A builder is a list of steps. Here are those that the builders of several designs take.
#pragma once

#include <functional>
#include <span>
#include <string>

#include "publish/building/Build.h"
#include "publish/course/Sections.h"

struct BuildStep {
    const char* text;  // for whoever waits
    void (*run)(Build& build);
};

// Every file is made in each build, and touches the disk only when it differs.
namespace steps {

BuildResult run(std::span<const BuildStep> list, Project& project, const BuildOrder& order, Design design,
                Progress& progress);

void copyMedia(Build& build);
// What the root and the js folder of every course hold.
void writeCommonFiles(Build& build);
// The banner, the bar of buttons and the empty sides of a frameset.
void writeFrames(Build& build);
// The glossary's page under this name, and the list of its words.
void writeGlossary(Build& build, const std::string& name, const Lines& page);
// In a multi-SCO package, the page that launches each section.
void writeLaunchPages(Build& build, std::span<const SectionEntry> sections,
                      const std::function<Lines(const SectionEntry&)>& pageOf);
// The behaviour file that an interactive menu names in its own folder.
void writeMenuBehaviour(Build& build);
// Those of the current design. They follow the pages, which bring the colours.
void writeStyleSheets(Build& build);
// Brings the installation's files, drops what nobody asked for, and makes the folder a package if it is to be one.
void finish(Build& build);

}  // namespace steps
