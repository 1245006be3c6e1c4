// What the web engine needs once, before its first page.
#pragma once

// Raises error 999 on a machine where the engine would end the program instead of starting.
void startEngine();
