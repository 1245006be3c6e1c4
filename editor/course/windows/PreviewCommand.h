// The command "Preview Project", and what it shares with the Preview tab and with "Publish Project".
#pragma once

#include <optional>

#include "editor/windows/ProjectView.h"
#include "platform/ui/Browser.h"
#include "publish/Builder.h"

void mnuPreviewItem(ProjectView& window);
// The same for the accessible text version.
void mnuAccessPreview(ProjectView& window);

// Null, after a warning, on a machine that can show no preview.
ui::Browser* makePreviewBrowser(QWidget& parent);

// Runs a build under the progress panel with its Halt button, and tells what failed. When there is a course to show,
// the result is the line to show above it, mostly empty.
std::optional<std::string> buildForPreview(ProjectView& window, BuildResult (*build)(OpenProject&, Progress&));

// After a full-window preview or a publish has built the whole course in the working folder.
void rebuildEditorPreview(ProjectView& window);
