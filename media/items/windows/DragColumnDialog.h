// The dialog for the background picture and the shades of a drag-and-drop column. No command opens it.
#pragma once

#include "document/pages/DragAndDrop.h"
#include "media/MediaSelection.h"

// True after OK.
bool editDragColumn(DRAGDROPColumnRecord& column, const MediaPlace& place);
