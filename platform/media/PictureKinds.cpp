#include "platform/media/PictureKinds.h"

#include <algorithm>

#include "platform/Text.h"

namespace {

template <class Test>
const PictureKind* firstKind(const Test& fits) {
    const auto* const found = std::ranges::find_if(kPictureKinds, fits);
    return found == kPictureKinds.end() ? nullptr : found;
}

}  // namespace

const PictureKind* pictureKindNamed(std::string_view name) {
    return firstKind([&](const PictureKind& kind) {
        return text::endsWithIgnoringCase(name, kind.ending) || text::endsWithIgnoringCase(name, kind.name);
    });
}

const PictureKind* pictureKindOf(std::string_view bytes) {
    const auto fits = [](char wanted, char found) { return wanted == '?' || wanted == found; };
    return firstKind([&](const PictureKind& kind) {
        return std::ranges::equal(kind.start, bytes.substr(0, kind.start.size()), fits);
    });
}
