// A project's media folders must be real folders: through a link, a project from a stranger would read, send and delete
// the user's own files. Whatever works in these folders asks here first. The project's folder as a whole may be a link,
// and so may its publish folder.
#pragma once

#include <string>

#include "common/ProjectFolders.h"

// For work that shows no box: names the link, where it leads and what to do. "" for a folder that is none.
[[nodiscard]] std::string linkInPlaceOf(const std::string& folder);
// The same for each of the project's folders.
[[nodiscard]] std::string linkedFoldersOf(const MediaFolders& project);

// False when one is a link, after a warning that starts with `refusal`, such as "Nothing was pasted."
[[nodiscard]] bool checkNoLinkedFolders(const MediaFolders& project, const std::string& refusal);

// The same for one file that the user has chosen, to read or to replace: false when it is a link that leads out of its
// folder.
[[nodiscard]] bool checkNoLinkOut(const std::string& file, const std::string& refusal);
