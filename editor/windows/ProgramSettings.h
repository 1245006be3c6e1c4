// The dialog "Global Preferences".
#pragma once

namespace modForms {

// True when the user confirmed; the settings of the program are then the new ones.
bool Show_Settings();

}  // namespace modForms
