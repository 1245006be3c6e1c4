// The dialog that takes any embed code, unchecked. No command opens it.
#pragma once

#include <string>

// True after OK; the code is then as it was typed.
bool editEmbedCode(std::string& stEmbed);
