// ZIP archives: packs a folder, reads single files.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/files/Files.h"

namespace archives {

// Is told now and then how many per cent are done; false stops the work.
using Watcher = std::function<bool(int percent)>;

// Packs everything in a folder, subfolders and hidden files too, into a new archive. Then every file is read back from
// it: success means a whole archive on the disk, a failure leaves none. An archive that goes into a subfolder of the
// folder leaves that subfolder out. With names in `only`, just these files and subfolders go in, as far as they are
// there. Links to folders stay out, and so do links that lead out of the folder, but for a file that `only` names.
files::Outcome pack(const std::string& folder, const std::string& archive, const Watcher& watcher = {},
                    const std::vector<std::string>& only = {});

// The same for an archive that may be there already. That one stays until the new one is whole; a read-only one is
// not replaced.
files::Outcome packOver(const std::string& folder, const std::string& archive, const Watcher& watcher);

// Removes what packOver left in a folder when its program was killed. Nothing while another one is packing there.
void removeLeftovers(const std::string& folder);

struct Member {
    std::string name;  // its folders are parted by "/"
    std::string_view content;
    bool isCompressed = false;  // already, so that it is stored as it is
};
// Makes an archive of contents in memory and writes it as files::write does: an older file stays until this one is
// whole.
files::Outcome packMembers(const std::vector<Member>& members, const std::string& archive,
                           const std::function<void(int percent)>& progress);

// The content of a file in an archive; its folders are parted by "/". Nothing when the archive does not hold it whole.
std::optional<std::string> read(const std::string& archive, const std::string& name);

// Whether the archive holds these files of a folder just as they are on the disk now.
bool holds(const std::string& archive, const std::string& folder, const std::vector<std::string>& names);

}  // namespace archives
