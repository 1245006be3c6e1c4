#include "output/Lines.h"
#include "output/scripts/GeneratedScripts.h"
#include "platform/Text.h"

namespace {

// Internet Explorer 5.5 and 6 bind this to the elements of the class trans and run it for each; other browsers ignore
// it.
constexpr std::string_view kBehaviour = R"js(<public:component>
<public:attach event="onpropertychange" onevent="doFix()" />
<script type="text/javascript">
// Shows the transparency of PNG pictures in Internet Explorer 5.5 and 6, which know it only through a filter.
if (typeof blankImg == 'undefined') var blankImg = '@prefix@blank.gif';
var filterName = 'DXImageTransform.Microsoft.AlphaImageLoader';

// Draws the picture through the filter; without one, takes the filter away.
function filt(picture, sizing) {
    var drawn = '(src="' + picture + '",sizingMethod="' + sizing + '")';
    element.style.filter = picture ? 'progid:' + filterName + drawn : '';
}

function doFix() {
    if (!/MSIE (5\.5|6\.)/.test(navigator.userAgent)) return;
    if (window.event && event.propertyName && !/^(src|style\.background)/.test(event.propertyName)) return;
    if (element.tagName == 'IMG') {
        if (/\.png$/i.test(element.src)) {
            // The blank picture takes the place of the drawn one, which must keep its size.
            element.style.width = element.offsetWidth + 'px';
            element.style.height = element.offsetHeight + 'px';
            filt(element.src, 'scale');
            element.src = blankImg;
        } else if (!/blank\.gif$/.test(element.src)) {
            filt('');
        }
    } else {
        var background = element.currentStyle.backgroundImage;
        var png = /url\("?(.+\.png)"?\)/i.exec(background);
        if (png) {
            filt(png[1], 'crop');
            element.style.backgroundImage = 'none';
        } else if (background != 'none') {
            filt('');
        }
    }
}

doFix();
</script>
</public:component>
)js";

}  // namespace

Lines modJS::htcPopulate_CreateFile(const std::string& prefix) {
    Lines lines;
    lines.addText(text::replaceAll(kBehaviour, "@prefix@", prefix));
    return lines;
}
