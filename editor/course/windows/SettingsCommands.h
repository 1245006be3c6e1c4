// The commands that change the look and the words of a whole course. Each ends by showing the panel again.
#pragma once

#include "designs/Packages.h"
#include "editor/windows/ProjectView.h"
#include "platform/ui/Controls.h"

void DoDesignsUpdate(ProjectView& view);
void DoFontColours(ProjectView& view);
void DoGlossaryUpdate(ProjectView& view);
void SelectFlashMenu(ProjectView& view);
void Logo_Select(ProjectView& view);
void selectCourseFont(ProjectView& view, ui::Label& label);
void selectHelpFile(ProjectView& view);
void resetHelpFile(ProjectView& view);

// As DoFontColours, but only the colours are kept. Nothing calls it.
void DoFontColoursOld(ProjectView& view);
// Gives the editor's font to the window's text boxes. Nothing calls it: a rich text would lose its own fonts.
void loadFontsTypes(ProjectView& view);

// Keeps what the project has as a package; this one changes nothing in it.
void stripResources(ProjectView& view, PackageKind kind);
