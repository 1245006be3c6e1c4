#include "output/PageSound.h"

#include "output/Escapes.h"
#include "platform/Text.h"

void modPage::gWriteHTML_WriteOutSoundCode(Lines& lines, std::string_view file, Integer bAudio) {
    if (text::isBlank(file) || bAudio == kFalse) return;
    constexpr std::string_view kScript = R"(<script>
<!--
var MSIE=navigator.userAgent.indexOf("MSIE");
var NETS=navigator.userAgent.indexOf("Netscape");
var OPER=navigator.userAgent.indexOf("Opera");
if((MSIE>-1) || (OPER>-1)) {
document.write("<BGSOUND SRC=../../images/user/@file@ LOOP=0>");
} else {
document.write("<EMBED SRC=../../images/user/@file@ AUTOSTART=TRUE ");
document.write("HIDDEN=true VOLUME=100 LOOP=FALSE>");
}
//-->
</script>
)";
    // The address stands without quotes, in a script string.
    const std::string address = escapes::inAddress(text::trim(file), " \t\r\n\"'`<>=\\&%#?");
    lines.addText(text::replaceAll(kScript, "@file@", address));
}

void modPage_new::new_gWriteHTML_SoundLink(Lines& lines, std::string_view file, const PublishSettings& settings) {
    if (file.empty()) return;
    const std::string address = escapes::fileAddress(file);
    modWrite::gArray_AddLine(lines, R"(        <div id="soundLink" class="bodyTextID">)");
    lines.add(R"(            There is a <a href="../../images/user/)", address,
              R"(" target="_blank">link to an audio file</a> attached to this page)");
    if (settings.IsPublish) {
        lines.add(R"(        <script>window.parent.KQ_NS.SND.new_audio("./images/user/)", address,
                  R"(");window.onbeforeunload=function(){if(window.parent.KQ_NS){)"
                  R"(window.parent.KQ_NS.SND.new_audio('');}};</script>)");
    } else {
        lines.add(R"(            <bgsound loop="1" src="../../images/user/)", address, R"(" > )");
    }
    lines.add("        </div>");
}
