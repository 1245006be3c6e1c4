// Shows what the quiz checks say of a package, and lets the designer choose how each of its SCOs is scored.
#pragma once

#include "document/Project.h"
#include "publish/Builder.h"

class QWidget;

// Changes the order's scoring of a multi-SCO or a single-SCO package, unless the designer cancels.
void DoQuizSelect(const Project& project, BuildOrder& order, bool multi, QWidget& owner);
