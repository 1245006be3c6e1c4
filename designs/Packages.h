// Design packages: folders with a front-page menu, with the backgrounds of a page or with buttons, and a description.
// The program brings some; the user's own lie below "_KQ_Resources" in the default project folder.
#pragma once

#include <string>
#include <vector>

enum class PackageKind { Menu = 1, Backgrounds, Buttons };

// "Menu", "Backgrounds" or "Buttons".
std::string nameOf(PackageKind kind);

struct PackageDetails {
    std::string Title;
    std::string Desc;
    std::string Owner;
    std::string Notes;

    bool operator==(const PackageDetails&) const = default;
};

// The folders of the program's packages, then those of the user's; each ends in a backslash.
std::vector<std::string> packagesOf(PackageKind kind);
std::string userPackagesFolder(PackageKind kind);

// Of a package, or of the one that a project's folder holds. Without a title it has its folder's name.
PackageDetails describe(PackageKind kind, const std::string& folder);
// Raises an error when the description cannot be written.
void writeDescription(PackageKind kind, const std::string& folder, const PackageDetails& details);

struct MissingFiles {
    std::vector<std::string> required;
    std::vector<std::string> optional;
};
MissingFiles missingFiles(PackageKind kind, const std::string& package);
// True when no file that is needed is missing; else the user is told which are.
bool checkComplete(PackageKind kind, const std::string& package);

// The names of what belongs to the package in a folder, which may hold one of another kind too.
std::vector<std::string> filesOf(PackageKind kind, const std::string& package);

// Removes those files, whatever kind of picture they are, and all pictures of a menu, but no others. Raises an error
// when one stays.
void removePackage(PackageKind kind, const std::string& folder);

// Puts a package in the place of the one that a folder holds, whole or not at all. A failure is told to the user.
[[nodiscard]] bool swapPackage(PackageKind kind, const std::string& target, const std::string& package);

// Keeps what a project's folder holds as a package of the user's; asks before it replaces one of the same title. A
// failure is told to the user.
[[nodiscard]] bool savePackage(PackageKind kind, const std::string& source, const PackageDetails& details);
