// How the program recognises the videos that pages embed by their addresses.
#pragma once

#include <string_view>

// A part of every address of the online video catalogue.
inline constexpr std::string_view kVideoCatalogue = ".brisa.example/CVTV/videos/";
// The first labels of its hosts: the web host, then the one that delivers content.
inline constexpr std::string_view kVideoCatalogueHosts[] = {"www", "cdn"};
inline constexpr std::string_view kYouTubeShortLink = "://youtu.be/";
