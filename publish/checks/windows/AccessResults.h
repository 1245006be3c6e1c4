// Shows what the accessibility check has found, and asks whether to publish all the same.
#pragma once

#include "publish/checks/Accessibility.h"

enum class AccessChoice { Publish, Return, Cancel };

// Closing the window is a Cancel.
AccessChoice showAccessResults(const AccessIssueList& issues);
