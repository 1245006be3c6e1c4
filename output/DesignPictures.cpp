#include "output/DesignPictures.h"

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "output/Escapes.h"
#include "output/Lines.h"
#include "platform/Text.h"

PageSizes pageSizes(const BackgroundFiles& backgrounds) {
    const int content = backgrounds.iTopWidth - 51, frame = backgrounds.iTopWidth - 1;
    return {content, static_cast<int>(number::rounded(content / 2.0 - 10)), frame, frame};
}

ImageDetails buttonDetails(const std::string& folder, const std::string& name) {
    ImageDetails button, own;
    button.ReadImageInfo(files::joined(folder, name));
    if (button.IsDouble || !text::endsWithIgnoringCase(name, ".png")) return button;  // no other picture is double
    own.ReadImageInfo(files::joined(modVersion6::gMainGetNewDesign(1), name));
    button.IsDouble = own.IsDouble && button.Width == own.Width && button.Height == own.Height;
    return button;
}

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

BannerHeights gWriteHTML_PAGE_INDEX_GetBannerHeights(const std::string& folder, const BackgroundFiles& backgrounds) {
    BannerHeights heights;
    reported("modPage", "gWriteHTML_PAGE_INDEX_GetBannerHeights", [&] {
        ImageDetails top, bottom;
        top.ReadImageInfo(files::joined(folder, backgrounds.stTopFile));
        if (top.Height > 0) heights.iTopHeight = top.Height;
        if (top.Width > 0) heights.iCourseWidth = top.Width;
        bottom.ReadImageInfo(files::joined(folder, backgrounds.stBottomFile));
        if (bottom.Height > 0) heights.iBottomHeight = bottom.Height;
    });
    return heights;
}

std::string gWriteHTML_BodyBackground(const BackgroundFiles& backgrounds) {
    if (backgrounds.stRepeatFile.empty()) return {};
    return Lines::line(R"(background="../../images/system/)", backgrounds.stRepeatFile, "\"");
}

}  // namespace modPage

modPage_new::PreviewWrapper modPage_new::new_gWriteHTML_PreviewWrapper(const BackgroundFiles& backgrounds) {
    return {R"(<div style="background: url('../../images/system/)" + escapes::fileAddress(backgrounds.stRepeatFile) +
                R"(') repeat-y;" class="previewDivWrapper"><div class="previewDivIframe">)",
            R"(<div class="clear_all"></div></div></div>)"};
}
