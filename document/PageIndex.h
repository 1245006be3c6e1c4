// The order of the course: finding entries and their records, marking them changed, making and closing gaps.
#pragma once

#include "document/Project.h"

// The position of the page's record among those of its template; -1 for an entry without one, such as a section.
int findInMain(const Project& project, int entry);

// The section that an entry stands in, or is; 0 for the root and for a page before the first section.
int sectionOf(const Project& project, int entry);
// The position behind the last page of a section.
int endOfSection(const Project& project, int section);

constexpr int kWholeProject = -1;
// Notes an unsaved change, and what the next build writes again: the entry itself, or after a change of `structure` the
// section around it. A position behind the last entry changes nothing.
void MarkChanged(Project& project, int entry, bool structure = false);
// After a save.
void ClearChanged(Project& project);

// Opens `extra` + 1 empty entries at the position. Entries that move take their records along.
void insertIndexGap(Project& project, int position, int extra);
// Puts in an empty "New Section".
void insertSection(Project& project, int position);
// Removes the entries from the position to position + `extra`, with their records.
void removeTree(Project& project, int position, int extra);
