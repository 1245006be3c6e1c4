// A picture file as a Word document holds it, and the markup that shows it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/media/ImageDetails.h"

namespace docx {

struct Picture {
    std::string bytes;
    ImageDetails details;
    int number = 0;  // among the files of its document

    // Nothing for a file that is missing, unreadable, cut short, or of a kind that not every word processor shows.
    static std::optional<Picture> read(const std::string& path);

    const PictureKind& kind() const;
    // Its name in the archive, below "word/": "media/picture3" and the ending of its kind.
    std::string part() const;
    std::string relationship() const { return "picture" + std::to_string(number); }
    // A run that shows it upright, in its own size or as much smaller as the room (in twips) demands. Each run of a
    // document has an id of its own.
    std::string run(int id, std::string_view description, int roomWidth, int roomHeight) const;
};

}  // namespace docx
