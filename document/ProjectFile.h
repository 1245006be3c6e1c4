// The project file: the whole project in one piece of bytes, in every version of the format.
#pragma once

#include <string>
#include <string_view>

#include "document/Project.h"

// The version codes that a save can ask for.
constexpr int kFormat52 = 52;
constexpr int kFormat53 = 53;
constexpr int kFormat54 = 54;
constexpr int kFormat60 = 60;
constexpr int kFormat64 = 64;

class UnknownFile : public DamagedFile {
  public:
    UnknownFile() : DamagedFile("File not recognised as a valid Brisa File.") {}
};

// Raises TextTooLong or RuntimeError when the project does not fit the format.
std::string writeProject(const Project& project, int code);
// In the format of an ordinary save: 60, or 64 when the project holds something that only that has room for.
std::string writeProject(const Project& project);

// From the first bytes of a file. Raises UnknownFile.
Version versionOfProject(std::string_view start);
// Raises UnknownFile or DamagedFile. Button texts that the file lacks come from `defaults`.
Project readProject(std::string_view bytes, const ButtonTexts& defaults);
