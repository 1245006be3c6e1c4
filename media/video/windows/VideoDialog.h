// The dialog that takes a video: the embed code of one from the catalogue, or a file.
#pragma once

#include "document/pages/Jukebox.h"
#include "media/MediaSelection.h"

// Both are true after OK. An item of a jukebox has subtitles, a transcript and a thumbnail, too.
bool editVideo(JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place);
bool editVideoSource(std::string& source, std::string_view caption, const MediaPlace& place);
