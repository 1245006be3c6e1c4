#include "output/PageImages.h"

#include <cstdlib>

#include "catalogue/PageStyles.h"
#include "common/Reporter.h"
#include "output/Escapes.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/media/ImageDetails.h"

namespace {

ImageSize sizeOf(const char* routine, const std::string& file, const std::string& folder) {
    return reported("modPage", routine, ImageSize(), [&] {
        ImageDetails details;
        details.ReadImageInfo(files::inside(folder, file));
        return ImageSize{details.Width, details.Height};
    });
}

// The other side of a picture whose one side shrinks.
int scaled(int side, int from, int to) {
    return static_cast<int>(number::rounded(static_cast<double>(side) * to / from));
}

std::string sizeAttribute(std::string_view name, int size) {
    if (size == 0) return {};
    return Lines::line(" ", name, "=\"", std::abs(size), size < 0 ? "%\" " : "\" ");
}

std::string_view effectCode(int effect) {
    if (effect >= static_cast<int>(garrImageEffects.size())) throw RuntimeError(errors::kOutsideList);
    return garrImageEffects[effect].stCode;
}

}  // namespace

namespace modPage {

ColumnLayout gWriteHTML_GetColumnDimensions(const std::string& file, const std::string& folder) {
    if (text::isBlank(file)) return {};
    return {.TextPercent = 48,
            .GapPercent = 4,
            .ImagePercent = 48,
            .ImageWidth = sizeOf("gWriteHTML_GetColumnDimensions", file, folder).Width};
}

LogoSize gWriteHTML_GetLogoDimensions(const std::string& file, const std::string& folder) {
    constexpr int kHighest = 77;
    const ImageSize size = sizeOf("gWriteHTML_GetLogoDimensions", file, folder);
    return size.Height <= kHighest ? size : ImageSize{scaled(size.Width, size.Height, kHighest), kHighest};
}

ImageSize gWriteHTML_GetImageDimensions(const std::string& file, const std::string& folder) {
    constexpr int kWidest = 400;
    const ImageSize size = sizeOf("gWriteHTML_GetImageDimensions", file, folder);
    return size.Width <= kWidest ? ImageSize() : ImageSize{kWidest, scaled(size.Height, size.Width, kWidest)};
}

bool gWriteHTML_ImageExists(PageImage& image, const std::string& folder) {
    const std::string name = files::nameOnDisk(files::inside(folder, image.stFile));
    if (!name.empty()) image.stFile = name;
    return !name.empty();
}

std::string gWriteHTML_ImageWriteOut(const PageImage& image, ImageSize size, std::string_view extraClass) {
    const std::string alt = gWriteOutTagText(image.stAlt);
    const std::string attributes = Lines::line(sizeAttribute("height", size.Height), sizeAttribute("width", size.Width),
                                               R"( src="../../images/user/)", escapes::fileAddress(image.stFile),
                                               R"(" alt=")", alt, R"(" title=")", alt, R"(" >)");
    if (image.iEffect == 0) return Lines::line(R"(<img class="userImage )", extraClass, "\"", attributes);
    return Lines::line(R"(<div id="slider1" class=")", extraClass, R"("><img class="slider_image")", attributes,
                       "</div>");
}

std::string gWriteHTML_WriteOutImageEffects(Lines& lines, int effect) {
    if (effect <= 0) return {};
    return reported("modPage", "gWriteHTML_WriteOutImageEffects", std::string(), [&] {
        constexpr std::string_view kScript =
            R"(<script type="text/javascript" language="JavaScript" src="../../js/cv_sliderman.js"></script>
<script type="text/javascript" language="JavaScript">
function do_slider(){
 var img=document.getElementById('slider1');
if(img && !KQ_NS.STYLER.getCurrentStyleAccessible()){var demoSlider = Sliderman.slider({container: 'slider1', width: img.firstChild.offsetWidth, height: img.firstChild.offsetHeight, effects: '@effect@',
                display: {
                  always_show_loading: 100,
                  loading: {background: '#FFFFFF', opacity: 0.5}
}});
}}
</script>

)";
        lines.addText(text::replaceAll(kScript, "@effect@", effectCode(effect)));
        return std::string("do_slider();");
    });
}

}  // namespace modPage

namespace modPage_new {

std::string new_gWriteHTML_WriteOutImageEffects_GFunc(Lines& lines, int effect, std::string_view function,
                                                      std::string_view elementId) {
    if (effect <= 0) return {};
    return reported("modPage_modPage_New", "new_gWriteHTML_WriteOutImageEffects_GFunc", std::string(), [&] {
        lines.add("function ", function,
                  "(b){var a=document.getElementById(b),c=null;if(a){c=Sliderman.slider({container:b,"
                  "width:a.firstChild.offsetWidth,height:a.firstChild.offsetHeight,effects:\"",
                  effectCode(effect),
                  "\",display:{always_show_loading:100,loading:{background:\"#FFFFFF\",opacity:0.5}}})}};");
        return Lines::line(function, "('", elementId, "');");
    });
}

}  // namespace modPage_new
