// The settings dialog of the program.
#pragma once

namespace modForms {

// True when the user confirmed: the settings are stored, and program() has them. The caller then starts the auto-save's
// tick, which may have been off.
bool Show_Settings();

}  // namespace modForms
