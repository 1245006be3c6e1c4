#include "output/PageSound.h"

#include "output/Escapes.h"
#include "platform/Text.h"

namespace {

// For an attribute without quotes inside a script string: what could end either is written by its number.
std::string bareAddress(std::string_view file) {
    constexpr std::string_view kDigits = "0123456789ABCDEF";
    std::string address;
    for (const char c : file) {
        if (std::string_view(" \t\r\n\"'`<>=\\&%#?").find(c) == std::string_view::npos) {
            address += c;
        } else {
            address.append({'%', kDigits[c / 16], kDigits[c % 16]});
        }
    }
    return address;
}

}  // namespace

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
    lines.addText(text::replaceAll(kScript, "@file@", bareAddress(text::trim(file))));
}

void modPage_new::new_gWriteHTML_SoundLink(Lines& lines, std::string_view file, const PublishSettings& settings) {
    if (file.empty()) return;
    const std::string attribute = modPage::gWriteOutTagText(file);
    modWrite::gArray_AddLine(lines, R"(        <div id="soundLink" class="bodyTextID">)");
    lines.add(R"(            There is a <a href="../../images/user/)", attribute,
              R"(" target="_blank">link to an audio file</a> attached to this page)");
    if (settings.IsPublish) {
        lines.add(R"(        <script>window.parent.KQ_NS.SND.new_audio("./images/user/)",
                  modRTF2HTML3::EscapeForJavaScript(file),
                  R"(");window.onbeforeunload=function(){if(window.parent.KQ_NS){)"
                  R"(window.parent.KQ_NS.SND.new_audio('');}};</script>)");
    } else {
        lines.add(R"(            <bgsound loop="1" src="../../images/user/)", attribute, R"(" > )");
    }
    lines.add("        </div>");
}
