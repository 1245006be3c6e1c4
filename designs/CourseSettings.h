// What the designer sets for a whole course. Each function stores what differs, and notes what the next build must
// write again; where nothing differs the project stays unmarked.
#pragma once

#include "document/Project.h"

// The choices of the design dialog.
struct DesignChoices {
    bool bAudio = false;
    bool bAccess = false;
    bool bSectionMove = false;
    int iBookmarking = 0;
    bool bIncludeAllFiles = false;
    bool bIncludeAllImages = false;

    bool operator==(const DesignChoices&) const = default;
};
DesignChoices designChoicesOf(const ProjectHeader& header);

// What the dialog changed in the project's system images.
struct DesignPictureChanges {
    bool bButtonSwitch = false;
    bool bBackChanges = false;

    bool any() const { return bButtonSwitch || bBackChanges; }
};
void storeDesign(Project& project, const DesignChoices& choices, DesignPictureChanges pictures);

using ColoursAndTexts = modAccessFiles::Defaults;
ColoursAndTexts coloursAndTextsOf(const Project& project);
void storeColoursAndTexts(Project& project, const ColoursAndTexts& chosen);
// As those of new projects. False when they could not all be stored.
[[nodiscard]] bool storeAsDefaults(const ColoursAndTexts& chosen);

// Gives every page template its built-in description again. Nothing calls it.
void DoAccessDescriptions(Project& project);

void storeCourseFont(Project& project, const FontSettings& font);
void storeHelpFile(Project& project, const std::string& name);
void storeLogo(Project& project, const std::string& name, const std::string& alternative, bool resize);

struct Glossary {
    enum Kind { None, External, Own };
    int kind = None;
    std::string address;
    Records<GlossaryEntry> words;

    bool operator==(const Glossary&) const = default;
};
Glossary glossaryOf(const Project& project);
void storeGlossary(Project& project, const Glossary& glossary);
