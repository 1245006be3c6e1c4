// The dialog for the subtitles and the transcript of a jukebox item.
#pragma once

#include "document/pages/Jukebox.h"
#include "media/MediaSelection.h"

// True after OK, which takes only subtitles that are right.
bool editTranscript(JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place);
