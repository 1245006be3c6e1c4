// The dialogs for one item of a jukebox: its kind, then its podcast or video.
#pragma once

#include "document/pages/Jukebox.h"
#include "media/MediaSelection.h"

namespace modPage_JUKEBOX {

// Edits the item at a position of the list; position 0 adds one to the page record `owner`. True when it was stored.
[[nodiscard]] bool show_dialog_jukebox(int owner, int position, Records<JUKEBOXItemRecord>& items,
                                       Records<JUKEBOXPictureRecord>& pictures, const MediaPlace& place);

}  // namespace modPage_JUKEBOX
