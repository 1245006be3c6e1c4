#include "pagetypes/MediaLists.h"

#include <charconv>
#include <cmath>

#include "document/pages/SubtitleLines.h"
#include "platform/Text.h"

namespace {

// Whether the text, which follows an "&", makes an entity of it that no XML reader refuses.
bool continuesEntity(std::string_view text) {
    constexpr std::size_t kLongest = 8;
    const std::size_t end = text.substr(0, kLongest).find(';');
    if (end == std::string_view::npos) return false;
    const std::string_view name = text.substr(0, end);
    if (!name.starts_with('#'))
        return name == "amp" || name == "lt" || name == "gt" || name == "quot" || name == "apos";

    const bool hexadecimal = name.starts_with("#x");
    unsigned code = 0;
    const auto read = std::from_chars(name.data() + 1 + hexadecimal, name.data() + end, code, hexadecimal ? 16 : 10);
    return read.ptr == name.data() + end && code >= ' ' && (code < 0xD800 || (code > 0xFFFF && code <= 0x10FFFF));
}

std::string withoutControls(std::string_view text) {
    std::string result(text);
    std::erase_if(result, [](unsigned char c) { return c < ' ' && c != '\t' && c != '\r' && c != '\n'; });
    return result;
}

std::string twoDigits(double field) {
    const double value = number::rounded(field);
    return Lines::line(value >= 0 && value < 10 ? "0" : "", value);
}

// "00:01:02.500"
std::string captionTime(SubtitleStamp stamp) {
    stamp.fraction.resize(3, '0');
    return twoDigits(stamp.hours) + ":" + twoDigits(stamp.minutes) + ":" + twoDigits(stamp.seconds) + "." +
           stamp.fraction;
}

// The tag that opens the caption of a subtitle line; "" for a line that starts with no time.
std::string subs2caption_Line(std::string_view line) {
    const std::optional<SubtitleStamp> stamp = stampOf(line);
    if (!stamp || !std::isfinite(stamp->hours + stamp->minutes + stamp->seconds)) return {};
    return filled(R"(<p style="1" begin="@time@">)", {{"time", captionTime(*stamp)}});
}

}  // namespace

std::string playerPlaceholder(std::string_view id) {
    return filled(
        R"(<div id="@id@"><a href="@download@"><img src="../../images/system/get_flash_player.gif" alt="Get Adobe Flash player"></a></div>)",
        {{"id", id}, {"download", kFlashPlayerAddress}});
}

VideoEmbedInfo videoOf(const CoursePage& page, const std::string& source) {
    return isEmbedCode(source) ? modPage_YOUTUBE::gVideo_GetEmbedDetails(source)
                               : VideoEmbedInfo{page.userFile(source)};
}

std::string listAddress(const CoursePage& page, std::string_view name) {
    return Lines::line("../../sections/section_", page.section, "/", name);
}

std::string listText(std::string_view text) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '<' || c == '>') {
            result += c == '<' ? "&lt;" : "&gt;";
        } else if (c == '&' && !continuesEntity(text.substr(i + 1))) {
            result += "&amp;";
        } else {
            result += c;
        }
    }
    return withoutControls(result);
}

std::string listData(std::string_view text) {
    return "<![CDATA[" + text::replaceAll(withoutControls(text), "]]>", "]]]]><![CDATA[>") + "]]>";
}

namespace modPage_JUKEBOX {

std::string gJukebox_TimeText(Long seconds) {
    seconds = std::max(seconds, 0);
    return twoDigits(seconds / 3600) + ":" + twoDigits(seconds / 60 % 60) + ":" + twoDigits(seconds % 60);
}

Lines subs2caption(std::string_view subtitles) {
    constexpr std::string_view kFile = R"(
@declaration@
<tt xml:lang="en" xmlns="http://www.w3.org/2006/04/ttaf1"  xmlns:tts="http://www.w3.org/2006/04/ttaf1#styling">

  <head>
    <styling>
       <style id="1" tts:backgroundColor="#000000FF" tts:textAlign="center" tts:fontSize="16" />
       <!-- tts:backgroundColor="#532B80FF" tts:fontSize="16" tts:fontFamily="_sans" -->
    </styling>
  </head>

  <body>
    <div>
@captions@
    </div>
  </body>

</tt>)";
    constexpr std::string_view kEnd = "</p>";
    const auto shown = [](const std::string& words) { return listText(modVersion6::gASCII_ExtendClean(words)); };
    Lines captions;
    for (const std::string& line : text::split(subtitles, "\r\n")) {
        if (const std::string tag = subs2caption_Line(line); !tag.empty()) {
            captions.add("            ", tag, shown(line.substr(line.find(']') + 1)), kEnd);
        } else if (captions.count() > 0 && !text::isBlank(line)) {
            captions.last().insert(captions.last().size() - kEnd.size(), " " + shown(text::trim(line)));
        }
    }
    return filledLines(kFile, {{"declaration", kXmlDeclaration}, {"captions", captions}});
}

}  // namespace modPage_JUKEBOX
