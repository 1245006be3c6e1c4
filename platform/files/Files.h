// Files and folders by the program's own paths: a drive letter, backslashes, names that match in any letter case.
//
//   C:\                        the user's own folder
//   C:\Program Files\Brisa\    the installation
//   T:\                        the temporary folder of the machine
//   Z:\                        the root of the machine
//
// A character that such a path cannot hold (a backslash, "?", or one outside Windows-1252) stands there as "?" and four
// hexadecimal digits. Nothing here shows a box: what can fail returns an Outcome, and the caller tells the user.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Errors.h"

namespace files {

// How an operation ended; converts to true when all of it was done.
struct [[nodiscard]] Outcome {
    int error = 0;       // a number of errors::, 0 for success
    std::string path;    // the program path of the file or folder that failed
    std::string detail;  // the machine's own words for it

    explicit operator bool() const { return error == 0; }
    // One line for the user: "<path as it is shown>: <reason>".
    std::string reason() const;
    // For the steps of a longer piece of work: goes on after success, raises the error after failure.
    void orThrow() const;
};

// --- Paths ---------------------------------------------------------------------------------------------------------

// Where the drives lead, as UTF-8 paths of the machine. They are this user's and the running program's own until a test
// sets others.
struct Places {
    std::string home;
    std::string installation;
    std::string temporary;
    std::string configuration;  // what programs keep for this user; below `home` when left out
};
void setPlaces(Places places);
const Places& places();
// The roots of the drives: "C:\", "T:\", "Z:\".
const std::vector<std::string>& drives();

// The machine's path (UTF-8) of a program path, "" for one without a drive of ours. Steps over ".." are taken as text,
// "/" counts as "\", and every part that exists in another letter case takes that spelling.
std::string toMachine(std::string_view path);
// The program path that leads back to a machine's path.
std::string fromMachine(std::string_view machinePath);
// The same for a name alone, and the way back.
std::string nameFromMachine(std::string_view machineName);
std::string nameToMachine(std::string_view name);
// A path as a person reads it, for every message, caption and hint: the machine's, as program text. One without a drive
// of ours stays as it is.
std::string shown(std::string_view path);
// The program path of what a person typed: "/…" and "~/…" are the machine's, anything else stays as it is.
std::string fromShown(std::string_view typed);
// Folder and name joined by exactly one backslash.
std::string joined(std::string_view folder, std::string_view name);
// The path of a name that a project file gives for a folder; "" when the name is blank or leads out of the folder (a
// drive, a root, a step up, a link).
std::string inside(std::string_view folder, std::string_view name);
// Whether a file of this name (without its folder) can lie in a course: on Windows, where many a course is unpacked,
// and on a web server. No letter outside Windows-1252, no sign that Windows forbids, no name of one of its devices.
bool fitsACourse(std::string_view name);

// --- Looking -------------------------------------------------------------------------------------------------------

bool exists(std::string_view path);  // a file; false for "" and for a folder
bool folderExists(std::string_view path);
long long size(std::string_view path);  // 0 for a missing file
// The name as the disk spells it, without its folder; "" for a missing file.
std::string nameOnDisk(std::string_view path);

struct Entry {
    std::string name;
    bool isFolder = false;
    bool isLink = false;  // to the file or folder that is meant
};
enum class Listed {
    PlainFiles,  // no folders, nothing hidden
    Everything   // files and folders, hidden ones too
};
// One level of a folder, sorted without regard to case; empty when it cannot be read. Patterns know "*" and "?"; "*.*"
// means every name, "*." every name without a point.
std::vector<Entry> list(std::string_view folder, std::string_view pattern = "*", Listed listed = Listed::PlainFiles);
// The name of the first plain file that matches, such as "btn_ok.*"; "" without one.
std::string firstMatch(std::string_view folder, std::string_view pattern);

// --- Reading and writing -------------------------------------------------------------------------------------------

// The whole content. Raises 53 for a missing file and 75 for one that cannot be read.
std::string read(std::string_view path);
// The first bytes of the content, at most `length`.
std::string start(std::string_view path, std::size_t length);
// Replaces or creates a file whole: at every moment the old content or the new one stands there.
Outcome write(std::string_view path, std::string_view content);
// The same without waiting for the disk, for a file that can be made again.
Outcome writeUnflushed(std::string_view path, std::string_view content);
// Replaces the content by what `changed` makes of it ("" of a missing file); no other program changes the file
// meanwhile.
Outcome change(std::string_view path, const std::function<std::string(const std::string&)>& changed);

// --- Changing ------------------------------------------------------------------------------------------------------

Outcome createFolder(std::string_view path);         // one level; error 75 for a taken name, 76 without the parent
Outcome createPrivateFolder(std::string_view path);  // the same, closed to other users of the machine
Outcome createFolders(std::string_view path);        // every level that is missing
Outcome removeFile(std::string_view path);           // success when it is missing already
Outcome removeFolder(std::string_view path);         // the same, with all its content; never follows a link
Outcome rename(std::string_view from, std::string_view to);  // error 75 when the target exists
enum class Existing { Keep, Replace };
// Makes the target's folder when it is missing. Keeping an existing file is a success.
Outcome copyFile(std::string_view source, std::string_view target, Existing existing);
// Copies the content of a folder, subfolders too, into another one that is made when missing; files there are replaced.
// Goes on after a file that fails and returns the first failure. A link that leads out of the source is not copied and
// counts as a failure. `step` runs before each file.
Outcome copyFolder(std::string_view source, std::string_view target, const std::function<void()>& step = {});

// --- Marks ---------------------------------------------------------------------------------------------------------

// Marks something as in use while this object lives; a program that dies lets go of its marks. The mark is a file, made
// when it is missing. Raises error 70 while another mark holds it, another one when it cannot be made.
class Mark {
  public:
    explicit Mark(std::string_view path);
    ~Mark();
    Mark(const Mark&) = delete;

    // Whether that file is this very mark, and no other of its name.
    bool isAt(std::string_view path) const;

  private:
    int file_;
};
// Whether a running program holds the mark.
bool isMarked(std::string_view path);

}  // namespace files
