// What makes a course folder a package: the manifest with its schema files, or the project file of a catalogue.
#pragma once

#include <string>

#include "document/Project.h"
#include "publish/Builder.h"

namespace modManifest {

// The project's file as it lies on the disk.
inline std::string projectFile(const BuildOrder& order) {
    return order.source.Root + order.projectName + ".qx6";
}

// The step of every build that follows its pages: writes the files that this kind of course carries, and removes those
// of other kinds. A failure raises an error whose text is meant for the designer.
void writePackageFiles(const Project& project, const BuildOrder& order);

}  // namespace modManifest
