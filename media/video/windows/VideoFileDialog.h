// The dialog for a jukebox item that plays a video file of the project. No command opens it.
#pragma once

#include "media/MediaSelection.h"
#include "media/items/Playlist.h"

// True after OK.
bool editVideoFile(JukeboxItem& video, const MediaPlace& place);
