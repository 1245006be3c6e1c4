// What the pages share that hand their media to a player, and the XML lists that these players read.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"
#include "pagetypes/VideoEmbed.h"

inline constexpr std::string_view kFlashPlayerAddress = "https://get.adobe.com/flashplayer/";
inline constexpr std::string_view kXmlDeclaration = R"(<?xml version="1.0" encoding="UTF-8"?>)";

// What stands in a page until its player takes the place.
std::string playerPlaceholder(std::string_view id);
// The video of a file name or an embed code.
VideoEmbedInfo videoOf(const CoursePage& page, const std::string& source);

// The address of a file beside the page, as its player wants it.
std::string listAddress(const CoursePage& page, std::string_view name);
// A plain text or an address in an element. An entity that XML knows stays one.
std::string listText(std::string_view text);
// Any text as a CDATA section.
std::string listData(std::string_view text);

namespace modPage_JUKEBOX {

// "01:02:03"
std::string gJukebox_TimeText(Long seconds);
// A caption file from lines "[ hh:mm:ss.uuu ] Subtitle Text". A line without a time continues the caption before it.
Lines subs2caption(std::string_view subtitles);

}  // namespace modPage_JUKEBOX
