// The dialog for the thumbnail and the tooltip with which a playlist shows an item.
#pragma once

#include "document/pages/Jukebox.h"
#include "media/MediaSelection.h"

// True after OK.
bool editThumbnail(JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place);
