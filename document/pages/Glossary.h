// The project's own glossary.
#pragma once

#include "document/pages/Fields.h"

struct GlossaryEntry {
    std::string stTerm;
    std::string stDefinition;

    bool operator==(const GlossaryEntry&) const = default;
};

template <class File, RecordOf<GlossaryEntry> Entry>
void fields(File& file, Entry& entry) {
    file(entry.stTerm, entry.stDefinition);
}
