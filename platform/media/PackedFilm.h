// A Flash film as a script, which a page can load from a disk and from any server. The script calls
// courseFile(name, text) with the film's name and its bytes, packed by gzip and written in base64.
#pragma once

#include "platform/media/WebCopy.h"

namespace converter {

std::unique_ptr<WebCopy> packFilm(const std::string& source, const std::string& target);

}  // namespace converter
