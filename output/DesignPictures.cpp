#include "output/DesignPictures.h"

#include "common/Reporter.h"
#include "output/Lines.h"
#include "platform/ImageDetails.h"

namespace modPage {

BackgroundFiles Publish_CreatePreview_GetBackgrounds(const std::string& folder) {
    const auto find = [&](const std::string& part) {
        const std::string path = files::joined(folder, "background" + part);
        const std::string jpeg = files::nameOnDisk(path + ".jpg");
        return jpeg.empty() ? files::nameOnDisk(path + ".gif") : jpeg;
    };
    BackgroundFiles backgrounds{find("top"), find("repeat"), find("bottom"), find("tile")};
    reported("modPage", "Publish_CreatePreview_GetBackgrounds", [&] {
        ImageDetails top;
        top.ReadImageInfo(files::joined(folder, backgrounds.stTopFile));
        backgrounds.iTopWidth = top.Width;
    });
    return backgrounds;
}

std::string gWriteHTML_BodyBackground(const BackgroundFiles& backgrounds) {
    if (backgrounds.stRepeatFile.empty()) return {};
    return Lines::line(R"(background="../../images/system/)", backgrounds.stRepeatFile, "\"");
}

}  // namespace modPage
