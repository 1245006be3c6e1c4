// The spell checks of a project's window.
#pragma once

#include "editor/windows/ProjectView.h"

class Proofreader;

// The command Spell Checker, which corrects the project itself and can be halted.
void SpellCheckProject(ProjectView& view);

// A check of the dialogs' copy, which is taken back at the end. No menu has it.
void DoSpellChecker(ProjectView& view, Proofreader& reader);
