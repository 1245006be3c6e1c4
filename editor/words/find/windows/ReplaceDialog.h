// Steps through the hits in one text: the user replaces or skips each.
#pragma once

#include "editor/words/find/Replacing.h"

class QWidget;

Confirmed ReplaceText_Confirm(Hits& hits, const Search& search, QWidget& owner);
