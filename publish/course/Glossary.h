// The course's own glossary: a page with the letters, and the list that its script reads the words from.
#pragma once

#include "document/Project.h"
#include "output/Lines.h"

// A word or its description, and the title of the page, in every design.
std::string glossaryHtml(const std::string& text);
std::string glossaryWindowTitle(const Project& project);

namespace modPage {

Lines gWriteHTML_PAGE_GLOSSARY(const Project& project);
// The same page with the banner and the ground of the current design.
Lines new_gWriteHTML_PAGE_GLOSSARY(const Project& project);
Lines gWriteXML_PAGE_GLOSSARY(const Records<GlossaryEntry>& glossary);

}  // namespace modPage
