// The editing panels, one for each kind of entry.
#pragma once

#include "editor/panels/windows/Panel.h"

// The panel of a template code, 0 for the project and its sections. Null when that kind has none.
Panel* makePanel(int templateCode, ProjectView& view);
