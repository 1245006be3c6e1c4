// Courses for the tests of checks and packages, written as one letter a page.
#pragma once

#include <map>
#include <string>

#include "document/PageTypes.h"

// "|" begins a section. t text, q question, Q scored question, D scored drag and drop, R results, F old Flash page.
inline Project outline(const std::string& letters) {
    static const std::map<char, TemplateCode> kCodes = {{'t', TEXT},     {'q', MCQ},         {'Q', MCQ},
                                                        {'D', DRAGDROP}, {'R', QUIZRESULTS}, {'F', FLASH}};
    Project project;
    project.arrPageIndex.append({.Title = " Course "});
    int sections = 0;
    for (const char letter : letters) {
        if (letter == '|') {
            project.arrPageIndex.append({.Title = "S" + std::to_string(++sections), .Kind = SECTION_ENTRY});
            continue;
        }
        const TemplateCode code = kCodes.at(letter);
        pageType(code)->add(project,
                            project.arrPageIndex.append({.Title = "Page", .Kind = PAGE_ENTRY, .TemplateType = code}));
        if (code == MCQ) project.arrMCQ[project.arrMCQ.upperBound()].bCountsToScore = flag(letter == 'Q');
        if (letter == 'Q') {
            const Integer page = number::toInteger(project.arrMCQ.upperBound());
            project.arrMCQItems.append({.iOwner = page, .stText = "Yes", .bCorrect = kTrue});
        }
        if (letter == 'D') {
            const Integer page = number::toInteger(project.arrDRAGDROP.upperBound());
            project.arrDRAGDROP[page].bCountsToScore = kTrue;
            project.arrDRAGDROPItems.append({.iOwner = page, .stText = "Item"});
        }
    }
    return project;
}
