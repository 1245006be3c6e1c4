// Edits of a glossary's word list, and the one copy that the program keeps for pasting into another project.
#pragma once

#include "document/pages/Glossary.h"
#include "platform/Records.h"

namespace modGlossary {

using Words = Records<GlossaryEntry>;

// Both leave the list sorted without regard to case and accents. Row 0 adds a word; its row comes back.
int putWord(Words& words, int row, const GlossaryEntry& entry);
void removeWord(Words& words, int row);

// The kept copy.
inline Words garrGlossaryCopy;
// Asks before it replaces an earlier copy.
void gGlossary_Snapshot(const Words& words);
// Appends the copied pairs that are complete and not in the list yet; true when there was one.
bool gGlossary_Restore(Words& words);

}  // namespace modGlossary
