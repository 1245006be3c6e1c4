// Checks the embed codes that a designer pastes, and reads those of the online video catalogue.
#pragma once

#include <string>
#include <string_view>

struct VideoEmbedInfo {
    std::string stVideoUrl;  // "" when the code names no video of the catalogue
    std::string stThumbnailUrl;
    double sngHeight = 240;  // pixels
    double sngWidth = 320;

    bool operator==(const VideoEmbedInfo&) const = default;
};

// Whether the source of a video is an embed code, and not the name of a file.
bool isEmbedCode(std::string_view source);

namespace modPage_YOUTUBE {

// Whether the code may go into a page: it is blank, or has tags, and as many "<" as ">".
bool gYouTube_CheckEmbedCode(std::string_view code);
// What a code does not give, or gives without its closing quote, keeps its default.
VideoEmbedInfo gVideo_GetEmbedDetails(std::string_view code);

}  // namespace modPage_YOUTUBE

namespace modPage_JUKEBOX {

// The value of a catalogue code's parameter, "kq_thumb" or "kq_title"; "" without one.
std::string gVideo_GetEmbedValue(std::string_view code, std::string_view name);
// The object element alone.
std::string gVideo_Clean_CVTV(std::string_view code);

}  // namespace modPage_JUKEBOX
