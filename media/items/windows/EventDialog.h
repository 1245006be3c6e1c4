// The dialog for one event of a timeline.
#pragma once

#include <optional>

#include "document/pages/Timeline.h"
#include "media/MediaSelection.h"

// The new event, without owner and order number; nothing after Cancel.
std::optional<TIMELINEItemRecord> newTimelineEvent(const MediaPlace& place);
// True after OK; after Cancel the event is as it was.
[[nodiscard]] bool editTimelineEvent(TIMELINEItemRecord& event, const MediaPlace& place);
