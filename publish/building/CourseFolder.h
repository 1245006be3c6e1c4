// One folder of a course during a build. It is told what it is to hold, touches only the files that differ, and at the
// end gives up whatever nobody asked for.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

#include "output/Lines.h"
#include "platform/files/KnownFolder.h"
#include "publish/building/BuildLog.h"
#include "publish/building/CourseNames.h"

// By the path of a copy, how it and its source looked when they were last known to be equal. Without this every build
// would read every film twice.
using KnownCopies = std::unordered_map<std::string, std::pair<files::Stamp, files::Stamp>>;

// A folder of the project or of the installation, listed once. One that cannot be read ends the build.
struct SourceFolder {
    SourceFolder(files::KnownFolder place, BuildLog& log);
    SourceFolder(const std::string& path, BuildLog& log) : SourceFolder(files::KnownFolder(path), log) {}

    // A file by its name in any letter case. Null for one that is missing, or a link that leads out of the folder.
    const files::KnownFolder::Entries::value_type* file(const std::string& name) const;

    files::KnownFolder folder;
    files::KnownFolder::Entries entries;
};

// Whoever asks for a name first has it. Failures go to the log.
class CourseFolder {
  public:
    // The root of a course. Ends the build when it cannot be made.
    CourseFolder(const std::string& path, KnownCopies& copies, BuildLog& log);

    // Made when it is missing; null when that failed.
    CourseFolder* subfolder(const std::string& name);
    // From now on a photograph in the colours of printers stays as it is, here and below. Elsewhere it becomes an
    // ordinary one, since Firefox knows no such colours and shows them neon.
    void holdsDocuments() { holdsDocuments_ = true; }

    // Keeps files as they are; false, and none is kept, when one is missing.
    bool keep(const std::vector<std::string>& names);
    // `what` names the file for the designer when it fails.
    bool write(const std::string& name, const Lines& lines, const std::string& what = "");
    // An XML list, with the script that stands in for it when the course is read from a disk.
    bool writeList(const std::string& name, const Lines& lines, const std::string& what = "");
    // The copy is spelt as `name` is. False when the source has no such file.
    bool copy(const SourceFolder& source, const std::string& name, files::Existing existing);
    // A file that the program has made, under the name that the course has for it.
    void copyAs(const std::string& name, const files::KnownFolder& source, const std::string& sourceName);
    // All but hidden ones. "#C" in the label stands for the file that is copied.
    void copyFiles(const SourceFolder& source, files::Existing existing, const std::string& label);
    // The same with the subfolders.
    void copyAll(const SourceFolder& source, files::Existing existing, const std::string& label = "");

    void remove(const std::string& name);
    // Removes what was not asked for, in the subfolders too.
    void removeOthers();

  private:
    using Entry = files::KnownFolder::Entry;

    CourseFolder(files::KnownFolder folder, KnownCopies& copies, BuildLog& log);
    // Null unless a plain file has the name.
    const files::Stamp* present(const std::string& name) const;
    files::Outcome vacate(const std::string& name);
    // These leave a file alone that is there already.
    files::Outcome put(const std::string& name, const std::string& content);
    files::Outcome putCopy(const std::string& name, const files::KnownFolder& source, const std::string& sourceName,
                           long long size);
    void copyFile(const std::string& name, const files::KnownFolder& source, const std::string& sourceName,
                  files::Stamp original, files::Existing existing);

    files::KnownFolder folder_;
    KnownCopies& copies_;
    BuildLog& log_;
    files::KnownFolder::Entries found_;  // before the build
    bool holdsDocuments_ = false;
    std::set<std::string> wanted_;
    CourseNames names_{log_};
    std::map<std::string, std::unique_ptr<CourseFolder>> subfolders_;
};
