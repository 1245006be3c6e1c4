#include "designs/CourseSettings.h"

#include <utility>

#include "catalogue/ButtonTextRows.h"
#include "document/PageIndex.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"

namespace {

// For a change that no page shows.
void markUnsaved(Project& project) {
    project.bProjectChanged = true;
    project.bAutoSaveDue = false;
}

// True when the flag changed; an odd value that means the same stays.
bool setFlag(Integer& field, bool value) {
    if ((field != kFalse) == value) return false;
    field = flag(value);
    return true;
}

// The glossary's page is headed by one of them.
void storeTexts(Project& project, const ButtonTexts& texts) {
    if (texts == project.recButtonTexts) return;
    if (texts[ALT_GLOSSARY] != project.recButtonTexts[ALT_GLOSSARY]) project.recProject.bRewriteGlossary = true;
    project.recButtonTexts = texts;
    MarkChanged(project, 0);
}

void DoButtonDescriptions(Project& project) {
    ButtonTexts texts = project.recButtonTexts;
    for (int field = 0; field < BUTTON_TEXT_COUNT; ++field) {
        if (const int code = kButtonTextRows[field].buttonCode) texts[field] = modAccessFiles::gGetButtonDesc(code);
    }
    storeTexts(project, texts);
}

// The design number and the fade between pages belong to the designs of older versions.
void leaveOldDesign(Project& project) {
    ProjectHeader& header = project.recProject;
    if (std::exchange(header.iDesign, 0) != 0) header.bDesignChanged = true;
    if (std::exchange(header.iWindowsFade, 0) == 0) return;
    header.bRewriteGlossary = true;
    MarkChanged(project, 0);
}

}  // namespace

DesignChoices designChoicesOf(const ProjectHeader& header) {
    const bool known = header.iBookmarking >= 0 && header.iBookmarking <= 2;
    return {.bAudio = header.bAudio != kFalse,
            .bAccess = header.bAccess != kFalse,
            .bSectionMove = header.bSectionMove != kFalse,
            .iBookmarking = known ? header.iBookmarking : 0,
            .bIncludeAllFiles = header.bIncludeAllFiles != kFalse,
            .bIncludeAllImages = header.bIncludeAllImages != kFalse};
}

void storeDesign(Project& project, const DesignChoices& choices, DesignPictureChanges pictures) {
    ProjectHeader& header = project.recProject;
    if (choices == designChoicesOf(header) && !pictures.any()) return;
    markUnsaved(project);
    leaveOldDesign(project);
    setFlag(header.bSectionMove, choices.bSectionMove);
    header.iBookmarking = number::toInteger(choices.iBookmarking);
    for (const bool changed : {setFlag(header.bAudio, choices.bAudio), setFlag(header.bAccess, choices.bAccess),
                               setFlag(header.bIncludeAllFiles, choices.bIncludeAllFiles),
                               setFlag(header.bIncludeAllImages, choices.bIncludeAllImages)}) {
        if (changed) MarkChanged(project, kWholeProject);
    }
    if (pictures.any()) header.bDesignChanged = true;
    if (pictures.bButtonSwitch) DoButtonDescriptions(project);
}

ColoursAndTexts coloursAndTextsOf(const Project& project) {
    const ProjectHeader& header = project.recProject;
    return {project.recButtonTexts, {header.lngColour1, header.lngColour2, header.lngColour3, header.lngColour4}};
}

void storeColoursAndTexts(Project& project, const ColoursAndTexts& chosen) {
    storeTexts(project, chosen.texts);
    if (chosen.colours == coloursAndTextsOf(project).colours) return;
    ProjectHeader& header = project.recProject;
    header.lngColour1 = chosen.colours[0];
    header.lngColour2 = chosen.colours[1];
    header.lngColour3 = chosen.colours[2];
    header.lngColour4 = chosen.colours[3];
    header.bRewriteStyleSheet = true;
    MarkChanged(project, 0);
}

// Only what differs is written: the settings are one file, which every value rewrites.
bool storeAsDefaults(const ColoursAndTexts& chosen) {
    const ColoursAndTexts stored = modAccessFiles::gRegistry_GetHTML_Labels();
    for (int field = 0; field < BUTTON_TEXT_COUNT; ++field) {
        if (chosen.texts[field] == stored.texts[field]) continue;
        if (!settings::write("DefaultText", kButtonTextRows[field].name, chosen.texts[field])) return false;
    }
    for (std::size_t i = 0; i < chosen.colours.size(); ++i) {
        if (chosen.colours[i] == stored.colours[i]) continue;
        const std::string name = "COLOUR" + std::to_string(i + 1);
        if (!settings::write("DefaultText", name, std::to_string(chosen.colours[i]))) return false;
    }
    return true;
}

void DoAccessDescriptions(Project& project) {
    ButtonTexts texts = project.recButtonTexts;
    for (int field = 0; field < BUTTON_TEXT_COUNT; ++field) {
        if (const int code = kButtonTextRows[field].templateCode) texts[field] = modAccessFiles::gGetAccessDesc(code);
    }
    storeTexts(project, texts);
}

void storeCourseFont(Project& project, const FontSettings& font) {
    if (font == project.recProject.CourseFont) return;
    project.recProject.CourseFont = font;
    project.recProject.bRewriteStyleSheet = true;
    MarkChanged(project, 0);
}

void storeHelpFile(Project& project, const std::string& name) {
    if (std::exchange(project.recProject.stHelpFile, name) != name) MarkChanged(project, 0);
}

void storeLogo(Project& project, const std::string& name, const std::string& alternative, bool resize) {
    ProjectHeader& header = project.recProject;
    const PageImage before = header.Logo;
    header.Logo.stFile = name;
    header.Logo.stAlt = alternative;
    if (setFlag(header.bResizeLogo, resize) || header.Logo != before) MarkChanged(project, 0);
}

Glossary glossaryOf(const Project& project) {
    const int kind = project.recProject.iGlossaryKind;
    Glossary glossary{kind == Glossary::External || kind == Glossary::Own ? kind : Glossary::None,
                      text::trim(project.recProject.stGlossaryAddress)};
    for (const GlossaryEntry& entry : project.arrGlossary) {
        glossary.words.append({text::trim(entry.stTerm), text::trim(entry.stDefinition)});
    }
    return glossary;
}

void storeGlossary(Project& project, const Glossary& glossary) {
    if (glossary == glossaryOf(project)) return;
    project.recProject.iGlossaryKind = number::toInteger(glossary.kind);
    project.recProject.stGlossaryAddress = glossary.address;
    project.arrGlossary = glossary.words;
    project.recProject.bRewriteGlossary = true;
    markUnsaved(project);
}
