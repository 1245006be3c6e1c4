// The dialog for a podcast of a jukebox: its sound, and the pictures that are shown from given seconds on.
#pragma once

#include "media/MediaSelection.h"
#include "media/items/Playlist.h"

// True after OK.
bool editPodcast(JukeboxItem& podcast, std::string_view caption, const MediaPlace& place);
