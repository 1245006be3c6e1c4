// The folders "section_0", "section_1" … of a project's working copy. They follow the sections of the course tree.
// Without a working copy nothing happens. A folder that cannot be made raises an error.
#pragma once

#include "common/ProjectFolders.h"
#include "document/Project.h"

void SetupSectionFolders(const PublishFolders& work, const Project& project);

enum class SectionChange { Inserted, Removing };
// After a section came in at that position of the page index, or before the one there is removed.
void RenumberSectionFolders(const PublishFolders& work, const Project& project, int position, SectionChange change);
