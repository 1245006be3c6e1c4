// The list in which the user chooses where text and picture stand on a page, with a sketch of the choice.
#pragma once

#include "editor/panels/windows/PanelFrame.h"

// The sketch stands before all rows of the frame, so that further controls come beside it.
void orientationField(PanelFrame& frame, PanelFrame::Filler fill, const Field<Integer>& orientation);

// "<kind>: a good image size would be …"
std::string sizeAdvice(const std::string& kind, int width);
